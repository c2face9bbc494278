using System.Diagnostics;
using Raylib_cs;

namespace Engine;

/// <summary>A desktop window with an OpenGL context.</summary>
internal sealed class NativeWindow : IWindow
{
    private const int MIN_WIDTH = 640, MIN_HEIGHT = 360;
    private const float MILLIMETRES_PER_INCH = 25.4f;

    private static readonly (KeyboardKey Native, Key Key)[] s_keys = MatchKeys();

    private readonly NativePointer m_pointer;
    private readonly ScreenWaker m_waker = new();
    private PixelGrid m_grid;

    public NativeWindow(string title, int width, int height, bool fits)
    {
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            throw new GpuException("There is no display. Start the game with ./play, which makes a virtual one, or with --headless.");

        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.VSyncHint);
        OpeningLog.During(() => Raylib.InitWindow(width, height, title));
        if (!Raylib.IsWindowReady())
            throw new GpuException("No window could be opened. The game needs OpenGL 3.3.");

        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(Math.Min(width, MIN_WIDTH), Math.Min(height, MIN_HEIGHT));
        if (fits)
            FitToDesktop(width, height);
        m_pointer = new NativePointer();
        m_grid = new PixelGrid((width, height), (width, height));
        Measure();
    }

    public int width => m_grid.Pixels.Width;
    public int height => m_grid.Pixels.Height;
    public int refreshRate => Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
    public bool focused => Raylib.IsWindowFocused();
    public bool minimised => Raylib.IsWindowMinimized();

    public float dpi
    {
        get
        {
            int monitor = Raylib.GetCurrentMonitor();
            int millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
            return millimetres > 0 ? Raylib.GetMonitorWidth(monitor) * m_grid.PixelsPerPoint * MILLIMETRES_PER_INCH / millimetres : 0;
        }
    }

    public bool fullScreen
    {
        get => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            if (value != fullScreen)
                Raylib.ToggleBorderlessWindowed();
        }
    }

    public CursorMode cursor
    {
        get;
        set
        {
            if (value == field)
                return;

            if (field == CursorMode.Locked)
                Raylib.EnableCursor();
            field = value;
            m_pointer.locked = value == CursorMode.Locked;
            Action apply = value switch
            {
                CursorMode.Locked => Raylib.DisableCursor,
                CursorMode.Hidden => Raylib.HideCursor,
                _ => Raylib.ShowCursor,
            };
            apply();
        }
    }

    public string clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    public bool keepsAwake { get; set; }

    public bool Poll(InputState into)
    {
        if (keepsAwake)
            m_waker.Poll();
        m_pointer.Prepare();
        Raylib.PollInputEvents();
        Measure();
        m_pointer.Poll(into, m_grid);
        PollKeys(into);
        return !Raylib.WindowShouldClose();
    }

    public void Present() => Raylib.SwapScreenBuffer();

    public void Resize(int width, int height)
    {
        (width, height) = m_grid.PointsFor(width, height);
        Raylib.SetWindowSize(width, height);
    }

    public void OpenUrl(string url)
    {
        string opener = OperatingSystem.IsWindows() ? "explorer.exe" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";
        try
        {
            Process.Start(opener, [url]).Dispose();
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Log.Write(LogKind.Warning, $"{opener} could not open {url}: {error.Message}");
        }
    }

    public unsafe void SetIcon(Picture32 picture)
    {
        // There the icon belongs to the program's bundle, not to its window.
        if (OperatingSystem.IsMacOS())
            return;

        fixed (byte* bytes = picture.bytes)
        {
            Raylib.SetWindowIcon(
                new Image { Data = bytes, Width = picture.width, Height = picture.height, Mipmaps = 1,
                    Format = PixelFormat.UncompressedR8G8B8A8 });
        }
    }

    public void Close()
    {
        m_pointer.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Only an open window knows how its screen is scaled.</summary>
    private static void FitToDesktop(int width, int height)
    {
        int monitor = Raylib.GetCurrentMonitor();
        (int Width, int Height) desktop = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));

        // There a window is measured in points, which are scaled already.
        float scaling = OperatingSystem.IsMacOS() ? 1 : Raylib.GetWindowScaleDPI().X;
        (int Width, int Height) fitting = UsualSize.Fit((width, height), desktop, scaling);
        if (fitting == (width, height))
            return;

        System.Numerics.Vector2 corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowSize(fitting.Width, fitting.Height);
        Raylib.SetWindowPosition(
            (int)corner.X + (desktop.Width - fitting.Width) / 2, (int)corner.Y + (desktop.Height - fitting.Height) / 2);
    }

    /// <summary>A window that is being minimised may have no size for a moment; it then keeps the last.</summary>
    private void Measure()
    {
        (int Width, int Height) points = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

        // Only there do the two differ. Elsewhere the library may count a border to what it renders.
        (int Width, int Height) pixels = OperatingSystem.IsMacOS() ? (Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) : points;
        if (points is { Width: > 0, Height: > 0 } && pixels is { Width: > 0, Height: > 0 })
            m_grid = new PixelGrid(points, pixels);
    }

    /// <summary>
    /// The library keeps the text apart from the keys, though a slow frame may hold Backspace and then a letter, or a word and then Enter.
    /// So all text of the frame has its turn at the first key that may have written it.
    /// </summary>
    private static void PollKeys(InputState into)
    {
        // Whatever goes down ends the repeating of another key, so that came first.
        foreach ((KeyboardKey native, Key key) in s_keys)
        {
            if (into.Held(key) && Raylib.IsKeyPressedRepeat(native))
                into.Repeat(key);
        }

        // The queue also knows keys that went down and up again within one slow frame.
        int repeated = into.strokes.Count;
        int? strokesBeforeText = null;
        for (int pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            if (CanWrite((KeyboardKey)pressed))
                strokesBeforeText ??= into.strokes.Count;

            foreach ((KeyboardKey native, Key key) in s_keys)
            {
                if ((int)native != pressed)
                    continue;
                into.Set(key, false);
                into.Set(key, true);
                into.Set(key, Raylib.IsKeyDown(native));
            }
        }

        // Where no key went down that writes, one that repeats has done it.
        into.Type(PollText(), strokesBeforeText ?? repeated);

        foreach ((KeyboardKey native, Key key) in s_keys)
        {
            if (Raylib.IsKeyReleased(native))
                into.Set(key, false);
        }
    }

    private static string PollText()
    {
        string text = "";
        for (int character = Raylib.GetCharPressed(); character > 0; character = Raylib.GetCharPressed())
            text += char.ConvertFromUtf32(character);
        return text;
    }

    /// <summary>Also true of keys that the game doesn't know, such as those of other alphabets and of the number pad.</summary>
    private static bool CanWrite(KeyboardKey key) =>
        key < KeyboardKey.Escape || key is >= KeyboardKey.Kp0 and <= KeyboardKey.KpEqual and not KeyboardKey.KpEnter;

    private static (KeyboardKey, Key)[] MatchKeys()
    {
        return [.. Enum.GetValues<Key>().Select(key => (Native(key), key)).Where(pair => pair.Item1 != KeyboardKey.Null)];

        static KeyboardKey Native(Key key) => key switch
        {
            >= Key.Alpha0 and <= Key.Alpha9 or Key.Equals or Key.BackQuote => (KeyboardKey)key,
            Key.KeypadEnter => KeyboardKey.KpEnter,
            _ => Enum.TryParse<KeyboardKey>(key.ToString(), out KeyboardKey native) ? native : KeyboardKey.Null,
        };
    }
}
