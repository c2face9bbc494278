namespace Game.Modes;

/// <summary>
/// Runs the scripts of the tutorials: one at a time for each type, and of each script one stage at a time. It outlives the scenes.
/// Only <see cref="TutorialLogic"/> calls it.
/// </summary>
public sealed class TutorialView : Component
{
    private static TutorialView? s_instance;

    private readonly Dictionary<TutorialType, Instance> m_instances = [];
    private readonly List<Instance> m_advancing = [];
    private TutorialLogic? m_logic;
    private int m_startPassFrame = -1;

    internal static IReadOnlyCollection<Instance> Running => s_instance.Alive()?.m_instances.Values ?? (IReadOnlyCollection<Instance>)[];

    /// <summary>The view of this player's lessons. One that served another player ends with its scripts.</summary>
    public static TutorialView? GetInstance(TutorialLogic? logic)
    {
        if (s_instance.Alive() is { } view && view.m_logic is { } served && served != logic)
            Reset();
        if (s_instance.Alive() is null && logic is not null)
            s_instance = new SceneObject(nameof(TutorialView)) { keep = true }.Add<TutorialView>();
        s_instance.Alive()?.m_logic = logic;
        return s_instance.Alive();
    }

    /// <summary>The game restarts.</summary>
    public static void Reset()
    {
        if (s_instance.Alive() is { } view)
            EngineObject.DestroyNow(view.obj);
        s_instance = null;
    }

    public bool IsStarted(TutorialType type) => m_instances.ContainsKey(type);

    /// <summary>
    /// Runs the script from the stage that the player had reached. Without a script, or without that stage, the lesson is complete.
    /// </summary>
    public void OnStart(TutorialType type)
    {
        KzLog.Info($"Start tutorial '{type}'");
        if (m_logic is not { } logic)
            return;

        Drop(type);
        var script = Instance.Create(type);
        if (script is not null)
        {
            m_instances[type] = script;
            EventManager.SendTutorialStageComplete(type, 0, script.MaxStage, allMainCompleted: false);
        }

        FrameRateMonitor.Instance.Begin();
        if (script?.SetStage(logic.GetStage(type)) != true)
            logic.Complete(type);
    }

    public void OnNextStage(TutorialType type, int stage)
    {
        KzLog.Info($"Next tutorial '{type}' stage {stage}");
        if (m_logic is not { } logic || !m_instances.TryGetValue(type, out Instance? script))
        {
            KzLog.Error($"Set next tutorial '{type}' stage failed");
            return;
        }

        int maxStage = script.MaxStage;
        if (!script.SetStage(stage))
            logic.Complete(type);
        EventManager.SendTutorialStageComplete(type, stage, maxStage, logic.IsAllMainCompleted());
        if (FrameRateMonitor.Instance.IsMeasuring)
            EventManager.SendNewPlayerTutorialFps(type, FrameRateMonitor.Instance.End());
    }

    public void OnComplete(TutorialType type)
    {
        KzLog.Info($"Complete tutorial '{type}'");
        Drop(type);
        EventManager.SendNewPlayerTutorialFps(type, FrameRateMonitor.Instance.End());
        FrameRateMonitor.Instance.Reset();
    }

    public void OnReset(TutorialType type) => Drop(type);

    public void OnSkip() => DisposeAll();

    /// <summary>
    /// Starts the next lesson in the next frame, if the player is still on the map: the one that has just ended is still being left.
    /// </summary>
    internal void RequestStartPass() => m_startPassFrame = Time.frame + 1;

    protected override void OnLateFrame()
    {
        if (m_startPassFrame >= 0 && Time.frame >= m_startPassFrame)
        {
            m_startPassFrame = -1;
            if (GameCore.Instance?.GameState == GameState.Campaign_EpisodeMap)
                m_logic?.ActivateTutorials();
        }

        // A stage may start or complete tutorials.
        m_advancing.Clear();
        m_advancing.AddRange(m_instances.Values);
        foreach (Instance script in m_advancing)
            script.Advance();
    }

    protected override void OnDestroy() => DisposeAll();

    private void DisposeAll()
    {
        if (m_instances.Count == 0)
            return;

        KzLog.Info("Destroy tutorial");
        List<Instance> scripts = [.. m_instances.Values];
        m_instances.Clear();
        scripts.ForEach(script => script.Dispose());
        ForgetPredefinedAbility();
    }

