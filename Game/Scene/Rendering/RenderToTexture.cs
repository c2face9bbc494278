namespace Game.Scene;

/// <summary>
/// While one is live and the quality asks for it, the cameras of the scene draw into a smaller texture, which is then stretched
/// over the window. The interface comes afterwards and stays sharp.
/// </summary>
public sealed class RenderToTexture : Component
{
    private const int DEPTH_BITS = 24;

    private static int s_liveCount;
    private static bool s_allEnabled;
    private static (float Scale, int AntiAliasing, FilterMode Filter) s_settings = (1, 1, FilterMode.Bilinear);

    static RenderToTexture() => App.reset += () => s_allEnabled = false;

    /// <summary>The one texture that all share; null while the scene is drawn at full size.</summary>
    public static RenderTexture? Texture => Rendering.sceneSurface;

    public static void SetAllEnabled(bool isEnabled)
    {
        s_allEnabled = isEnabled;
        Fit();
    }

    public static void SetAllSettings(float scale, int antiAliasing, FilterMode filterMode)
    {
        if (scale <= 0)
            return;

        s_settings = (scale, Math.Max(1, antiAliasing), filterMode);
        Fit();
    }

    /// <summary>One side of the texture: the even number nearest to its share of the screen's.</summary>
    public static int GetScaledSize(int pixels, float scale)
    {
        float exact = pixels * scale;
        int size = (int)exact;
        return Math.Max(2, size % 2 == 0 ? size : exact - size > 0.5f ? size + 1 : size - 1);
    }

    protected override void OnEnable()
    {
        s_liveCount++;
        Fit();
    }

    protected override void OnLateFrame() => Fit();

    protected override void OnDisable()
    {
        s_liveCount--;
        Fit();
    }

    private static void Fit()
    {
        (float scale, int samples, FilterMode filter) = s_settings;
        (int width, int height) = (GetScaledSize(Screen.width, scale), GetScaledSize(Screen.height, scale));
        bool isWanted = s_allEnabled && s_liveCount > 0 && GraphicSettings.Enabled;
        if (!isWanted || !Texture || (Texture.width, Texture.height, Texture.samples) != (width, height, samples))
        {
            DestroyNow(Texture);
            Rendering.sceneSurface = isWanted ? new RenderTexture(width, height, DEPTH_BITS, samples) : null;
        }

        Texture?.pointFilter = filter == FilterMode.Point;
    }
}
