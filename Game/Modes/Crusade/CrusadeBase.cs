namespace Game.Modes;

/// <summary>
/// One day's run of stages against other players' fleets. Ships keep their wounds from battle to battle, and a lost one stays out.
/// </summary>
[As(1, typeof(RegularCrusade)), As(2, typeof(EventCrusade))]
public abstract partial class CrusadeBase
{
    private const int RAID_DAYS = 3;

    private TaskBase? m_request;

    /// <summary>The next stage to fight, counted from 0. It equals the number of stages when all are won.</summary>
    [Member(1), Key("stage")] public int CurrentStage { get; set; }

    /// <summary>How the run has left the player's ships. One without an entry is untouched.</summary>
    [Member(2), Key("p_units")] public List<UnitInfo> PlayerUnits { get; set => field = value ?? []; } = [];

    [Member(3), Key("e_units")] public List<UnitInfo> EnemyUnits { get; set => field = value ?? []; } = [];

    /// <summary>Whom the current stage is fought against, once one has been found.</summary>
    [Member(4), Key("enemy")] public PlayerInfo? Enemy { get; set; }

    /// <summary>False from a victory or raid until the flagship has flown on to the next stage.</summary>
    [Member(8), Key("shipInPosition")] public bool ShipInPosition { get; set; } = true;

    /// <summary>0 until the first use of the day, which chooses variant, league and <see cref="PlayerPowerOnStart"/>.</summary>
    [Member(9), Key("configId")] public int ConfigId { get; set; }

    [Member(10), Key("leagueId")] public int LeagueId { get; set; }
    [Member(11), Key("playerPower")] public float PlayerPowerOnStart { get; set; }
    [Member(12), Key("bannedUnitsCount")] public int BannedUnitsCount { get; set; }

    /// <summary>A day began in the middle of a battle or on the map, so the run begins anew at the next chance.</summary>
    [Member(13), Key("toRest")] public bool ToRestart { get; set; }

    [Member(14), Key("eventData")] public CrusadeEventData EventData { get; set; } = new();

    /// <summary>Drawn, and not yet banned.</summary>
    [Member(15), Key("shipsToBan")] public List<int> ShipsToBan { get; set; } = [];

    /// <summary>How often the ships to ban have been drawn anew for a price.</summary>
    [Member(16), Key("repickCount")] public int BanRepickCount { get; set; }

    /// <summary>How far the last victory has led. A later one replaces it, even by a lower number.</summary>
    [Member(17), Key("raid_max_stages")] public int RaidStagesMax { get; set; }

    [Member(18), Key("raid_available")] public int RaidAvailableDays { get; set; }
    [Member(19), Key("used_raid_today")] public bool UsedRaidToday { get; set; }
    [Member(20), Key("raid_stages_today")] public int RaidStagesToday { get; set; }
    [Member(21), Key("raid_available_today")] public bool RaidAvailableToday { get; set; }

    /// <summary>A battle has been entered, and its result has not come yet.</summary>
    public bool IsStarted { get; private set; }

    /// <summary>Lets the map celebrate a won stage once.</summary>
    public bool ShowCompletedAnimation { get; set; }

    public abstract HeroDeckType HeroDeckType { get; }
    public abstract RulesWindow.Mode RulesMode { get; }
    public abstract int BansPerStage { get; }
    public abstract bool CanRepickShipsToBan { get; }
    public abstract bool CanBanRandomShips { get; }
    public abstract bool HasStreakRewards { get; }
    public abstract bool HasLeaderboard { get; }
    public abstract string LabelWave { get; }
    public abstract string TitleCrusadeBriefingWindow { get; }
    public abstract string LabelSelectCrusadeWindowWave { get; }
    public abstract string CrusadeSceneName { get; }

    /// <summary>Asking binds an unused run to its variant, as <see cref="GetCurrentConfigAndLeague"/> tells.</summary>
    public int NumberOfStages
    {
        get
        {
            GetCurrentConfigAndLeague(out _, out CrusadeLeagueConfig? league);
            return league?.Battles.Count ?? 0;
        }
    }

    public bool HasEnemy => Enemy?.Deck?.IsEmpty() == false && EnemyUnits.Count > 0;

    /// <summary>The opponent's ships in the order of their places.</summary>
    public IReadOnlyList<HeroInstance> CurrentStageDefenders => Enemy?.Deck?.HeroesAsList ?? [];

    public bool EventModeAvailable =>
        GameplayEvents.GetActiveEventsData<CrusadeEvent>(EventActivity.Crusade).Count > 0 && Config?.GetActiveEventConfig() != null;

