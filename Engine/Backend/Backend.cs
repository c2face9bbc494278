namespace Engine;

/// <summary>The door to the machine: window, graphics card, codecs and speaker. Until a window opens, nothing is seen or heard.</summary>
public static class Backend
{
    // Whatever decodes or draws comes through this class first.
    static Backend() => NativeHeap.GiveBackLargeBlocks();

    public static IWindow window { get; private set; } = new NullWindow(1280, 720);
    public static IGpu gpu { get; private set; } = new NullGpu();
    public static ISpeaker speaker { get; private set; } = new NullSpeaker();
    public static ICodec codec { get; } = new NativeCodec();
    public static InputState input { get; private set; } = new();

    /// <summary>The program's <see cref="App.age"/> when its first picture reached the screen; zero before.</summary>
    public static TimeSpan firstShown { get; private set; }

    public static bool headless => gpu is NullGpu { wantsDraws: false };

    /// <param name="fits">The size suits a usual screen, and follows the one that is there.</param>
    /// <exception cref="GpuException">There is no display, or it has no OpenGL 3.3.</exception>
    public static void Open(string title, int width, int height, bool fits = false) =>
        Use(new NativeWindow(title, width, height, fits), new GlGpu(), new NativeSpeaker());

    public static void UseNull(int width = 1280, int height = 720) => Use(new NullWindow(width, height), new NullGpu(), new NullSpeaker());

    public static void Use(IWindow newWindow, IGpu newGpu, ISpeaker newSpeaker)
    {
        window = newWindow;
        gpu = newGpu;
        speaker = newSpeaker;
        input = new InputState();
        Screen.NoticeSize();
    }

    /// <summary>
    /// Begins a frame: fills <see cref="input"/> and reports a new size. False when the player asked to close the window.
    /// </summary>
    public static bool Poll()
    {
        input.BeginFrame();
        bool stays = window.Poll(input);
        Screen.NoticeSize();
        return stays;
    }

    /// <summary>Ends a frame: shows what was drawn.</summary>
    public static void Present()
    {
        window.Present();
        if (firstShown == default)
            firstShown = App.age;
    }

    public static void Close()
    {
        speaker.Close();
        window.Close();
        UseNull(window.width, window.height);
    }
}
