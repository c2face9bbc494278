/*
 * Holds the saved values of one crusade run and resets most of them when a new GMT day starts.
 * Init subscribes OnDayStart to the daily timer, and StopListening takes it off again. CopyTo
 * hands the values to a CrusadeBase by plain assignment, so lists and objects are shared between
 * the two from then on. For that reason the daily reset replaces its lists and never clears them.
 */
namespace Game.Modes;

/// <summary>
/// The single run of older records. <see cref="CrusadeService"/> takes it over once; since then it only turns with the days.
/// </summary>
public sealed class Crusade : IListeningSection, IRestartingSection
{
    private bool m_isStarted;

    public enum Mode { None = 0, Normal = 1, Event = 2 }

    /// <summary>
    /// Null as long as there is no working copy of the player's data.
    /// </summary>
    public static Crusade? Instance => PlayerData.WorkingCopy?.Crusade;

    [Member(1), Key("stage")] public int CurrentStage { get; set; }
    [Member(2), Key("p_units")] public List<UnitInfo> PlayerUnits { get; set; } = [];
    [Member(3), Key("e_units")] public List<UnitInfo> EnemyUnits { get; set; } = [];
    [Member(4), Key("enemy")] public PlayerInfo? Enemy { get; set; }
    [Member(8), Key("shipInPosition")] public bool ShipInPosition { get; set; } = true;
    [Member(9), Key("configId")] public int ConfigId { get; set; }
    [Member(10), Key("leagueId")] public int LeagueId { get; set; }
    [Member(11), Key("playerPower")] public float PlayerPowerOnStart { get; set; }
    [Member(12), Key("bannedUnitsCount")] public int BannedUnitsCount { get; set; }
    [Member(13), Key("currentMode")] public Mode CurrentMode { get; set; }
    [Member(14), Key("toRest")] public bool ToRestart { get; set; }
    [Member(15), Key("eventData")] public CrusadeEventData EventData { get; set; } = new();
    [Member(16), Key("shipsToBan")] public List<int> ShipsToBan { get; set; } = [];
    [Member(17), Key("repickCount")] public int BanRepickCount { get; set; }
    [Member(18), Key("raid_max_stages")] public int RaidStagesMax { get; set; }
    [Member(19), Key("raid_available")] public int RaidAvailableDays { get; set; }
    [Member(20), Key("used_raid_today")] public bool UsedRaidToday { get; set; }
    [Member(21), Key("raid_stages_today")] public int RaidStagesToday { get; set; }
    [Member(22), Key("raid_available_today")] public bool RaidAvailableToday { get; set; }

    public bool ShowCompletedAnimation { get; set; }

    public void OnRestart() => m_isStarted = false;

    public void Init()
    {
        // Unsubscribing first keeps a second Init from running the daily reset twice, which would
        // take two raid days at once. It does nothing if the handler was not subscribed.
        StopListening();
        DailyLogicTimer.OnDayStartGMT0 += OnDayStart;
    }

    public void StopListening() => DailyLogicTimer.OnDayStartGMT0 -= OnDayStart;

    /// <summary>Variant and league are left out: the run chooses them again.</summary>
    internal void CopyTo(CrusadeBase run)
    {
        run.CurrentStage = CurrentStage;
        run.ShipInPosition = ShipInPosition;
        run.ToRestart = ToRestart;
        run.PlayerPowerOnStart = PlayerPowerOnStart;
        // The run receives this very list, so a change made through either side shows in both
        // until the next daily reset.
        run.PlayerUnits = PlayerUnits;
        run.Enemy = Enemy;
        run.EnemyUnits = EnemyUnits;
        run.EventData = EventData;
        run.BannedUnitsCount = BannedUnitsCount;
        run.ShipsToBan = ShipsToBan;
        run.BanRepickCount = BanRepickCount;
        run.RaidStagesMax = RaidStagesMax;
        run.RaidStagesToday = RaidStagesToday;
        run.RaidAvailableDays = RaidAvailableDays;
        run.RaidAvailableToday = RaidAvailableToday;
        run.UsedRaidToday = UsedRaidToday;
        run.ShowCompletedAnimation = ShowCompletedAnimation;
    }

    private void OnDayStart()
    {
        // With the crusade map open, only the flag is set; stage, ships and raid days all stay as
        // they are.
        if (m_isStarted || GameCore.Instance?.GameState == GameState.CrusadeMap)
        {
            ToRestart = true;
            return;
        }

        ToRestart = false;
        CurrentStage = 0;
        ShipInPosition = true;
        CurrentMode = Mode.None;
        BannedUnitsCount = 0;
        // Clearing the old list would also empty the bans of a run that shares it.
        ShipsToBan = [];
        BanRepickCount = 0;
        ConfigId = 0;
        LeagueId = 0;
        PlayerPowerOnStart = 0;
        RaidStagesToday = 0;
        UsedRaidToday = false;
        // Three days left become two and the raid is available; one becomes zero and it is not.
        // Max keeps zero from turning negative. RaidStagesMax is left alone.
        RaidAvailableDays = Math.Max(0, RaidAvailableDays - 1);
        RaidAvailableToday = RaidAvailableDays > 0;

        // New lists, since the run that was moved goes on with the old ones.
        PlayerUnits = [];
        Enemy = null;
        EnemyUnits = [];
    }
}
