namespace Engine;

/// <summary>Answers the pointer resting on the object's hit area: fades a light in, and lets a part grow.</summary>
public class Hover : Component
{
    private const float SECONDS = 0.1f;

    private bool m_over;
    private float m_amount;

    /// <summary>Its opacity follows.</summary>
    [Serialize] public Widget? light { get; set; }
    [Serialize] public Transform? growing { get; set; }
    [Serialize] public float grownScale { get; set; } = 1.03f;

    protected override void OnDisable()
    {
        m_over = false;
        Show(0);
    }

    protected override void OnFrame() => Show(Mathf.MoveTowards(m_amount, m_over ? 1 : 0, Time.unscaledDelta / SECONDS));

    private void OnHover(bool over) => m_over = over;

    private void Show(float amount)
    {
        if (amount == m_amount)
            return;
        m_amount = amount;
        light?.opacity = amount;
        growing?.localScale = Vector3.one * Mathf.Lerp(1, grownScale, amount);
    }
}
