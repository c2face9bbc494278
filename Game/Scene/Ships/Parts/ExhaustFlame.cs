namespace Game.Scene;

/// <summary>A band of fire behind a nozzle. It flickers, and grows and dies down instead of popping.</summary>
public sealed class ExhaustFlame : Component
{
    [Serialize] private float m_riseSeconds = 0.18f;
    [Serialize] private float m_fallSeconds = 0.5f;

    /// <summary>The share by which its length wavers.</summary>
    [Serialize] private float m_flicker = 0.07f;

    private EffectRenderer? m_band;
    private float m_power = 1;

    public bool IsLit { get; set; } = true;

    /// <summary>Skips the growing or dying down.</summary>
    public void Settle()
    {
        m_power = IsLit ? 1 : 0;
        Show();
    }

    protected override void OnFrame()
    {
        if (!IsLit && m_power == 0)
            return;

        m_power = Mathf.MoveTowards(m_power, IsLit ? 1 : 0, Time.delta / (IsLit ? m_riseSeconds : m_fallSeconds));
        Show();
    }

    private void Show()
    {
        // Two waves that never fall into step, and each flame begins them elsewhere.
        double phase = Time.now * 31 + id;
        float waver = m_flicker * (float)(Math.Sin(phase) + Math.Sin(phase * 1.73)) / 2;
        transform.localScale = new Vector3(1, 1, Mathf.SmoothStep(0.05f, 1, m_power) * (1 + waver));
        m_band ??= Get<EffectRenderer>();
        m_band?.tint = m_band.tint.WithAlpha(m_power);
        m_band?.enabled = m_power > 0;
    }
}
