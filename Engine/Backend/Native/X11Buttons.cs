using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Hears every press and release as it arrives from an X server, in order and with its place, and passes it on unchanged.
/// That happens on whichever thread talks to the server just then: the driver has some of its own.
/// </summary>
internal sealed unsafe class X11Buttons : IDisposable
{
    private const string GLX = "libGL.so.1";
    private const int PRESS = 4, RELEASE = 5;
    private const uint LEFT = 1, MIDDLE = 2, RIGHT = 3, WHEEL_AWAY = 4, WHEEL_BACK = 5;

    private static X11Buttons? s_listener;

    private readonly nint m_display;
    private readonly delegate* unmanaged<nint, ButtonEvent*, void*, int> m_translatePress, m_translateRelease;
    private readonly Action<int, bool, Vector2> m_changed;
    private readonly Action<float> m_wheeled;

    private X11Buttons(nint display, Action<int, bool, Vector2> changed, Action<float> wheeled)
    {
        s_listener = this;
        m_display = display;
        m_changed = changed;
        m_wheeled = wheeled;
        m_translatePress = XESetWireToEvent(display, PRESS, &OnPress);
        m_translateRelease = XESetWireToEvent(display, RELEASE, &OnRelease);
    }

    /// <summary>Null where the window is not one of an X server.</summary>
    /// <param name="changed">Gets the button (left, right, middle from 0), whether it is held now, and pixels from the top left.</param>
    public static X11Buttons? Listen(Action<int, bool, Vector2> changed, Action<float> wheeled) =>
        FindDisplay() is not 0 and var display ? new X11Buttons(display, changed, wheeled) : null;

    /// <summary>The window library's connection to the X server; 0 where there is none.</summary>
    public static nint FindDisplay() => OperatingSystem.IsLinux() && NativeLibrary.TryLoad(GLX, out _) ? glXGetCurrentDisplay() : 0;

    public void Dispose()
    {
        XESetWireToEvent(m_display, PRESS, m_translatePress);
        XESetWireToEvent(m_display, RELEASE, m_translateRelease);
        s_listener = null;
    }

    /// <summary>The window library has no call that tells its connection.</summary>
    [DllImport(GLX)]
    private static extern nint glXGetCurrentDisplay();

    [DllImport("libX11.so.6")]
    private static extern delegate* unmanaged<nint, ButtonEvent*, void*, int> XESetWireToEvent(
        nint display, int kind, delegate* unmanaged<nint, ButtonEvent*, void*, int> translate);

    [UnmanagedCallersOnly]
    private static int OnPress(nint display, ButtonEvent* into, void* wire) => s_listener!.Hear(true, into, wire);

    [UnmanagedCallersOnly]
    private static int OnRelease(nint display, ButtonEvent* into, void* wire) => s_listener!.Hear(false, into, wire);

    private int Hear(bool pressed, ButtonEvent* heard, void* wire)
    {
        int wanted = (pressed ? m_translatePress : m_translateRelease)(m_display, heard, wire);
        if (wanted == 0)
            return 0;

        if (heard->button is LEFT or RIGHT or MIDDLE)
            m_changed(heard->button switch { LEFT => 0, RIGHT => 1, _ => 2 }, pressed, new Vector2(heard->x, heard->y));
        else if (pressed && heard->button is WHEEL_AWAY or WHEEL_BACK)
            m_wheeled(heard->button == WHEEL_AWAY ? 1 : -1);
        return wanted;
    }

    /// <summary>The beginning of the X library's record of a button event.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct ButtonEvent
    {
        public int kind;
        public nuint serial;
        public int sent;
        public nuint display, window, root, child, time;
        public int x, y, rootX, rootY;
        public uint modifiers, button;
    }
}
