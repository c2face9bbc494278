namespace Engine;

/// <summary>
/// Answers the pointer on the object's hit area: fades a light in and lets a part grow while it rests there, and give way to a press.
/// </summary>
public class Hover : Component
{
    private const float SECONDS = 0.1f, PRESS_SECONDS = 0.06f;

    private bool m_over, m_pressed;
    private float m_amount, m_pressure;

    /// <summary>Its opacity follows.</summary>
    [Serialize] public Widget? light { get; set; }
    [Serialize] public Transform? growing { get; set; }
    [Serialize] public float grownScale { get; set; } = 1.03f;

    /// <summary>For what has no animation of its own for a press.</summary>
    [Serialize] public float? pressedScale { get; set; }

    protected override void OnDisable()
    {
        m_over = false;
        m_pressed = false;
        Show(0, 0);
    }

    protected override void OnFrame() => Show(
        Mathf.MoveTowards(m_amount, m_over ? 1 : 0, Time.unscaledDelta / SECONDS),
        Mathf.MoveTowards(m_pressure, m_pressed ? 1 : 0, Time.unscaledDelta / PRESS_SECONDS));

    private void OnHover(bool over) => m_over = over;

    private void OnPress(bool pressed) => m_pressed = pressed;

    private void Show(float amount, float pressure)
    {
        if (amount == m_amount && pressure == m_pressure)
            return;
        m_amount = amount;
        m_pressure = pressure;
        float scale = Mathf.Lerp(1, grownScale, amount);
        light?.opacity = amount;
        growing?.localScale = Vector3.one * Mathf.Lerp(scale, pressedScale ?? scale, pressure);
    }
}
