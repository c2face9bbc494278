namespace Game.Services;

/// <summary>Milestones that are reported once a day. Preferences hold these numbers.</summary>
public enum GatelineReportingDailyEventTypes
{
    /// <summary>Reported every time.</summary>
    None = 0,
    Login = 1,
    RegularContainerOpening = 2,
    PremiumContainerOpening = 3,
    RareContainerOpening = 4,
    EliteContainerOpening = 5,
    ArenaBattle = 6,
    BossBattle = 7,
    GrandArenaBattle = 8,
    TrialsHeadhuntBattle = 9,
    TrialsPirateBattle = 10,
    ArenaUI = 11,
    BossUI = 12,
    ClansUI = 13,
    ClansBattleUI = 14,
    ClansBossBattleUI = 15,
    CrusadeUI = 16,
    DestroyerUI = 17,
    FactoryUI = 18,
    TrialsUI = 19,
}
