namespace Game.Scene;

/// <summary>
/// Runs one battle session in the scene: it builds the battle, advances it after everything else of a frame, restarts it in
/// place and hands its result to <see cref="BattleCore"/>. The start has a file of its own.
/// </summary>
public sealed partial class ArenaMain : Component
{
    private const float RESTART_FADE_TIME = 0.1f;

    private Action<bool>? m_onStart;
    private Routine? m_startRoutine;
    private bool m_agressorAiEnabled;
    private bool m_fastBattleEnabled;

    static ArenaMain() => App.reset += () =>
    {
        AutoAttackEnabled = DefenderAiEnabled = PassiveAttackEnabled = CritsEnabled = true;
        RestartingByCheat = false;
        InstanceCreated = null;
    };

    /// <summary>A battle has been built, and nobody has entered it yet.</summary>
    public static event Action<BattleInstance>? InstanceCreated;

    public enum StartState
    {
        None = 0,
        Initializing = 1,

        /// <summary>Built, and waiting for <see cref="StartIfReady"/>.</summary>
        ReadyToStart = 2,

        /// <summary>The screen may be uncovered; the intro may still be playing.</summary>
        Started = 3,
    }

    public static ArenaMain? Current { get => field.Alive(); private set; }

    // For developers; each new battle takes them over.
    public static bool AutoAttackEnabled { get; set; } = true;
    public static bool DefenderAiEnabled { get; set; } = true;
    public static bool PassiveAttackEnabled { get; set; } = true;
    public static bool CritsEnabled { get; set; } = true;

    /// <summary>The restart that is running was not the player's, so saved ships stay as they are.</summary>
    public static bool RestartingByCheat { get; private set; }

    public BattleInstance? Instance { get; private set; }
    public Battlefield? Battlefield => Instance?.Battlefield;
    public IEnumerable<Ship> Ships => Battlefield?.GetAllUnits().OfType<Ship>() ?? [];
    public StartState StartTransitionState { get; set; }

    /// <summary>Null where the interface is not loaded, and in auto-tests.</summary>
    public BattleHud? Hud => field ? field : field = UICore.IsLoaded && AutoTests == null ? UICore.Instance.GetWindow<BattleHud>() : null;

    /// <summary>The battle is being advanced.</summary>
    public bool IsInit { get; private set; }

    /// <summary>Auto battle; kept for the next battle of this type.</summary>
    public bool AgressorAiEnabled
    {
        get => m_agressorAiEnabled;
        set
        {
            m_agressorAiEnabled = value || (Instance is { } battle && BattleCore.GetMode(battle.Type).IsAutomatic);
            Options?.AutoBattle = m_agressorAiEnabled;
            Instance?.Round.SetEnabled(RoundFeatures.AgressorAi, m_agressorAiEnabled);
        }
    }

    /// <summary>Kept for the next battle of this type.</summary>
    public bool FastBattleEnabled
    {
        get => m_fastBattleEnabled;
        set
        {
            m_fastBattleEnabled = value;
            Options?.FastBattle = value;
            UpdateTimeScale();
        }
    }

    private static FadeWindow? Fade => UICore.IsLoaded ? UICore.Instance.GetWindow<FadeWindow>() : null;

    private SettingsForBattleType? Options => Instance == null ? null : LocalSettings.Instance.GetSettings(Instance.Type);

    /// <param name="onStart">Called when the fight begins; true after a restart.</param>
    public static ArenaMain Create(Action<bool>? onStart)
    {
        ArenaMain driver = new SceneObject(nameof(ArenaMain)).Add<ArenaMain>();
        driver.m_onStart = onStart;
        return driver;
    }

    public void StartIfReady()
    {
        if (StartTransitionState == StartState.ReadyToStart)
            StartTransitionState = StartState.Started;
    }

    public void UpdateTimeScale()
    {
        if (Instance != null)
            TimeScaleManager.ScaleRatio = m_fastBattleEnabled ? TimeScaleSettings.Instance.FastBattleTimeScale : 1;
    }

    /// <summary>Fights the same teams again, in the same scene.</summary>
    public void Restart(bool cheat)
    {
        AudioManager.Instance.DestroyAllSounds(includingEffects: true);
        if (Instance == null)
            return;

        PlayerData.WorkingCopy?.Tutorial.OnBattleLeft();
        Fade?.FadeIn(RESTART_FADE_TIME, null, true);
        StartRecording();
        if (GameCore.Instance is { } core)
            MusicManager.Play(MusicManager.GetMusicType(core.GameState));

        StopRoutine(m_startRoutine);
        m_startRoutine = StartRoutine(RestartBattle(Instance.Type, cheat));
    }

