namespace Engine;

/// <summary>A blurred copy of what has been drawn so far. Its size is fixed, so it is equally soft and equally cheap in every window.</summary>
internal static class Blur
{
    private const int WIDTH = 240, HEIGHT = 136;

    private static RenderTexture? s_copy, s_coarse, s_picture;

    public static RenderTexture picture => RenderTexture.Fit(ref s_picture, WIDTH, HEIGHT);

    /// <summary>Renews <see cref="picture"/> from the target of a pass, which then goes on.</summary>
    public static void Take(in Pass pass)
    {
        var copy = RenderTexture.Fit(ref s_copy, WIDTH * 2, HEIGHT * 2);
        var coarse = RenderTexture.Fit(ref s_coarse, WIDTH / 2, HEIGHT / 2);
        Backend.gpu.Copy(pass.target?.Upload() ?? IGpu.WINDOW, pass.target?.width ?? Screen.width, pass.target?.height ?? Screen.height, copy.Upload());
        LastPass.Spread(copy, picture);
        LastPass.Spread(picture, coarse);
        LastPass.Spread(coarse, picture);
        pass.Begin();
    }
}
