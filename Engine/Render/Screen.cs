namespace Engine;

/// <summary>The window as the game sees it, in pixels.</summary>
public static class Screen
{
    internal const int USUAL_SAMPLES = 4;

    private const float USUAL_DPI = 96;
    private const int USUAL_REFRESH_RATE = 60, CORES_FOR_SAMPLES = 8;

    private static (int Width, int Height) s_announced;

    public static event Action? resized;

    public static int width => Backend.window.width;
    public static int height => Backend.window.height;
    public static int refreshRate => Backend.window.refreshRate is > 0 and var rate ? rate : USUAL_REFRESH_RATE;
    public static float dpi => Backend.window.dpi is > 0 and var known ? known : USUAL_DPI;
    public static Rect safeArea => new(0, 0, width, height);

    /// <summary>Samples per pixel of the scene; 0 and 1 mean none. The interface is never sampled.</summary>
    public static int antiAliasing { get; set; } = USUAL_SAMPLES;

    /// <summary>Without a graphics card, several samples nearly double the work of a frame, which only many cores can carry.</summary>
    public static bool affordsSamples => !Backend.gpu.software || Environment.ProcessorCount >= CORES_FOR_SAMPLES;

    public static byte[] Capture(ImageKind kind, int quality = 75) => Backend.codec.Encode(Read(), kind, quality);

    public static Picture32 Read()
    {
        Rendering.NeedPicture();
        Picture32 picture = Backend.gpu.Read(IGpu.WINDOW, width, height);
        foreach (ref Color32 pixel in picture.pixels)
            pixel.a = byte.MaxValue;
        return picture;
    }

    internal static void NoticeSize()
    {
        if (s_announced == (width, height))
            return;

        s_announced = (width, height);
        Log.Raise(resized);
    }
}
