using Raylib_cs;

namespace Engine;

/// <summary>
/// The mouse. The window library keeps only the last state of a button, which would lose a touchpad's tap and any click within a slow
/// frame.
/// So changes wait in a queue, each with the place where it happened, and every one gets a frame of its own.
/// </summary>
internal sealed class NativePointer : IDisposable
{
    private const int BUTTONS = 3;

    // Kinds of the library's recorded events; its wrapper has no names for them.
    private const uint BUTTON_UP = 5, BUTTON_DOWN = 6;

    private readonly Queue<(int Button, bool Held, Vector2 Place)> m_changes = [];
    private readonly bool[] m_held = new bool[BUTTONS];
    private readonly X11Buttons? m_x11;
    private readonly Lock m_lock = new();
    private Vector2 m_reported;
    private float m_notches;
    private bool m_heardLately;

    public NativePointer() => m_x11 = X11Buttons.Listen(Hear, HearWheel);

    /// <summary>A locked pointer has a place of its own, of which the desktop's events know nothing.</summary>
    public bool locked { get; set; }

    private static Vector2 place => new(Raylib.GetMouseX(), Raylib.GetMouseY());

    /// <summary>
    /// To be called before the library takes in events. It keeps each button twice, as mouse and as finger, and any event sets both:
    /// made to disagree here, they tell afterwards whether there was one.
    /// </summary>
    public void Prepare()
    {
        lock (m_lock)
            m_heardLately = false;
        for (int button = 0; m_x11 is null && button < BUTTONS; button++)
            Pretend(button, !m_held[button]);
    }

    public void Poll(InputState into, PixelGrid grid)
    {
        using Lock.Scope alone = m_lock.EnterScope();

        // Of what was heard since Prepare, the library may know nothing yet.
        for (int button = 0; button < BUTTONS && !m_heardLately; button++)
            AskLibrary(button);

        bool changed = m_changes.TryDequeue(out (int Button, bool Held, Vector2 Place) change);
        Vector2 pointer = grid.PixelAt(changed && !locked ? change.Place : place);
        if (changed || pointer != m_reported)
            into.pointer = m_reported = pointer;
        if (changed)
            into.Set(Key.Mouse0 + change.Button, change.Held);
        into.wheel += m_x11 is null ? Raylib.GetMouseWheelMove() : m_notches;
        m_notches = 0;
    }

    public void Dispose() => m_x11?.Dispose();

    private static unsafe void Pretend(int button, bool held)
    {
        var recorded = new AutomationEvent { Type = held ? BUTTON_DOWN : BUTTON_UP };
        recorded.Params[0] = button;
        Raylib.PlayAutomationEvent(recorded);
    }

    private void AskLibrary(int button)
    {
        bool down = Raylib.IsMouseButtonDown((MouseButton)button), up = Raylib.IsMouseButtonUp((MouseButton)button);
        if (m_x11 is null && down != up)
        {
            Note(button, !m_held[button], place);
            Note(button, down, place);
        }
        else if (!down)
        {
            // A window that loses the focus in mid-press may never hear of the release.
            Note(button, false, place);
        }
    }

    private void Hear(int button, bool held, Vector2 where)
    {
        lock (m_lock)
        {
            m_heardLately = true;
            Note(button, held, where);
        }
    }

    private void HearWheel(float notches)
    {
        lock (m_lock)
            m_notches += notches;
    }

    private void Note(int button, bool held, Vector2 where)
    {
        if (m_held[button] != held)
            m_changes.Enqueue((button, m_held[button] = held, where));
    }
}
