namespace Engine;

/// <summary>Pointer and keys in this frame. Pixels count from the bottom left; mouse buttons are keys.</summary>
public static class Input
{
    private const string HORIZONTAL = "Horizontal", VERTICAL = "Vertical";
    private const float TILT_STRENGTH = 4;

    public static Vector3 pointer => Backend.input.pointer;
    public static Vector3 pointerDelta => Backend.input.pointerDelta;

    /// <summary>Notches, positive away from the player.</summary>
    public static float wheel => Backend.input.wheel;
    public static string typed => Backend.input.typed;
    public static int touchCount => Backend.input.touchCount;
    public static double lastPress => Backend.input.lastPress;
    public static bool shift => Modifies(Key.LeftShift) || Modifies(Key.RightShift);
    public static bool control => Modifies(Key.LeftControl) || Modifies(Key.RightControl);

    /// <summary>In place of a tilt sensor: follows the pointer softly, from -1 to 1 across the window.</summary>
    public static Vector3 tilt { get; private set; }

    public static bool cursorVisible
    {
        get => Backend.window.cursor == CursorMode.Visible;
        set => Backend.window.cursor = value ? CursorMode.Visible : cursorLocked ? CursorMode.Locked : CursorMode.Hidden;
    }

    public static bool cursorLocked
    {
        get => Backend.window.cursor == CursorMode.Locked;
        set
        {
            if (value != cursorLocked)
                Backend.window.cursor = value ? CursorMode.Locked : CursorMode.Visible;
        }
    }

    /// <summary>Where the player steers: a stick on the screen, or else the arrow keys and W, A, S and D. At most 1 long.</summary>
    public static Vector2 steering
    {
        get
        {
            var stick = new Vector2(Backend.input.axes.GetValueOrDefault(HORIZONTAL), Backend.input.axes.GetValueOrDefault(VERTICAL));
            var keys = new Vector2(Pull(Key.Right, Key.D) - Pull(Key.Left, Key.A), Pull(Key.Up, Key.W) - Pull(Key.Down, Key.S));
            return Vector2.ClampLength(stick == Vector2.zero ? keys : stick, 1);
        }
    }

    /// <summary>"Horizontal" or "Vertical", a part of <see cref="steering"/>; 0 for any other name.</summary>
    public static float Axis(string name) => name switch { HORIZONTAL => steering.x, VERTICAL => steering.y, _ => 0 };

    /// <summary>What a stick on the screen reports. It must report 0 when it is let go.</summary>
    public static void SetStick(Vector2 push)
    {
        Backend.input.axes[HORIZONTAL] = push.x;
        Backend.input.axes[VERTICAL] = push.y;
    }

    public static bool Held(Key key) => Backend.input.Held(key);

    public static bool Down(Key key) => Backend.input.Down(key);

    public static bool Up(Key key) => Backend.input.Up(key);

    internal static void FollowPointer()
    {
        // A pointer that has never moved stands at the origin, which is no reason to lean.
        Vector3 goal = pointer == Vector3.zero
            ? Vector3.zero
            : new Vector3(Mathf.Clamp(2 * pointer.x / Screen.width - 1, -1, 1), Mathf.Clamp(2 * pointer.y / Screen.height - 1, -1, 1), 0);
        tilt = Vector3.Lerp(tilt, goal, Spring.Share(TILT_STRENGTH));
    }

    /// <summary>What is typed into a field doesn't steer.</summary>
    private static int Pull(Key arrow, Key letter) =>
        (Held(arrow) || Held(letter)) && UiEvents.selected?.Get<TextInput>() is null ? 1 : 0;

    /// <summary>A whole chord can be struck and let go within one slow frame.</summary>
    private static bool Modifies(Key key) => Held(key) || Up(key);
}
