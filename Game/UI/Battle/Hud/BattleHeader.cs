namespace Game.UI;

/// <summary>The top of the HUD: the wave or the boss, and the time. Refreshed each frame, it writes only what has changed.</summary>
public sealed class BattleHeader : Form
{
    private const int WAVES_PER_DESTROYER_LEVEL = 10;

    [Serialize] private SceneObject m_timerBackground = null!;
    [Serialize] private UILabel m_waveLabel = null!;
    [Serialize] private List<Sprite> m_waveSteps = [];
    [Serialize] private Color m_reachedColor, m_aheadColor;
    [Serialize] private UILabel m_timerLabel = null!;
    [Serialize] private Color m_timerColor, m_hurryColor;
    [Serialize] private int m_hurrySeconds = 10;
    [Serialize] private UILabel m_arenaTimerLabel = null!;
    [Serialize] private SceneObject m_boss = null!;
    [Serialize] private UILabel m_bossName = null!;
    [Serialize] private UISlicedProgressBar m_bossHpBar = null!;
    [Serialize] private UILabel m_bossTimerLabel = null!;
    [Serialize] private SceneObject m_destroyerHp = null!;
    [Serialize] private UISlicedProgressBar m_destroyerHpBar = null!;
    [Serialize] private UISlicedProgressBar m_destroyerShieldBar = null!;

    private BattleInstance m_battle = null!;
    private Unit? m_bossUnit;
    private CrusadeBase? m_crusade;
    private int m_grandArenaBattleIndex, m_destroyerWavesBefore;
    private Wave? m_shownWave;
    private int m_shownSeconds, m_shownArenaSeconds;

    public void OnShow(BattleInstance? battle)
    {
        obj.SetActive(battle is not null);
        if (battle is null)
            return;

        m_battle = battle;
        m_shownSeconds = int.MinValue;
        m_crusade = battle.Type == BattleType.Crusade ? CrusadeService.Instance?.GetCurrentInstance() : null;
        m_grandArenaBattleIndex = GrandArenaState.Instance?.BattleNumber ?? 0;
        m_destroyerWavesBefore = (PlayerData.WorkingCopy?.Destroyer.GlobalWaveLevel ?? 0) * WAVES_PER_DESTROYER_LEVEL;
        m_bossUnit = battle.Type switch
        {
            BattleType.Titan => battle.Defender.Units.FirstOrDefault(),
            BattleType.ClanBoss or BattleType.ImmortalBoss => battle.GetBossUnit(),
            _ => null,
        };

        m_timerBackground.SetActive(m_bossUnit is null);
        m_boss.SetActive(m_bossUnit is not null);
        m_bossHpBar.obj.SetActive(battle.Type != BattleType.ImmortalBoss);
        m_destroyerHp.SetActive(battle.Type == BattleType.Destroyer);
        m_arenaTimerLabel.obj.SetActive(battle.Type == BattleType.Arena);
    }

    /// <summary>Writes the names, and has the next refresh write the rest anew.</summary>
    public void ShowTexts()
    {
        (m_shownWave, m_shownArenaSeconds) = (null, int.MinValue);
        m_bossName.text = m_bossUnit?.Data.Name ?? "";
    }

    public void UpdateContent()
    {
        UpdateTimer();
        if (m_bossUnit is null)
            ShowWave(CurrentWave());
        else
            m_bossHpBar.SetValue((m_bossUnit.NormalizedHealth + m_bossUnit.NormalizedShield) * 0.5f);

        if (m_battle.Type == BattleType.Destroyer && m_battle.Agressor.GetDestroyerUnit() is { } destroyer)
        {
            m_destroyerHpBar.SetValue(destroyer.NormalizedHealth);
            m_destroyerShieldBar.SetValue(destroyer.NormalizedShield);
        }
    }

    private Wave CurrentWave() => m_battle.Type switch
    {
        // The crusade has moved on to its next stage by the time the last ship falls.
        BattleType.Crusade when m_shownWave is { } shown
            && m_battle.State is BattleInstanceState.RoundEnd or BattleInstanceState.BattleEnd or BattleInstanceState.IdleEnd => shown,
        BattleType.Crusade => new Wave(Text: m_crusade?.LabelWave ?? ""),
        BattleType.Arena when ArenaStateObserverTask.ArenaInfo is { } info && ArenaState.Instance is { } arena =>
            new Wave("AbilityPanel_WaveArena", info.StreakLength + 1, arena.GetMaxStreak()),
        BattleType.GrandArena when GrandArenaState.Instance is { IsBattleActive: true } series =>
            new Wave("AbilityPanel_WaveArena", m_grandArenaBattleIndex + 1, series.NumberOfDecks),
        BattleType.Arena or BattleType.GrandArena => new Wave(),
        BattleType.Destroyer =>
            new Wave("AbilityPanel_Wave", m_destroyerWavesBefore + m_battle.DefenderIndex + 1,
                m_destroyerWavesBefore + m_battle.DefenderCount),
        _ => new Wave("AbilityPanel_Wave", m_battle.DefenderIndex + 1, m_battle.DefenderCount),
    };

    private void ShowWave(Wave wave)
    {
        if (wave == m_shownWave)
            return;

        m_shownWave = wave;
        m_waveLabel.text = wave.Key is null ? wave.Text : TextStorage.GetText(wave.Key, wave.Number, wave.Count);
        for (int i = 0; i < m_waveSteps.Count; i++)
        {
            m_waveSteps[i].obj.SetActive(i < wave.Count && wave.Count <= m_waveSteps.Count);
            m_waveSteps[i].color = i < wave.Number ? m_reachedColor : m_aheadColor;
        }
    }

    private void UpdateTimer()
    {
        bool running = m_battle.State == BattleInstanceState.RoundActive && m_battle.Round.IsEnabled(RoundFeatures.Timer);
        int seconds = Math.Min(UpdateArenaTimer(), (int)(m_battle.MaxRoundDuration - m_battle.Round.Duration));
        UILabel label = m_bossUnit is null ? m_timerLabel : m_bossTimerLabel;

        // The event's boss has a panel, which tells the time too.
        label.obj.SetActive(running && m_battle.Type != BattleType.ImmortalBoss);
        if (seconds == m_shownSeconds)
            return;

        m_shownSeconds = seconds;
        label.text = TimeFormatter.GetShortTimerString(seconds);
        label.color = seconds <= m_hurrySeconds ? m_hurryColor : m_timerColor;
    }

    /// <returns>The seconds that the arena leaves for this battle; elsewhere there is no such limit.</returns>
    private int UpdateArenaTimer()
    {
        if (m_battle.Type != BattleType.Arena || ArenaState.Instance is not { } arena)
            return int.MaxValue;

        var countdown = new ArenaCountdown(arena.LastPickEndTime, arena.LastEndTime);
        if (countdown.SecondsLeft != m_shownArenaSeconds)
            (m_shownArenaSeconds, m_arenaTimerLabel.text) = (countdown.SecondsLeft, countdown.Text);
        return m_shownArenaSeconds;
    }

    private readonly record struct Wave(string? Key = null, int Number = 0, int Count = 0, string Text = "");
}
