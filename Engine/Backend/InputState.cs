namespace Engine;

/// <summary>Keyboard and pointer in this frame. The window writes only what changed, so a scripted player can write here too.</summary>
public sealed class InputState
{
    private const int KEYS = (int)Key.Mouse2 + 1;

    private readonly bool[] m_held = new bool[KEYS];
    private readonly bool[] m_down = new bool[KEYS];
    private readonly bool[] m_up = new bool[KEYS];
    private readonly bool[] m_taken = new bool[KEYS];
    private readonly List<Key> m_strokes = [];
    private Vector2 m_lastPointer;

    /// <summary>Pixels from the bottom left.</summary>
    public Vector2 pointer { get; set; }

    public Vector2 pointerDelta => pointer - m_lastPointer;

    /// <summary>Notches, positive away from the player.</summary>
    public float wheel { get; set; }

    /// <summary>All text of this frame.</summary>
    public string typed { get; private set; } = "";

    /// <summary>How many of <see cref="strokes"/> came before <see cref="typed"/>.</summary>
    public int strokesBeforeTyped { get; private set; }

    public int touchCount { get; set; }

    /// <summary>When a mouse button last went down, by <see cref="Time.real"/>.</summary>
    public double lastPress { get; private set; } = double.NegativeInfinity;

    /// <summary>What sticks on the screen report, from -1 to 1, by name.</summary>
    public Dictionary<string, float> axes { get; } = [];

    /// <summary>The keys that went down or repeated in this frame, in order; no mouse buttons.</summary>
    public IReadOnlyList<Key> strokes => m_strokes;

    public bool Held(Key key) => m_held[(int)key];

    public bool Down(Key key) => m_down[(int)key];

    public bool Up(Key key) => m_up[(int)key] && !m_taken[(int)key];

    /// <summary>Whoever has answered the stroke of a key keeps its release from all others, which would answer it a second time.</summary>
    public void Take(Key key) => m_taken[(int)key] = true;

    public void Set(Key key, bool held)
    {
        if (m_held[(int)key] == held)
            return;

        m_held[(int)key] = held;
        if (held)
            m_taken[(int)key] = false;
        (held ? m_down : m_up)[(int)key] = true;
        if (!held)
            return;

        if (key < Key.Mouse0)
            m_strokes.Add(key);
        else
            lastPress = Time.real;
    }

    public void Repeat(Key key) => m_strokes.Add(key);

    /// <summary>Takes the text of this frame.</summary>
    /// <param name="strokesBefore">How many strokes came first; those so far, if nothing is said.</param>
    public void Type(string text, int? strokesBefore = null)
    {
        typed = text;
        strokesBeforeTyped = strokesBefore ?? m_strokes.Count;
    }

    /// <summary>Forgets what holds for one frame only.</summary>
    public void BeginFrame()
    {
        Array.Clear(m_down);
        Array.Clear(m_up);
        m_strokes.Clear();
        m_lastPointer = pointer;
        wheel = 0;
        Type("");
    }
}
