namespace Game.Battle;

/// <summary>
/// The one place where a game mode hands over a battle, and from where its result goes back. It holds one battle at a time and
/// knows the modes only as <see cref="Modes"/>.
/// </summary>
public static partial class BattleCore
{
    public const int NO_SCENE = -1;

    private static readonly IBattleMode s_noMode = new NoMode();

    private static IBattleDriver? s_driver;
    private static List<Player>? s_aggressors;
    private static List<Player>? s_defenders;

    static BattleCore() => App.reset += Reset;

    public enum StateType { Idle = 0, WaitForStart = 1, Starting = 2, Run = 3, WaitForEnd = 4 }

    /// <summary>The mode of an event boss, which lives only as long as its event and so passes itself with each battle.</summary>
    public interface IBattleActionsCallback
    {
        void OnInstanceCreated(BattleInstance instance);

        void ProcessBattleResult(BattleResult result);
    }

    public static Dictionary<BattleType, IBattleMode> Modes { get; } = [];

    public static StateType State { get; private set; }
    public static BattleType Type { get; private set; }
    public static int SceneId { get; private set; } = NO_SCENE;
    public static EnemyProfileInfo? EnemyProfileInfo { get; internal set; }
    public static StarsConditionData? StarsCondition { get; private set; }
    public static BattleCameraAnimatorType CameraAnimatorType { get; private set; }

    /// <summary>Null where the mode itself is told of start and end.</summary>
    public static IBattleActionsCallback? BattleActions { get; private set; }

    public static IReadOnlyList<Player> Aggressors => s_aggressors ?? [];
    public static IReadOnlyList<Player> Defenders => s_defenders ?? [];

    /// <summary>Null outside a battle, and in one without a scene.</summary>
    public static ArenaMain? ArenaMain => (s_driver as SceneBattleDriver)?.ArenaMain.Alive();

    public static BattleInstance? BattleInstance => s_driver?.Instance;

    /// <summary>The mode whose battles these are. Those of no mode are fought for nothing.</summary>
    public static IBattleMode GetMode(BattleType type) => Modes.GetValueOrDefault(type) ?? s_noMode;

    /// <summary>The form for one attacking team. It does not pass <paramref name="battleActions"/> on.</summary>
    public static bool Enter(
        Player aggressor,
        List<Player>? defenders,
        BattleType type,
        int sceneId = NO_SCENE,
        EnemyProfileInfo? enemyProfileInfo = null,
        StarsConditionData? starsCondition = null,
        BattleCameraAnimatorType cameraAnimatorType = BattleCameraAnimatorType.Base,
        IBattleActionsCallback? battleActions = null,
        Challenge.Mode challengeMode = Challenge.Mode.Null) =>
        Enter([aggressor], defenders, type, sceneId, enemyProfileInfo, starsCondition, cameraAnimatorType, null, challengeMode);

    /// <summary>
    /// Stores a battle in place of any other; entering the game state <see cref="GameState.Battle"/> then starts it.
    /// The lists are kept, not copied: waves may be added to an empty defender list afterwards.
    /// </summary>
    public static bool Enter(
        List<Player>? aggressors,
        List<Player>? defenders,
        BattleType type,
        int sceneId = NO_SCENE,
        EnemyProfileInfo? enemyProfileInfo = null,
        StarsConditionData? starsCondition = null,
        BattleCameraAnimatorType cameraAnimatorType = BattleCameraAnimatorType.Base,
        IBattleActionsCallback? battleActions = null,
        Challenge.Mode challengeMode = Challenge.Mode.Null)
    {
        if (type == BattleType.Unknown)
            return Refuse($"Invalid battle type: {type}");
        if (aggressors == null || defenders == null)
            return false;
        if ((type != BattleType.Custom && !Modes.ContainsKey(type)) || (type == BattleType.ImmortalBoss && battleActions == null))
            return Refuse($"No mode is registered for {type} battles");
        if (!aggressors.Exists(HasUnits) || (defenders.Count > 0 && !defenders.Exists(HasUnits)))
            return Refuse($"A {type} battle needs ships on both sides");

        BattleActions = battleActions;
        s_aggressors = aggressors;
        s_defenders = defenders;
        Type = type;
        State = StateType.WaitForStart;
        SceneId = sceneId;
        EnemyProfileInfo = enemyProfileInfo;
        StarsCondition = starsCondition;
        CameraAnimatorType = cameraAnimatorType;

        using (GameEventManager.Guard())
            GameEventManager.SendEvent(new BeginBattleEvent(type, challengeMode));
        if (PlayerData.WorkingCopy?.InitiatedBattlesMap is { } counts)
            counts[type] = Saturating.Add(counts.GetValueOrDefault(type), 1);
        return true;
    }

