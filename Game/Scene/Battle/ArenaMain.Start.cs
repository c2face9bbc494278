namespace Game.Scene;

// The order of a start: preload, instance, round features, tutorial switches, camera, HUD, intro, first step.
public sealed partial class ArenaMain
{
    private const float INTRO_TIME = 3.9f;
    private const float FOV_DELAY = 0.3f;

    /// <summary>Seconds for a battle that no mode has entered: it is there to be looked at.</summary>
    private const int FREE_ROUND_DURATION = 3600;

    /// <summary>The design that is greeted like a titan in a test battle.</summary>
    private const int TEST_BOSS_ID = 6600;

    private static readonly SoundType[] s_preloadedSounds =
        [SoundType.Battle_AbilityPress, SoundType.Battle_AbilityRelease, SoundType.Battle_DebriefingStar, SoundType.Battle_RadarClick];

    private static readonly TutorialType[] s_battleTutorials =
        [TutorialType.FirstMission, TutorialType.SecondMission, TutorialType.DragAbility, TutorialType.DragAbility2];

    /// <summary>Who fights in a battle that no mode has entered.</summary>
    private BattleSetup? m_drawnTeams;

    /// <summary>Set before the driver starts, it plays these battles instead of the session's.</summary>
    public AutoTestStorage? AutoTests { get; set; }

    private static BattleCamera? Rig => CameraManager.Instance.BattleCamera;

    /// <summary>A tutorial must go as it is scripted, so nothing in it is left to chance.</summary>
    private static bool IsTutorialBattle => PlayerData.WorkingCopy is { } player && s_battleTutorials.Any(player.Tutorial.IsStarted);

    private BattlefieldView FieldView => (BattlefieldView)Battlefield!.View;

    private IEnumerator StartSession(BattleType type)
    {
        AssetGPUPreloader.Clear();
        foreach (SoundType sound in s_preloadedSounds)
            SoundStorage.Instance.GetSoundData(sound)?.Load();

        TimeScaleManager.Reset();
        if (type == BattleType.Unknown)
        {
            new SceneObject(nameof(ScreenshotMaker)).Add<ScreenshotMaker>();
            new SceneObject(nameof(ScreenshotManager)).Add<ScreenshotManager>();
        }

        AutoTests?.Start();
        StartRecording();
        return StartBattle(type, isRestart: false);
    }

    private IEnumerator StartBattle(BattleType type, bool isRestart)
    {
        StartTransitionState = StartState.Initializing;
        BattleSetup teams = AutoTests?.CurrentTest.CreateTeams()
            ?? (type == BattleType.Unknown ? m_drawnTeams ??= BattleSetup.Parse()
                : new BattleSetup([.. BattleCore.Aggressors], [.. BattleCore.Defenders]).Manned);
        yield return BattleObjects.Instance.PrepareC(teams.Aggressors, teams.Defenders);

        // However many frames the loading took, the fixed steps fall on the same moments of the battle.
        Time.AlignSteps();
        if (!InitBattleInstance(teams, type))
        {
            Abandon();
            yield break;
        }

        SetHpBarsActive(false);
        SetUpCamera();
        Fade?.FadeOut(null);
        LoadScreen.Instance.Hide();
        BattleLook look = BattleCore.GetMode(type).Look;
        if (look.WaitsForWindow)
        {
            StartTransitionState = StartState.ReadyToStart;
            yield return Wait.While(() => StartTransitionState == StartState.ReadyToStart);
        }

        StartTransitionState = StartState.Started;
        bool meetsTestBoss = type == BattleType.Unknown
            && Instance!.Battlefield.GetAliveUnits(BattleSide.Defender).Any(unit => unit.Data.Id == TEST_BOSS_ID);
        if (look.BeginsWithBossCall || meetsTestBoss)
            FieldView.PlaySound(BattleSide.Defender, BattlePos.Front, SoundPrefabType.BossCall);

        Hud?.BattleInstance = Instance;
        if (PlayIntroAnimation(type))
            yield return Wait.Seconds(INTRO_TIME);

        SetHpBarsActive(true);
        Hud?.Show();
        IsInit = true;
        m_onStart?.Invoke(isRestart);

        yield return Wait.Seconds(FOV_DELAY);
        Rig?.UpdateFov();
    }

    private bool InitBattleInstance(BattleSetup teams, BattleType type)
    {
        BattleSettings settings = BattleSettings.Instance;
        int roundLimit = type == BattleType.Unknown && AutoTests == null ? FREE_ROUND_DURATION : settings.GetMaxRoundDuration(type);
        if (BattleInstance.Create(teams.Aggressors, teams.Defenders, type, roundLimit, BattleCore.GetMode(type).EndTime) is not { } battle)
            return false;

        Instance = battle;
        (AgressorAiEnabled, FastBattleEnabled) = AutoTests == null ? (Options!.AutoBattle, Options.FastBattle) : (true, true);
        if (AutoTests == null)
            BattleCore.OnInstanceCreated(battle);

        InstanceCreated?.Invoke(battle);
        battle.Start();
        battle.Round.SetEnabled(RoundFeatures.AutoAttacks, AutoAttackEnabled);
        battle.Round.SetEnabled(RoundFeatures.DefenderAi, DefenderAiEnabled);
        battle.Round.SetEnabled(RoundFeatures.PassiveAbilities, PassiveAttackEnabled);
        if (!IsTutorialBattle)
            return true;

        battle.Round.SetEnabled(RoundFeatures.Crit | RoundFeatures.Dodge, false);
        foreach (Unit unit in battle.Agressor.Units)
            unit.GetCharge(AbilityType.Auto, 0)?.SpeedRandomizedCoefEnabled = false;

        return true;
    }

    /// <summary>Leaves a battle that cannot be built, or the screen would stay covered for ever.</summary>
    private void Abandon()
    {
        KzLog.Error("The battle cannot start: a side has no ships");
        StartTransitionState = StartState.Started;
        if (GameCore.IsInGame)
            GameStateTransitionTask.Start(GameState.Context_PreviousState);
    }

    private void SetHpBarsActive(bool isActive)
    {
        foreach (Ship ship in Ships)
            ship.HpBar?.SetActive(isActive && !ship.IsDead);
    }

    internal static void SetUpCamera()
    {
        CameraManager.Instance.SetActive(CameraType.Battle, true);
        Rig?.SetCameraAnimator(BattleCore.CameraAnimatorType);
        Rig?.SetStartPosition();
        Rig?.SetDefaultFov();
        Rig?.UpdateFov();
        BattleScene.Instance?.Lighting?.SetupBackgroundColor();
    }

    /// <summary>False when there is no intro to wait for.</summary>
    private bool PlayIntroAnimation(BattleType type)
    {
        BattleSettings.CAnimations animations = BattleSettings.Instance.Animations;
        bool hasIntro = animations.Enabled && animations.GetAny(BattleSettings.AnimationType.Default) != null;
        if (!hasIntro || m_fastBattleEnabled || type == BattleType.Unknown)
            return false;

        (string animation, SoundPrefabType sound) = BattleCore.GetMode(type).Look.Intro;
        FieldView.PlayAnimation(animation);
        Rig?.PlayAnimation(BattlefieldView.INTRO);
        AudioManager.Instance.CreateSound(sound);
        return true;
    }
}
