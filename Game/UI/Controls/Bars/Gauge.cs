namespace Game.UI;

/// <summary>
/// The kit's bar. Its picture follows its value: a gain runs up, and what is lost stays white for a moment before it goes.
/// </summary>
public sealed class Gauge : UISlicedProgressBar
{
    private const float FOLLOW_SECONDS = 0.4f, LOSS_STAYS = 0.2f, LOSS_ALPHA = 0.7f;

    // A step of this size ends the approach, which would otherwise never arrive.
    private const float SLOWEST_PER_SECOND = 0.1f;

    /// <summary>Runs up from nothing whenever it appears.</summary>
    [Serialize] private bool m_growsOnShow;

    private float m_shown, m_lossSeconds;
    private bool m_hasAppeared;

    protected override void OnDisable() => m_hasAppeared = false;

    protected override void OnRefresh()
    {
        if (!m_hasAppeared)
            Redraw(ref m_shown, m_growsOnShow ? 0 : currValue);
        m_hasAppeared = true;
        m_lossSeconds = m_shown > currValue ? m_lossSeconds + Time.unscaledDelta : 0;
        if (m_shown == currValue || m_lossSeconds is > 0 and < LOSS_STAYS)
            return;

        float speed = MathF.Abs(currValue - m_shown) * 4 / FOLLOW_SECONDS + SLOWEST_PER_SECOND;
        Redraw(ref m_shown, Mathf.MoveTowards(m_shown, currValue, speed * Time.unscaledDelta));
    }

    protected override void OnFill(Geometry into)
    {
        if (m_shown > currValue)
            FillWithin(into, PartAt(m_shown), Color.white.WithAlpha(finalColor.a * LOSS_ALPHA));
        FillWithin(into, PartAt(MathF.Min(m_shown, currValue)));
    }
}
