namespace Game.Scene;

/// <summary>Holds the battle while the fleet flies to the next wave, and from the last explosion to the result.</summary>
public sealed class BattleInstanceView(BattleInstance logic) : TimedView<BattleInstanceState>, IBattleInstanceView
{
    /// <summary>How long a destroyer's battle waits for the death of a wave's boss.</summary>
    private const float BOSS_DEATH_TIME = 6.6f;

    /// <summary>How long the result of any other battle waits for the last blast of its boss to burn out.</summary>
    private const float BOSS_BLAST_TIME = 2.6f;

    /// <summary>How long before the result a fleet that has won flies on.</summary>
    private const float DEPARTURE_TIME = 1.1f;

    private BattleScene? m_battleScene;
    private Routine? m_preload;
    private bool m_animationStarted;
    private bool m_musicStarted;
    private float? m_musicDelay;

    private bool IsDestroyer => logic.Type == BattleType.Destroyer;

    /// <summary>Seconds from the end of the battle to its music, which always begins before the result is shown.</summary>
    public static float GetBattleEndMusicDelay(BattleEndType endType)
    {
        float delay = SoundStorage.Instance.GetMusicData(GetEndMusic(endType))?.Delay ?? 0;
        float limit = BattleSettings.Instance.BattleDebriefingDelay;
        return delay < limit ? delay : limit * 0.99f;
    }

    public void OnLogicInitialized()
    {
        if (m_battleScene)
            throw new ArgumentException("The view is bound to a scene already");

        m_battleScene = BattleScene.Instance;
        if (!m_battleScene)
            KzLog.Error("BattleScene not found!");
    }

    public void OnPlayerEnterBattle(Player player)
    {
        if (player is not { Side: BattleSide.Agressor, Cursor: { } cursor })
            return;

        cursor.OnCursorShow += () => m_battleScene.Alive()?.SphereFadeOut();
        cursor.OnCursorHide += () => m_battleScene.Alive()?.SphereFadeIn();
    }

    protected override bool Holds(BattleInstanceState state, float deltaTime) => state switch
    {
        BattleInstanceState.RoundEnd => OnRoundEnd(),
        BattleInstanceState.RoundPreload => OnRoundPreload(),
        BattleInstanceState.RoundChange => !IsDestroyer && StateTime < BattleSettings.Instance.BattleWaveDelay,
        BattleInstanceState.BattleEnd => OnBattleEnd(deltaTime),
        _ => false,
    };

    private static MusicType GetEndMusic(BattleEndType endType) => endType switch
    {
        BattleEndType.Victory => MusicType.Battle_Victory,
        BattleEndType.Defeat => MusicType.Battle_Defeat,
        _ => MusicType.Unknown,
    };

    private bool OnRoundEnd()
    {
        m_animationStarted = false;

        return IsDestroyer && StateTime < BOSS_DEATH_TIME && logic.GetBossUnitInCurrentWave() != null;
    }

    private bool OnRoundPreload()
    {
        if (!m_animationStarted)
        {
            m_animationStarted = true;
            BeginTransition();
        }

        return m_preload is { done: false } || StateTime <= BattleSettings.Instance.AnimationTime;
    }

    private void BeginTransition()
    {
        bool isWon = logic.LastRoundResult == RoundEndType.Victory;
        string state = !isWon ? BattlefieldView.INTRO : IsDestroyer ? "transition_destroyer"
            : $"transition_default{2 - logic.DefenderIndex % 2}";
        (logic.Battlefield.View as BattlefieldView)?.PlayAnimation(state);
        CameraManager.Instance.BattleCamera?.PlayAnimation(state);
        if (!isWon)
            return;

        if (!IsDestroyer)
            AudioManager.Instance.CreateSound(SoundPrefabType.BattleBetweenWaves);

        // As a rule all waves were loaded before the first, and then the change takes the same time on every machine.
        if (!logic.Defender.Units.All(BattleObjects.Instance.IsPrepared))
            m_preload = BattleObjects.Instance.PrepareC([], [logic.Defender]);
    }

    private bool OnBattleEnd(float deltaTime)
    {
        BattleEndType endType = logic.Result!.EndType;
        m_musicDelay ??= GetBattleEndMusicDelay(endType);
        if (!m_musicStarted && m_musicDelay > 0 && m_musicDelay <= StateTime + deltaTime)
        {
            m_musicStarted = true;
            bool keepsBossMusic = endType == BattleEndType.Victory && BattleCore.GetMode(logic.Type).Look.KeepsMusicInVictory;
            if (logic.Type != BattleType.Unknown && !keepsBossMusic)
                MusicManager.Play(GetEndMusic(endType));
        }

        bool hasBeatenBoss = endType == BattleEndType.Victory && logic.GetBossUnitInCurrentWave() != null;
        float resultAt = MathF.Max(BattleSettings.Instance.BattleDebriefingDelay, hasBeatenBoss ? BOSS_BLAST_TIME : 0);
        if (!m_animationStarted && endType == BattleEndType.Victory && StateTime >= resultAt - DEPARTURE_TIME)
        {
            m_animationStarted = true;
            (logic.Battlefield.View as BattlefieldView)?.PlayAnimation(BattlefieldView.DEPARTURE);
        }

        if (StateTime < resultAt)
            return true;

        KzLog.Info($"Battle end {logic.Type}");
        return false;
    }
}
