namespace Game.Modes;

/// <summary>
/// The player's progress in the tutorials, and the rules for which of them runs next. A lesson is activated when the player is ready for
/// it, started at the next place that starts lessons, led through its stages by its script in the <see cref="TutorialView"/>, and completed
/// once.
/// </summary>
public sealed partial class TutorialLogic
{
    public const string PROGRESS = "Progress", ENABLED = "Enabled", SELECTED_BLUEPRINT_ID = "SelectedBlueprintId";
    public const int InvalidTutorialVersion = 0;

    private const string FIRST_SCRIPT = "prefabs/tutorial/tutorial_00", VERSION = "Version";

    /// <summary>What is asked when there is no player: all has been taught, and nothing runs.</summary>
    private static TutorialLogic Nobody => field ??= CreateCompleted();

    /// <summary>Told after a lesson has been completed.</summary>
    public static event Action<TutorialType>? OnTutorialCompleted;

    public static TutorialLogic Current => PlayerData.WorkingCopy?.Tutorial ?? Nobody;

    [Member(1), Key(PROGRESS)] public List<Progress> ProgressList { get; set; } = [];

    /// <summary>Off, each lesson is completed as soon as it would start.</summary>
    [Member(2), Key(ENABLED)] public bool Enabled { get; set; } = true;

    /// <summary>The blueprints that the player's first chest held.</summary>
    [Member(6), Key(SELECTED_BLUEPRINT_ID)] public int SelectedBlueprintId { get; set; } = ItemStorage.INVALID_ID;

    public SpecialCases Special { get; } = new();

    /// <summary>
    /// The record also has a confirmed copy. Only the working copy may touch the scripts, or a question to the other would end them.
    /// </summary>
    private TutorialView? View => PlayerData.WorkingCopy?.Tutorial == this ? TutorialView.GetInstance(this) : null;

    public static bool IsEnabled(TutorialType type) => TutorialStorage.Instance.Enabled && TutorialData.Get(type)?.Enabled == true;

    public static bool IsSecondaryTutorial(TutorialType type) => s_secondary.Contains(type);

    /// <summary>The version of the scripts; <see cref="InvalidTutorialVersion"/> when they are missing.</summary>
    public static int GetVersion() =>
        Math.Max(Assets.BuiltIn<SceneObject>(FIRST_SCRIPT)?.Get<StateMachine>()?.Get<int>(VERSION) ?? InvalidTutorialVersion, 0);

    public Progress? GetProgress(TutorialType type)
    {
        // PERF: the battle's controls ask in each frame, so this loop allocates nothing.
        for (int i = 0; i < ProgressList.Count; i++)
        {
            if (ProgressList[i].Type == type && type != TutorialType.None)
                return ProgressList[i];
        }

        return null;
    }

    public bool IsActivated(TutorialType type) => GetProgress(type)?.IsActivated == true;

    /// <summary>
    /// Its script is running. A record that was saved during a lesson doesn't count before that lesson has been started again.
    /// </summary>
    public bool IsStarted(TutorialType type) => GetProgress(type)?.IsStarted == true && View?.IsStarted(type) == true;

    public bool IsCompleted(TutorialType type) => GetProgress(type)?.IsCompleted == true;

    /// <summary>-1 before the tutorial.</summary>
    public int GetStage(TutorialType type) => GetProgress(type)?.StageNumber ?? -1;

    public bool IsAnyStarted()
    {
        foreach (Progress progress in ProgressList)
        {
            if (IsStarted(progress.Type))
                return true;
        }

        return false;
    }

    public bool IsAnyInProgress()
    {
        foreach (Progress progress in ProgressList)
        {
            if (!progress.IsCompleted && IsStarted(progress.Type))
                return true;
        }

        return false;
    }

    public bool IsAllMainCompleted() => Types.All(type => !IsEnabled(type) || s_gameModeInLobby.Contains(type) || IsCompleted(type));

    /// <summary>The player is ready for the lesson; it begins with a later start pass.</summary>
    public void Activate(TutorialType type)
    {
        if (type == TutorialType.None || IsActivated(type))
            return;

        if (IsCompleted(type))
            KzLog.Error($"Tutorial {type} already completed");
        else if (IsStarted(type))
            KzLog.Warning($"Tutorial {type} already started");
        else
            GetOrAddProgress(type).IsActivated = true;
    }

    /// <summary>Runs the lesson's script at the stage that the player had reached.</summary>
    public bool Start(TutorialType type)
    {
        if (TutorialData.Get(type) == null)
            return false;

        if (!Enabled || !IsEnabled(type))
        {
            Complete(type);
            return false;
        }

        if (IsCompleted(type))
        {
            KzLog.Error($"Tutorial {type} already completed");
            return false;
        }

        TutorialView? view = View;
        if (GetProgress(type) != null && view?.IsStarted(type) == true)
        {
            KzLog.Warning($"Tutorial {type} already started");
            return false;
        }

        Progress progress = GetOrAddProgress(type);
        progress.IsActivated = true;
        progress.IsStarted = true;
        if (view == null)
        {
            Complete(type);
            return true;
        }

        PrepareStart(type);
        view.OnStart(type);
        return true;
    }

