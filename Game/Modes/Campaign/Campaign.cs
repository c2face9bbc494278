using System.Diagnostics.CodeAnalysis;

namespace Game.Modes;

/// <summary>
/// The campaign's missions as the player fights them. It saves nothing of its own, so a battle that is cut off costs and pays nothing.
/// </summary>
public static partial class Campaign
{
    private const int LOCKABLE_EPISODE_NUMBER = 5;
    private const int FIRST_MISSION_FOR_FOUR = 5;
    private const Source TIMER_SOURCE = Source.Campaign;

    static Campaign() => AccountScope.OnEnd(static () =>
    {
        LastCompletedMainMission = null;
        LastUnlockedMainMission = null;
    });

    /// <summary>A new game day has brought new tries, for missions and challenges.</summary>
    public static event Action? OnTriesRestored;

    /// <summary>The mission whose battle is running.</summary>
    public static MissionData? ActiveMission { get; private set; }

    /// <summary>Like the last mission and the state before the battle, it outlives the battle: result windows read it.</summary>
    public static MissionDifficulty ActiveDifficulty { get; private set; }

    public static MissionData? LastActiveMission { get; private set; }
    public static MissionDifficulty LastActiveDifficulty { get; private set; }

    /// <summary>Rolled at the start, paid for a victory.</summary>
    public static BattleReward? CurrentReward { get; private set; }

    public static List<HeroInstance> PlayerUnitsBeforeBattle { get; private set; } = [];
    public static int LevelBeforeBattle { get; private set; }
    public static int ExpBeforeBattle { get; private set; }

    /// <summary>The two missions between which the map has yet to show the way opening.</summary>
    public static MissionData? LastCompletedMainMission { get; set; }

    public static MissionData? LastUnlockedMainMission { get; set; }

    /// <summary>The main mission to fight next on <see cref="MissionDifficulty.Normal"/>.</summary>
    public static MissionData? NextMission
    {
        get
        {
            Me.TryAndGetRecommendedMissions(out MissionData? normal, out _, out _, out _);
            return normal;
        }
    }

    private static PlayerData Me => PlayerData.Current;
    private static CampaignConfig Config => GeneralData.Current.CampaignConfig;

    /// <summary>The first missions are measured against the three starting ships, the main missions after them against four.</summary>
    public static bool ExpectsFullFleet(MissionData mission) => mission.GetGlobalMainNumber() >= FIRST_MISSION_FOR_FOUR;

    /// <summary>Takes over the campaign's battles and starts the daily timer.</summary>
    public static void Init()
    {
        BattleCore.Modes[BattleType.Campaign_Mission] = new BattleMode();
        UpdateTimer();
    }

    public static void OnRestart()
    {
        CancelMission();
        LastActiveMission = null;
        PlayerUnitsBeforeBattle = [];
    }

    public static bool IsDifficultyUnlocked(MissionDifficulty difficulty) => difficulty switch
    {
        MissionDifficulty.Normal => true,
        MissionDifficulty.Hard or MissionDifficulty.Veteran =>
            MissionData.Get(GameParamsStorage.Player.MissionIdForUnlockHardMode) is not { } gate ||
            Me.IsMissionComplete(gate, MissionDifficulty.Normal),
        _ => false,
    };

    /// <summary>False only for the fifth episode, until the titan season that guards it is over.</summary>
    public static bool IsEpisodeLockDisabled(EpisodeData? episode)
    {
        int season = Config.Episode5LockTitanSeason;
        if (episode?.GetNumber() != LOCKABLE_EPISODE_NUMBER || season == -1)
            return true;
        return TitanStateObserverTask.TitanInfo is { } titan &&
            (titan.Season > season || (titan.Season == season && titan.State == ServiceState.Inactive));
    }

    /// <summary>Enters the mission's battle with the campaign fleet; the caller then changes the game state.</summary>
    public static bool StartMission(MissionData? mission, MissionDifficulty difficulty)
    {
        if (!SetMissionParameters(mission, difficulty))
            return false;

        MissionDescription description = mission.GetDescription(difficulty);
        List<Player> enemies = GetEnemies(description);

        // The controller lets an empty list pass, for modes that add their waves later.
        bool hasEnemies = enemies.Count > 0 || Refuse($"Mission {mission.Id} has no armies");
        if (!hasEnemies || !BattleCore.Enter(
                BattleCore.CreateAgressor(HeroDeckType.Campaign), enemies, BattleType.Campaign_Mission, mission.BattleSceneId,
                new PveEnemyProfileInfo(), description.StarsCondition, (BattleCameraAnimatorType)mission.BattleCameraAnimatorType))
        {
            CancelMission();
            return false;
        }

        ForgetErrand();
        SavePlayerUnitsBeforeBattle(HeroDeckType.Campaign);
        LevelBeforeBattle = Me.Level;
        ExpBeforeBattle = Me.Experience;
        return ActiveMission != null;
    }

