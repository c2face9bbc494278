namespace Game.UI;

/// <summary>The row of one ship in the statistics. Its figures count up from nothing.</summary>
public sealed class ShipStatisticsWidget : Form
{
    [Serialize] private ShipWidgetMob m_ship = null!;
    [Serialize] private ShipStatisticsMetricWidget m_damageMetric = null!;
    [Serialize] private ShipStatisticsMetricWidget m_healMetric = null!;
    [Serialize] private ShipStatisticsMetricWidget m_damageReceivedMetric = null!;
    [Serialize] private float m_animationTime = 0.6f;

    public void UpdateContent(Unit unit, DeckStatistics deck)
    {
        m_ship.SetContent(unit.Instance);
        StopRoutines();
        StartRoutine(ExperienceGain.Fill(0, 1, m_animationTime, time => UpdateMetrics(unit, deck, 1 - Math.Pow(1 - time, 3))));
    }

    private void UpdateMetrics(Unit unit, DeckStatistics deck, double progress)
    {
        m_damageMetric.UpdateContent(progress * unit.Stats.TotalDamage, deck.MaxDamage);
        m_healMetric.UpdateContent(progress * DeckStatistics.HealOf(unit), deck.MaxHeal);
        m_damageReceivedMetric.UpdateContent(progress * unit.Stats.RawDamageReceived, deck.MaxDamageReceived);
    }
}