    public void Complete(TutorialType type)
    {
        if (type == TutorialType.None)
            return;

        if (IsCompleted(type))
        {
            KzLog.Warning($"Tutorial {type} already completed");
            return;
        }

        if (GetProgress(type)?.IsStarted != true)
            KzLog.Warning($"Tutorial {type} not even started! SKIP");
        GetOrAddProgress(type).MarkCompleted();
        SaveProgress();
        GatelineReportingAnalyticsController.ProcessTutorialCompletion(type);
        View?.OnComplete(type);

        Listeners.Tell(OnTutorialCompleted, type);
        CheckActivation();
        if (type == TutorialType.FirstChest)
            ActivateTutorials();
        else if (IsOn(GameState.Campaign_EpisodeMap))
            View?.RequestStartPass();
    }

    /// <param name="incrementCounter">Counts a stage as done.</param>
    /// <param name="startNextStage">Goes on at once; otherwise the next stage waits for the next start of the lesson.</param>
    public void SetupNextStage(TutorialType type, bool incrementCounter, bool startNextStage)
    {
        if (GetProgress(type) is not { } progress)
        {
            KzLog.Info($"Set next stage for tutorial '{type}' failed. Progress not found");
            return;
        }

        if (incrementCounter)
        {
            progress.StageNumber++;
            SaveProgress();
        }

        if (startNextStage)
            View?.OnNextStage(type, progress.StageNumber);
    }

    /// <summary>The lesson may be taken anew.</summary>
    public void Reset(TutorialType type)
    {
        if (type == TutorialType.None)
            return;

        View?.OnReset(type);
        if (type == TutorialType.FirstChest)
            SelectedBlueprintId = ItemStorage.INVALID_ID;
        if (ProgressList.FindIndex(progress => progress.Type == type) is >= 0 and var index)
            ProgressList[index] = new Progress { Type = type };
    }

    /// <summary>
    /// Ends all main lessons for a player who wants none. The first mission counts as won, since it could not be left out otherwise.
    /// </summary>
    public void Skip()
    {
        PlayerData player = PlayerData.Current;
        if (player.HeroCollection.GetDeck(HeroDeckType.Campaign) is { } deck && deck.IsEmpty())
            player.HeroCollection.Heroes.Take(deck.Size).ToList().ForEach(ship => deck.Add(ship.Id));

        if (FirstMainMission is { } first && !player.IsMissionComplete(first, MissionDifficulty.Normal))
        {
            MissionStats.MissionStatsData stats = player.GetMissionStats(first).GetStats(MissionDifficulty.Normal);
            stats.OnComplete(MissionStats.s_maxStars);
            stats.OnCompletionCooldown(MissionDifficulty.Normal);
        }

        SetAllProgressCompleted();
        EnableAllButtons();
        View?.OnSkip();
    }

    /// <summary>A battle has ended, or begins anew: the use of an ability that a lesson was waiting for won't come.</summary>
    public void OnBattleLeft() => Special.predefinedAbility = null;

    /// <summary>Not the lessons of the game modes, which are still to be opened.</summary>
    public void SetAllProgressCompleted() => MarkCompleted(Types.Except(s_gameModeInLobby));

    /// <summary>For a player who is not to be taught: one thing opened alone, a test, or a script that needs a known state.</summary>
    internal void CompleteEverything()
    {
        MarkCompleted(Types);
        EnableAllButtons();
        View?.OnSkip();
    }

    /// <summary>What a stage had the player buy is saved by now. A game that is killed must not ask him for it again.</summary>
    private static void SaveProgress() => DataSync.SaveSoon();

    private static TutorialLogic CreateCompleted()
    {
        var logic = new TutorialLogic();
        logic.MarkCompleted(Types);
        return logic;
    }

    private void MarkCompleted(IEnumerable<TutorialType> types)
    {
        foreach (TutorialType type in types)
        {
            if (type != TutorialType.None)
                GetOrAddProgress(type).MarkCompleted();
        }
    }

    private Progress GetOrAddProgress(TutorialType type)
    {
        if (GetProgress(type) is not { } progress)
            ProgressList.Add(progress = new Progress { Type = type });
        return progress;
    }

    /// <summary>How far the player has come in one lesson.</summary>
    public sealed class Progress
    {
        public const string TYPE = "Type", ACTIVATED = "Activated", STARTED = "Started", COMPLETED = "Completed", STAGE_NUMBER = "Stage";

        [Member(1), Key(TYPE)] public TutorialType Type { get; set; }
        [Member(2), Key(ACTIVATED)] public bool IsActivated { get; set; }
        [Member(3), Key(STARTED)] public bool IsStarted { get; set; }
        [Member(4), Key(COMPLETED)] public bool IsCompleted { get; set; }

        /// <summary>Where the script goes on when the lesson starts again.</summary>
        [Member(5), Key(STAGE_NUMBER)] public int StageNumber { get; set; }

        internal void MarkCompleted()
        {
            IsActivated = false;
            IsStarted = false;
            IsCompleted = true;
        }
    }

    /// <summary>What a running lesson restricts. It is not saved.</summary>
    public sealed class SpecialCases
    {
        public PredefinedAbility? predefinedAbility;

        /// <summary>The one use of an ability that a lesson allows.</summary>
        [Serialize]
        public sealed class PredefinedAbility
        {
            public bool click = true, drag = true;
            public BattleSide casterSide = BattleSide.Agressor, targetSide = BattleSide.Defender;
            public BattlePos casterPos, targetPos;
        }
    }
}