    protected static PlayerData Me => PlayerData.Current;

    private static CrusadeData? Config => GeneralData.Current.Crusade;

    public UnitInfo? GetPlayerUnit(int id) => PlayerUnits.Find(unit => unit.Id == id);

    public UnitInfo? GetEnemyUnit(int id) => EnemyUnits.Find(unit => unit.Id == id);

    /// <summary>
    /// The first call of a day chooses them, and the run keeps them until the next. The variant follows the service's mode and not the kind
    /// of run: set that mode before asking a run anything.
    /// </summary>
    public void GetCurrentConfigAndLeague(out CrusadeConfig? config, out CrusadeLeagueConfig? league)
    {
        config = null;
        league = null;
        if (Config is not { } data)
            return;

        float power = PlayerPowerOnStart > 0 ? PlayerPowerOnStart : Me.HeroCollection.GetDefaultPower();
        CrusadeConfig? known = data.GetConfig(ConfigId);
        CrusadeConfig? chosen = known
            ?? (Me.CrusadeService.CurrentMode == CrusadeService.Mode.Event ? data.GetActiveEventConfig() : null)
            ?? data.GetActiveConfig();
        if ((chosen?.GetLeagueById(LeagueId) ?? chosen?.GetLeagueByPower(power)) is not { } found)
            return;

        PlayerPowerOnStart = power;
        if (known == null)
        {
            ConfigId = chosen!.Id;
            ValidateEventData();
            if (EventData is { IsActive: true, IsInfinite: false })
            {
                EventData.StagesCompleted = 0;
                EventData.StagesCompletedPerClan = [];
            }
        }

        LeagueId = found.Id;
        config = chosen;
        league = found;
    }

    /// <summary>Forgets the progress in an event that is over, and notes the rules of the one that runs.</summary>
    public void ValidateEventData()
    {
        if (!EventModeAvailable)
        {
            EventData.Reset();
            return;
        }

        CrusadeEvent live = GameplayEvents.GetActiveEventsData<CrusadeEvent>(EventActivity.Crusade)[0];
        if (EventData.EventId != live.ServerId)
        {
            EventData.Reset();
            EventData.EventId = live.ServerId;
        }

        EventData.IsInfinite = live.IsInfinite;
        EventData.BanRepickEnabled = live.BanRepickEnabled;
    }

    public void Init()
    {
        StopListening();
        DailyLogicTimer.OnDayStartGMT0 += OnDayStart;
    }

    public void StopListening() => DailyLogicTimer.OnDayStartGMT0 -= OnDayStart;

    /// <summary>A battle that the restart has cut off never brings a result.</summary>
    public void OnRestart() => IsStarted = false;

    public void CheckAndRestart()
    {
        if (ToRestart)
            Restart();
    }

    /// <summary>Begins a new day's run. What has been reached in an event stays.</summary>
    public void Restart()
    {
        // An opponent who is still on his way was chosen for yesterday's stage.
        m_request?.Stop();
        m_request = null;
        ToRestart = false;
        CurrentStage = 0;
        ShipInPosition = true;
        BannedUnitsCount = 0;
        ShipsToBan = [];
        BanRepickCount = 0;
        ConfigId = 0;
        LeagueId = 0;
        PlayerPowerOnStart = 0;
        RaidStagesToday = 0;
        UsedRaidToday = false;
        RaidAvailableDays = Math.Max(0, RaidAvailableDays - 1);
        RaidAvailableToday = RaidAvailableDays > 0;
        ResetPlayerProgress();
        ResetEnemyProgress();
    }

    public void ResetPlayerProgress() => PlayerUnits.Clear();

    public void ResetEnemyProgress()
    {
        Enemy = null;
        EnemyUnits.Clear();
    }

    /// <summary>Tells why today's stages don't count for the player's clan; empty where they do.</summary>
    public string GetRestrictionString() => EventData.IsActive && HasJoinedClanToday(ClanDescriptionObserverTask.Clan)
        ? TextStorage.GetText("CrusadeWindow_Restriction_ClanJoinTime")
        : "";

    protected static bool HasJoinedClanToday(PlayerClanDescription? clan) =>
        clan != null && TimeConverter.ConvertUnixTimeToDateTime(clan.JoinUnixTime).Date == TimeManager.CurrentDateTimeGMT0.Date;

    private void OnDayStart()
    {
        if (IsStarted || GameCore.Instance?.GameState == GameState.CrusadeMap)
            ToRestart = true;
        else
            Restart();
    }
}
