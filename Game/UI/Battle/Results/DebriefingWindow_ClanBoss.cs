/*
 * Pages through the attacking fleets, above the boss figures that the base class fills in. The
 * base Fill calls ShowFleet, which opens a page, and the arrow buttons ask ShowPage for a
 * neighbouring one. ShowPage alone writes m_currentDeckIndex, and draws the ships, arrows, number
 * and damage from it.
 */
namespace Game.UI;

/// <summary>The end of a try against the clan's boss, with a page for each fleet that fought.</summary>
public sealed class DebriefingWindow_ClanBoss : BossDebriefingWindow
{
    [Serialize] private List<ShipClanBossDebriefingWidget> m_fleetShips = [];
    [Serialize] private UIButton2 m_prevFleetButton = null!;
    [Serialize] private UIButton2 m_nextFleetButton = null!;
    [Serialize] private UILabel m_fleetNumber = null!;
    [Serialize] private UILabel m_fleetDamage = null!;

    /// <summary>A beaten boss pays nothing at once, so the victory says what it is good for.</summary>
    [Serialize] private SceneObject m_victoryNote = null!;

    private int m_currentDeckIndex;

    protected override Unit? FindBoss(BattleInstance battle) => battle.GetBossUnit();

    /// <summary>
    /// Taken from the battle result, not from the boss's own health and shield counters as in the
    /// base class.
    /// </summary>
    protected override long DamageDoneTo(Unit boss) => BattleResult.DamageDealtInBattle();

    protected override void ShowFleet()
    {
        m_victoryNote.SetActive(IsVictory);
        // A return from the statistics keeps the page, while a new result starts at the first
        // fleet.
        ShowPage(IsSeenAgain ? m_currentDeckIndex : 0);
    }

    protected override void OnInit()
    {
        base.OnInit();
        m_prevFleetButton.OnAction = () => ShowPage(m_currentDeckIndex - 1);
        m_nextFleetButton.OnAction = () => ShowPage(m_currentDeckIndex + 1);
        m_prevFleetButton.GetEventListener().IsTappedOn = true;
        m_nextFleetButton.GetEventListener().IsTappedOn = true;
    }

    [Sample]
    private static void ThreeFleets(DebriefingWindow_ClanBoss window) =>
        window.BattleResult = SampleBattles.Result(BattleType.ClanBoss, BattleEndType.Defeat, fleets: 3);

    [Sample]
    private static void LastBlow(DebriefingWindow_ClanBoss window) =>
        window.BattleResult = SampleBattles.Result(BattleType.ClanBoss, fleets: 3);

    private void ShowPage(int index)
    {
        IReadOnlyList<Player> fleets = BattleResult?.BattleInstance?.GetAllAgressors() ?? [];
        // The inner Max keeps the upper bound at 0 without fleets, since Clamp throws when it lies
        // below the lower one. With three fleets, index 3 becomes 2.
        m_currentDeckIndex = Math.Clamp(index, 0, Math.Max(0, fleets.Count - 1));
        // Without fleets this gives an empty page.
        IReadOnlyList<Unit> units = fleets.ElementAtOrDefault(m_currentDeckIndex)?.Units ?? [];
        UIHelper.InitWidgets(m_fleetShips, units.Count, (i, card) => card.SetContent(units[i]), rename: true);
        m_prevFleetButton.obj.SetActive(m_currentDeckIndex > 0);
        m_nextFleetButton.obj.SetActive(m_currentDeckIndex < fleets.Count - 1);
        m_fleetNumber.SetTextById("ClanBossDebriefingWindow_FleetNumber", m_currentDeckIndex + 1);
        m_fleetDamage.SetTextById("ClanBossDebriefingWindow_FleetDamage", Figures.Grouped(units.Sum(unit => unit.Stats.TotalDamage)));
    }
}
