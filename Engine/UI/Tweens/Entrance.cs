namespace Engine;

/// <summary>
/// Fades and slides a widget in whenever its object appears, or its children one after the other.
/// Only the picture moves: layout, scrolling and hit areas are at their places from the first frame.
/// </summary>
public sealed class Entrance : Component
{
    // The rest of a long list comes with the last of these.
    private const int MOST_STEPS = 8;

    private float m_elapsed;
    private bool m_running;

    [Serialize] public float delay { get; set; }
    [Serialize] public float time { get; set; } = 0.15f;

    /// <summary>Where it starts, seen from its place.</summary>
    [Serialize] public Vector2 from { get; set; }

    /// <summary>Seconds from one child to the next. At 0 the widget comes as a whole.</summary>
    [Serialize] public float between { get; set; }

    protected override void OnEnable()
    {
        m_elapsed = 0;
        m_running = true;
    }

    protected override void OnDisable()
    {
        if (m_running)
            Show(float.MaxValue);
    }

    // Late, because a window fills its list after it has appeared.
    protected override void OnLateFrame()
    {
        if (!m_running)
            return;
        Show(m_elapsed - delay);
        m_running = m_elapsed < delay + between * MOST_STEPS + time;
        m_elapsed += Time.unscaledDelta;
    }

    private void Show(float seconds)
    {
        if (between <= 0)
        {
            Show(Get<Widget>(), seconds);
            return;
        }

        for (int i = 0, step = 0; i < transform.childCount; i++)
        {
            Widget? child = transform.GetChild(i).Get<Widget>();
            bool takesTurn = child is { obj.activeSelf: true, pinned: false };
            Show(child, takesTurn ? seconds - Math.Min(step++, MOST_STEPS - 1) * between : float.MaxValue);
        }
    }

    private void Show(Widget? widget, float seconds)
    {
        float left = 1 - Mathf.Clamp01(seconds / time);
        widget?.lag = left * left;
        widget?.lagShift = from;
    }
}
