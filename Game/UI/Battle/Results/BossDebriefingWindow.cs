namespace Game.UI;

/// <summary>
/// The end of a battle against a boss, won or lost: the damage done, what is left of it, and the ships that were lost.
/// </summary>
public abstract class BossDebriefingWindow : DebriefingWindow
{
    [Serialize] private SceneObject m_bossFigures = null!;
    [Serialize] private UILabel m_damage = null!;
    [Serialize] private UILabel? m_healthLeftInPercents;
    [Serialize] private UISlicedProgressBar? m_progressBar;

    // A boss is not meant to fall in one try, so a try that it outlives is no defeat.
    protected override string Title => IsVictory ? base.Title : TextStorage.GetText("Debriefing_BattleOver");
    protected override bool IsCelebrated => true;
    protected virtual string SpentShipKey => "TitanWindow_ShipNotAvailable";

    /// <summary>Health and shield count half each.</summary>
    public static float HealthLeft(Unit boss) =>
        boss.MaxShield > 0 ? (boss.NormalizedHealth + boss.NormalizedShield) * 0.5f : boss.NormalizedHealth;

    protected abstract Unit? FindBoss(BattleInstance battle);

    protected virtual string Write(long damage) => Figures.Grouped(damage);

    protected virtual long DamageDoneTo(Unit boss) => boss.DamageReceived + boss.ShieldDamageReceived;

    protected virtual void ShowFleet() => ShowShips(Attackers.Select(OwnShipOf), (card, _) => card.OnDeadShipTooltip = ExplainSpentShip);

    protected void ExplainSpentShip() => Notice.Queue(SpentShipKey);

    protected sealed override void Fill()
    {
        ShowRewards(RewardItems);
        ShowFleet();
        Unit? boss = BattleResult?.BattleInstance is { } battle ? FindBoss(battle) : null;
        m_bossFigures.SetActive(boss is not null);
        if (boss is null)
            return;

        float left = HealthLeft(boss);
        m_damage.SetTextById("TitanDebriefingWindow_Damage", Write(DamageDoneTo(boss)));
        m_healthLeftInPercents?.SetTextById("TitanDebriefingWindow_Progress", Figures.Decimal(left * 100, 3));
        m_progressBar?.SetValue(left);
    }
}
