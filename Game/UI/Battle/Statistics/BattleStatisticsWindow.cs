/*
 * Shows the result of a finished battle as two BattleStatisticsSide halves under the profiles of
 * both opponents. The opener sets BattleResult before the window is shown; OnShow then picks the
 * profiles and gives each side its fleets, its outcome and ShowWave as the callback of its tabs. A
 * tab chosen on either side therefore moves both, and m_wave remembers the choice for GetChoice.
 */
namespace Game.UI;

/// <summary>Who dealt, healed and took how much in a finished battle, for both sides and each of their fleets.</summary>
public sealed class BattleStatisticsWindow : Window
{
    /// <summary>
    /// Only in these types may the enemy be shown with a player's profile.
    /// </summary>
    private static readonly BattleType[] s_pvpBattleTypes =
        [BattleType.Arena, BattleType.ClanWar, BattleType.GrandArena, BattleType.ProfileDefense];

    [Serialize] private PlayerProfileWidget m_playerProfile = null!;
    [Serialize] private PvpEnemyProfileWidget m_pvpEnemyProfile = null!;
    [Serialize] private PveEnemyProfileWidget m_pveEnemyProfile = null!;
    [Serialize] private BattleStatisticsSide m_playerSide = null!;
    [Serialize] private BattleStatisticsSide m_enemySide = null!;
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UIButton2 m_rulesButton = null!;

    /// <summary>The fleets that are looked at on both sides.</summary>
    private int m_wave;

    /// <summary>
    /// Without a result or its battle, both sides are shown empty.
    /// </summary>
    public BattleResult? BattleResult { get; set; }

    protected override void OnInit()
    {
        m_closeButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("battle_statistics_close");
            Close();
        };
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(rules =>
        {
            rules.CurrentMode = RulesWindow.Mode.Rules;
            rules.HintId = HintStorage.Const.BattleStatisticsRules?.Id ?? -1;
        });
    }

    protected override void OnShow()
    {
        BattleInstance? battle = BattleResult?.BattleInstance;
        m_wave = 0;
        ResultGroundWindow.Open();
        ShowProfiles(battle);
        // Each side is compared with its own end type, so an ending that is neither Victory nor
        // Defeat marks both as losers.
        m_playerSide.Show(battle?.GetAllAgressors() ?? [], BattleResult?.EndType == BattleEndType.Victory, ShowWave);
        m_enemySide.Show(battle?.GetAllDefenders() ?? [], BattleResult?.EndType == BattleEndType.Defeat, ShowWave);
    }

    protected override Action GetChoice()
    {
        // Copied to a local, since the returned action would otherwise read the field when it runs
        // and not the wave chosen now.
        int wave = m_wave;
        return () => ShowWave(wave);
    }

    [Sample]
    private static void ThreeWaves(BattleStatisticsWindow window) =>
        window.BattleResult = SampleBattles.Result(BattleType.Custom, waves: 3);

    [Sample]
    private static void Duel(BattleStatisticsWindow window)
    {
        window.BattleResult = SampleBattles.Result(BattleType.Arena);
        BattleCore.EnemyProfileInfo =
            new PvpEnemyProfileInfo(new PlayerInfo { ClientId = 7, Name = "Maddock Reeve", Level = 31, VipLevel = 4 });
    }

    private void ShowProfiles(BattleInstance? battle)
    {
        // The type is checked first because EnemyProfileInfo is static and says nothing about
        // which battle it came from. Null, also when the info is of another kind, leads to the PvE
        // profile.
        PvpEnemyProfileInfo? opponent = battle is not null && s_pvpBattleTypes.Contains(battle.Type)
            ? BattleCore.EnemyProfileInfo as PvpEnemyProfileInfo : null;
        m_playerProfile.UpdateContent();
        m_pvpEnemyProfile.obj.SetActive(opponent is not null);
        m_pveEnemyProfile.obj.SetActive(opponent is null);
        if (opponent is not null)
            m_pvpEnemyProfile.UpdateContent(opponent);
        else
            m_pveEnemyProfile.UpdateContent(battle?.GetAllDefenders() ?? []);
    }

    /// <summary>
    /// The index is passed on unclamped: with three fleets against one, index 2 shows the third
    /// fleet on one side and the only one on the other.
    /// </summary>
    private void ShowWave(int index)
    {
        m_wave = index;
        m_playerSide.ShowWave(index);
        m_enemySide.ShowWave(index);
    }
}
