namespace Engine;

/// <summary>
/// A blurred copy of what has been drawn so far. Its size is fixed, so it is equally soft and equally cheap in every window.
/// </summary>
internal static class Blur
{
    private const int WIDTH = 240, HEIGHT = 136;

    // Without a graphics card, what lies behind an opaque blur is drawn only once in so many frames.
    private const int FRAMES_PER_PICTURE = 4;

    private static RenderTexture? s_copy, s_coarse, s_picture;
    private static int? s_takenFor;
    private static int s_age;

    /// <summary>The queue of the frame's last blur, if that is opaque and so hides all before it.</summary>
    public static int? cover { get; set; }

    /// <summary>The cover will show its last picture again, so nothing needs drawing until it is reached.</summary>
    public static bool skipsDraws { get; private set; }

    public static RenderTexture picture => RenderTexture.Fit(ref s_picture, WIDTH, HEIGHT);

    private static RenderTexture copy => RenderTexture.Fit(ref s_copy, WIDTH * 2, HEIGHT * 2);
    private static RenderTexture coarse => RenderTexture.Fit(ref s_coarse, WIDTH / 2, HEIGHT / 2);

    public static void BeginFrame()
    {
        skipsDraws = Backend.gpu.software && cover is not null && cover == s_takenFor && ++s_age < FRAMES_PER_PICTURE;
        if (!skipsDraws)
        {
            s_takenFor = null;
            s_age = 0;
        }
    }

    /// <summary>Renews <see cref="picture"/> from the target of a pass, which then goes on.</summary>
    public static void Take(in Pass pass, int queue)
    {
        if (skipsDraws)
        {
            skipsDraws = queue != cover;
            return;
        }

        s_takenFor = queue == cover ? cover : null;
        Backend.gpu.Copy(pass.target?.Upload() ?? IGpu.WINDOW, pass.target?.width ?? Screen.width, pass.target?.height
            ?? Screen.height, copy.Upload());
        LastPass.Spread(copy, picture);
        LastPass.Spread(picture, coarse);
        LastPass.Spread(coarse, picture);
        pass.Begin();
    }

    /// <summary>Makes the targets and the program now; each waits for the graphics card.</summary>
    public static void Prepare()
    {
        foreach (RenderTexture target in (ReadOnlySpan<RenderTexture>)[picture, copy, coarse])
            target.Create();
        LastPass.PrepareSpread();
    }
}