    /// <summary>Stores the next fight of a grand-arena series, for the driver's restart.</summary>
    public static bool EnterNextBattle(Player agressor, Player defender)
    {
        if (Type != BattleType.GrandArena)
            return Refuse($"Invalid battle type: {Type}");
        if (State != StateType.WaitForEnd)
            return Refuse($"Invalid state: {State}");

        s_aggressors = [agressor];
        s_defenders = [defender];
        return true;
    }

    /// <summary>Starts the stored battle in the open battle scene.</summary>
    public static bool Start() => Start(onStart => new SceneBattleDriver(onStart));

    /// <param name="createDriver">Is given what the driver must call when the battle runs, with true after a restart.</param>
    public static bool Start(Func<Action<bool>, IBattleDriver> createDriver)
    {
        if (!Expect(StateType.WaitForStart, "Start Battle failed. State"))
            return false;

        if (s_driver != null)
        {
            KzLog.Error("ArenaMain already created");
            s_driver.Destroy();
        }

        State = StateType.Starting;
        s_driver = createDriver(OnStarted);
        if (BattleSceneData.Get(SceneId) is { } scene)
            s_driver.SetScene(scene);
        if (GetMode(Type).IsAutomatic)
            s_driver.EnableAgressorAi();
        return true;
    }

    /// <summary>Lets the mode set up a battle that is about to begin, and take what it costs.</summary>
    public static void OnInstanceCreated(BattleInstance battleInstance)
    {
        GetMode(Type).OnInstanceCreated(battleInstance);

        // Nothing is saved during the fight, and whoever closes the game in it must not get back what it has cost.
        DataSync.LocalSaveAll();
    }

    /// <summary>The driver is about to fight the stored battle again.</summary>
    public static void OnRestart()
    {
        Expect(StateType.WaitForEnd, "Restart Battle failed. State");
        State = StateType.Starting;
    }

    /// <summary>Ends the driver and forgets the teams. Scene, opponent and star rules stay until the next battle is entered.</summary>
    public static void Shutdown()
    {
        Expect(StateType.WaitForEnd, "Shutdown battle state");
        KzTween.Stop(RESULT_WAIT_TWEEN_ID);
        PlayerData.WorkingCopy?.Tutorial.OnBattleLeft();
        s_driver?.Destroy();
        Attempt("The leaving", GetMode(Type).OnLeft);
        Clear();
    }

    private static void OnStarted(bool restarted)
    {
        if (Expect(StateType.Starting, "Start Battle failed. State"))
            State = StateType.Run;
    }

    private static bool HasUnits(Player team) => team.Units.Count > 0;

    private static bool Expect(StateType expected, string warning)
    {
        if (State != expected)
            KzLog.Warning($"{warning}: actual = {State}, expected = {expected}");
        return State == expected;
    }

    private static bool Refuse(string reason)
    {
        KzLog.Error(reason);
        return false;
    }

    private static void Clear()
    {
        State = StateType.Idle;
        Type = BattleType.Unknown;
        s_driver = null;
        s_aggressors = null;
        s_defenders = null;
    }

    private static void Reset()
    {
        Clear();
        Modes.Clear();
        SceneId = NO_SCENE;
        EnemyProfileInfo = null;
        StarsCondition = null;
        BattleActions = null;
    }

    private sealed class NoMode : IBattleMode
    {
        public BattleReward? GetReward(BattleResult result) => result.BattleType == BattleType.Custom ? null : ReportMissingCase(result);

        public void ProcessResult(BattleResult result)
        {
            if (result.BattleType != BattleType.Custom)
                ReportMissingCase(result);
        }
    }
}
