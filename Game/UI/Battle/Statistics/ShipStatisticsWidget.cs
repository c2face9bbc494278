/*
 * Shows one ship with its damage, healing and damage received, each measured against the best of
 * its fleet. UpdateContent starts CountUp, which raises a progress from 0 to 1 over several frames
 * and has UpdateMetrics redraw the three figures each time.
 */
namespace Game.UI;

/// <summary>The row of one ship in the statistics. Its figures count up from nothing.</summary>
public sealed class ShipStatisticsWidget : Form
{
    // The spring comes ever closer without ever being there.
    private const float ARRIVED = 0.999f;

    [Serialize] private ShipWidgetMob m_ship = null!;
    [Serialize] private ShipStatisticsMetricWidget m_damageMetric = null!;
    [Serialize] private ShipStatisticsMetricWidget m_healMetric = null!;
    [Serialize] private ShipStatisticsMetricWidget m_damageReceivedMetric = null!;
    [Serialize] private float m_animationTime = 0.15f;

    public void UpdateContent(Unit unit, DeckStatistics deck)
    {
        m_ship.SetContent(unit.Instance);
        // Rows are filled again when another wave is chosen; an older count would go on writing
        // the former ship's figures.
        StopRoutines();
        StartRoutine(CountUp(unit, deck));
    }

    private IEnumerator CountUp(Unit unit, DeckStatistics deck)
    {
        float progress = 0, velocity = 0;
        while (progress < ARRIVED)
        {
            UpdateMetrics(unit, deck, progress);
            yield return null;
            // Unscaled time keeps the count running at its own pace whatever the game's time
            // scale.
            progress = Mathf.SmoothDamp(progress, 1, ref velocity, m_animationTime, delta: Time.unscaledDelta);
        }

        // The loop ends just short of 1, so the exact figures are written here.
        UpdateMetrics(unit, deck, 1);
    }

    /// <summary>
    /// Only the value is scaled, not the maximum, so number and bar grow together: 500 damage
    /// against a best of 1,000 reads 250 at half progress, a quarter of the best.
    /// </summary>
    private void UpdateMetrics(Unit unit, DeckStatistics deck, double progress)
    {
        m_damageMetric.UpdateContent(progress * unit.Stats.TotalDamage, deck.MaxDamage);
        m_healMetric.UpdateContent(progress * DeckStatistics.HealOf(unit), deck.MaxHeal);
        m_damageReceivedMetric.UpdateContent(progress * unit.Stats.RawDamageReceived, deck.MaxDamageReceived);
    }
}