    private void Drop(TutorialType type)
    {
        if (!m_instances.Remove(type, out Instance? script))
            return;

        script.Dispose();
        ForgetPredefinedAbility();
    }

    /// <summary>What a script has forbidden ends with it, or the player could use no ability in any later battle.</summary>
    private void ForgetPredefinedAbility() => m_logic?.Special.predefinedAbility = null;

    /// <summary>One running script. Each direct child that carries a state machine is a stage.</summary>
    public sealed class Instance
    {
        internal const string TYPE_VARIABLE = "TutorialType";
        private const string PATH = "prefabs/tutorial/";

        private readonly List<StateMachine> m_stages = [];
        private readonly SceneObject m_script;
        private StartTutorialStage? m_start;

        private Instance(TutorialType type, SceneObject script)
        {
            Type = type;
            m_script = script;
            script.keep = true;
            foreach (Transform child in script.transform)
            {
                child.obj.SetActive(false);
                if (child.Get<StateMachine>() is not { } stage)
                    continue;

                stage.Set(TYPE_VARIABLE, type);
                m_stages.Add(stage);
            }
        }

        public TutorialType Type { get; }
        public int MaxStage => m_stages.Count;

        /// <summary>The stage that runs; null between two.</summary>
        internal StateMachine? Stage => m_stages.Find(stage => stage.exists && stage.live);

        /// <summary>The stage waits for the screen to be free.</summary>
        internal bool IsWaiting => m_start is not null;

        /// <returns>Null when the script is missing, which is logged.</returns>
        public static Instance? Create(TutorialType type)
        {
            if (TutorialData.Get(type) is not { ScriptName: { Length: > 0 } name })
                KzLog.Error($"Create tutorial '{type}' instance failed. Invalid data");
            else if (Assets.BuiltIn<SceneObject>(PATH + name) is not { } template)
                KzLog.Error($"Load tutorial prefab '{name}' failed");
            else
                return new Instance(type, EngineObject.Clone(template));
            return null;
        }

        /// <returns>False when there is no such stage.</returns>
        public bool SetStage(int number)
        {
            for (int i = 0; i < m_stages.Count; i++)
                m_stages[i].obj.SetActive(i == number);
            if (m_stages.ElementAtOrDefault(number) is not { } stage)
                return false;

            m_start = new StartTutorialStage(Type, stage);
            return true;
        }

        public void Advance()
        {
            if (m_start is { } start && start.Advance() && m_start == start)
                m_start = null;
        }

        public void Dispose()
        {
            m_stages.Clear();
            m_start = null;
            EngineObject.Destroy(m_script);
        }
    }

    /// <summary>Lets a stage begin once no message lies over the place that it wants to show.</summary>
    public sealed class StartTutorialStage(TutorialType type, StateMachine stage)
    {
        private const string START = "Start";
        private const int FREE_FRAMES = 2;

        private int m_countdown = FREE_FRAMES;

        /// <summary>Whether a window that the player has to close first is open, or waits to open in this state of the game.</summary>
        public static bool IsBlocked => UICore.Instance.ActiveWindows.Any(window => Blocks(window.GetType())) ||
            TaskManager.GetFirst<WindowTask>() is { } queued && Blocks(queued.WindowType) ||
            ModalWindowManager.Instance.HasAdmitted(task => task is WindowTask next && Blocks(next.WindowType));

        /// <returns>Whether the stage has begun.</returns>
        public bool Advance()
        {
            if (!UICore.IsLoaded)
                return false;

            if (m_countdown > 0)
            {
                m_countdown = IsBlocked ? FREE_FRAMES : m_countdown - 1;
                return false;
            }

            if (type == TutorialType.Quest
                && (GameStateTransitionTask.Started != 0 || GameCore.Instance?.GameState != GameState.Campaign_EpisodeMap))
                return false;

            stage.Alive()?.Raise(START);
            return true;
        }

        private static bool Blocks(Type window) => window.IsAssignableTo(typeof(MessageWindow))
            || window == typeof(GameModeUnlockedWindow) || window == typeof(LevelUpNotificationWindow);
    }
}