    protected override void OnWake()
    {
        Current = this;
        FrameRateSettings.Apply();
        App.closing += MayClose;
    }

    protected override void OnStart() =>
        m_startRoutine = StartRoutine(StartSession(AutoTests == null ? BattleCore.Type : BattleType.Unknown));

    protected override void OnLateFrame()
    {
        // While the destroyer's upgrades are chosen, its wave must not begin.
        if (!IsInit || Instance == null || (Instance.Type == BattleType.Destroyer && TimeManager.TimeScale == 0))
            return;

        Instance.Update(Time.delta, TimeManager.CurrentTimeGMT0);
        if (Instance is { State: BattleInstanceState.IdleEnd })
            OnEnd(Instance);
    }

    protected override void OnDestroy()
    {
        App.closing -= MayClose;
        DropInstance();
        m_onStart = null;
        FrameRateSettings.Apply();
        AutoTests?.Finish();
    }

    /// <summary>While a battle runs, its own page asks. A fight of several goes on between them, whatever page is open.</summary>
    private bool MayClose() => Instance?.Round.State == RoundState.Run || GrandArenaDebriefingWindow.MayClose();

    private static void StartRecording()
    {
        LocalSettings.Instance.AutoRecord &= ReplayBase.Instance.LastRecordingSucceeded;
        if (LocalSettings.Instance.AutoRecord && ReplayBase.Instance.IsSupported)
            ReplayBase.Instance.StartRecording();
    }

    private static void StopRecording()
    {
        if (ReplayBase.Instance is { IsSupported: true, IsRecording: true })
            ReplayBase.Instance.StopRecording();

        LocalSettings.Instance.AutoRecord &= ReplayBase.Instance.LastRecordingSucceeded;
    }

    private void OnEnd(BattleInstance battle)
    {
        IsInit = false;
        FrameRateSettings.Apply();
        StopRecording();
        if (battle.Type == BattleType.Unknown)
        {
            if (AutoTests?.RecordAndAdvance(battle) == true)
                Restart(cheat: true);

            return;
        }

        Hud?.Hide();

        // The result is shown at normal speed; the stored option stays.
        m_fastBattleEnabled = false;
        UpdateTimeScale();
        AudioManager.Instance.DestroyAllSounds();

        BattleResult result = battle.Result!;
        BattleCore.SetupReward(result);
        EventManager.SendFinishBattle(battle, battle.StartTime * 1000L, result);
        EventManager.SendFinishDestroyerBattle(battle, result);
        BattleCore.OnFinish();
    }

    private IEnumerator RestartBattle(BattleType type, bool cheat)
    {
        IsInit = false;
        RestartingByCheat = cheat;
        StartTransitionState = StartState.Initializing;
        try
        {
            if (type == BattleType.Destroyer)
            {
                PlayerData.WorkingCopy?.Destroyer.ResetAbilities();
                UICore.Instance?.HideWindow<DestroyerAbilitySelectWindow>();
                UICore.Instance?.HideWindow<DestroyerAbilityModifierSelectWindow>();
            }

            Hud?.Hide(Window.WindowMode.NotAnimated);
            if (type != BattleType.Unknown)
                BattleCore.OnRestart();

            // The fleets vanish only when the screen is covered, and the fade stands still in a pause.
            TimeScaleManager.Reset();
            if (Fade)
                yield return Wait.RealSeconds(RESTART_FADE_TIME);

            DropInstance();
            yield return StartBattle(type, isRestart: true);
        }
        finally
        {
            RestartingByCheat = false;
        }
    }

    /// <summary>Takes away the battle and all that it has put into the scene, and leaves time at its normal speed.</summary>
    private void DropInstance()
    {
        Instance?.Dispose();
        Instance = null;
        SceneFolder.Destroy(SceneFolder.BATTLE_EFFECTS);
        SceneFolder.Destroy(CombatTextSpawner.FOLDER);
        SceneFolder.Destroy(CreateAudioSourceOnStart.FOLDER);
        TimeScaleManager.Reset();
    }
}