    /// <summary>Checks that the mission may be fought, makes it the active one and rolls its reward. Nothing is charged yet.</summary>
    public static bool SetMissionParameters([NotNullWhen(true)] MissionData? mission, MissionDifficulty difficulty)
    {
        if (ActiveMission != null)
            return Refuse("Another mission is already started");
        if (mission == null)
            return Refuse("Mission is null");
        if (FindDescription(mission, difficulty) is not { } description)
            return Refuse("Description is null");
        if (!Me.IsMissionUnlocked(mission, difficulty))
            return Refuse("Mission must be unlocked before it can be started");
        if (!mission.IsMain && Me.IsMissionComplete(mission, difficulty))
            return Refuse("Side missions can only be completed once");
        if (!IsDifficultyUnlocked(difficulty))
            return Refuse("Can't play hard missions until they are unlocked");
        if (GetStats(mission, difficulty).Retries < 1)
            return Refuse("No retries left for this mission");
        if (Me.Level < description.MinPlayerLevel)
            return false;
        if (Me.Inventory.GetResource(CurrencyType.Stamina) < description.StaminaCost)
            return Refuse("Player doesn't have enough stamina to start mission");

        CurrentReward = GetReward(mission, difficulty, raid: false);
        ActiveMission = LastActiveMission = mission;
        ActiveDifficulty = LastActiveDifficulty = difficulty;
        return true;
    }

    public static List<Player> GetEnemies(MissionDescription description) => UnitHelper.CreatePlayers(description.Armies);

    public static void SavePlayerUnitsBeforeBattle(HeroDeckType deckType) =>
        PlayerUnitsBeforeBattle = Me.HeroCollection.GetHeroesForDeck(deckType).ConvertAll(ship => ship.Clone());

    public static void SetMissionFailed()
    {
        if (ActiveMission is not { } mission)
            return;

        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        Me.Inventory.ReduceResource(CurrencyType.Stamina, mission.GetDescription(ActiveDifficulty).DefeatStaminaCost);
        GetStats(mission, ActiveDifficulty).OnLost();
        CancelMission();
    }

    public static void CancelMission()
    {
        ActiveMission = null;
        CurrentReward = null;
    }

    /// <summary>Arms the timer that restores the tries of missions and challenges when the next game day begins.</summary>
    public static void UpdateTimer()
    {
        TimerManager.AddOrUpdateDailyTimer(TIMER_SOURCE, TimeManager.NextDayStart);
        TimerManager.Handlers.RemoveCompletedHandler(TIMER_SOURCE, OnTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(TIMER_SOURCE, OnTimerCompleted);
    }

    public static void OnTimerCompleted(CompletedTimerData data)
    {
        KzLog.Info("Cooldown for campaign has run out");
        foreach (MissionStats stats in Me.MissionStatsById.Values)
            stats.RestoreRetries();
        Me.Challenge.Progress.ForEach(progress => progress.OnCompletionCooldown());
        UpdateTimer();
        Listeners.Tell(OnTriesRestored);
    }

    private static MissionDescription? FindDescription(MissionData mission, MissionDifficulty difficulty) =>
        mission.Descriptions.ElementAtOrDefault((int)difficulty);

    private static MissionStats.MissionStatsData GetStats(MissionData mission, MissionDifficulty difficulty) =>
        Me.GetMissionStats(mission).GetStats(difficulty);

    private static bool Refuse(string reason)
    {
        KzLog.Error(reason);
        return false;
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new CampaignLook();

        public BattleReward? GetReward(BattleResult result) => CurrentReward;

        public void ProcessResult(BattleResult result)
        {
            // Whatever goes wrong on the way, the mission must not stay active: no other could be started.
            try
            {
                if (result.EndType == BattleEndType.Victory)
                    SetMissionComplete(result.Stars);
                else if (result.EndType == BattleEndType.Defeat)
                    SetMissionFailed();
            }
            finally
            {
                CancelMission();
            }
        }

        public void OnLeft() => CancelMission();
    }
}
