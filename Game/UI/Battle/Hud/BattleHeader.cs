/*
 * Turns a battle's state into the labels, wave steps and bars at the top of the screen. OnShow has
 * to run first: it stores the battle and asks the battle's mode for the content object that the
 * other methods read. ShowTexts then clears the remembered wave and arena seconds, so that the
 * next UpdateContent writes them even if they look unchanged. From then on UpdateContent compares
 * fresh values with the m_shown fields and skips label writes that would repeat them.
 */
namespace Game.UI;

/// <summary>The top of the HUD: the wave or the boss, and the time. Refreshed each frame, it writes only what has changed.</summary>
public sealed class BattleHeader : Form
{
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
    private BattleHeaderContent m_content = null!;
    private BattleHeaderContent.WaveText? m_shownWave;
    private int m_shownSeconds, m_shownArenaSeconds;

    public void OnShow(BattleInstance? battle)
    {
        obj.SetActive(battle is not null);
        if (battle is null)
            return;

        m_battle = battle;
        // No real countdown reaches this value, so the first UpdateTimer after a new battle can't
        // mistake an old number for its own.
        m_shownSeconds = int.MinValue;
        m_content = BattleCore.GetMode(battle.Type).Look.CreateHeader(battle);

        m_timerBackground.SetActive(m_content.Boss is null);
        m_boss.SetActive(m_content.Boss is not null);
        m_bossHpBar.obj.SetActive(!m_content.HasOwnPanel);
        m_destroyerHp.SetActive(m_content.Destroyer is not null);
        m_arenaTimerLabel.obj.SetActive(m_content.Countdown is not null);
    }

    /// <summary>Writes the names, and has the next refresh write the rest anew.</summary>
    public void ShowTexts()
    {
        m_shownWave = null;
        m_shownArenaSeconds = int.MinValue;
        m_bossName.text = m_content.Boss?.Data.Name ?? "";
    }

    public void UpdateContent()
    {
        UpdateTimer();
        // The bar shows the mean of the two shares: health at 0.8 and shield at 0.4 give 0.6.
        if (m_content.Boss is { } boss)
            m_bossHpBar.SetValue((boss.NormalizedHealth + boss.NormalizedShield) * 0.5f);
        else
            ShowWave(m_content.Wave);

        if (m_content.Destroyer is { } destroyer)
        {
            m_destroyerHpBar.SetValue(destroyer.NormalizedHealth);
            m_destroyerShieldBar.SetValue(destroyer.NormalizedShield);
        }
    }

    private void ShowWave(BattleHeaderContent.WaveText wave)
    {
        // Records compare by value, so an equal wave built anew in the next frame stops here.
        // After ShowTexts the remembered wave is null and equals none.
        if (wave == m_shownWave)
            return;

        m_shownWave = wave;
        m_waveLabel.text = wave.Key is null ? wave.Text ?? "" : TextStorage.GetText(wave.Key, wave.Number, wave.Count);
        for (int i = 0; i < m_waveSteps.Count; i++)
        {
            // The steps are all or nothing: with 5 sprites, 3 waves light up the first three
            // places, while 10 waves hide the whole row and leave it to the label.
            m_waveSteps[i].obj.SetActive(i < wave.Count && wave.Count <= m_waveSteps.Count);
            // Number counts from 1 and i from 0, so in wave 2 of 3 the steps 0 and 1 are reached
            // and step 2 is ahead.
            m_waveSteps[i].color = i < wave.Number ? m_reachedColor : m_aheadColor;
        }
    }

    private void UpdateTimer()
    {
        bool running = m_battle.State == BattleInstanceState.RoundActive && m_battle.Round.IsEnabled(RoundFeatures.Timer);
        // The smaller limit wins: with 47.7 seconds left in the round and 20 in the arena, 20 is
        // shown; without an arena limit it is 47, as the cast drops the fraction. The call also
        // writes the arena's own label, so it must run even while the round's timer is hidden.
        int seconds = Math.Min(UpdateArenaTimer(), (int)(m_battle.MaxRoundDuration - m_battle.Round.Duration));
        UILabel label = m_content.Boss is null ? m_timerLabel : m_bossTimerLabel;

        // This stands before the early return because the timer can start or stop while the number
        // of seconds stays the same.
        label.obj.SetActive(running && !m_content.HasOwnPanel);
        if (seconds == m_shownSeconds)
            return;

        m_shownSeconds = seconds;
        label.text = TimeFormatter.GetShortTimerString(seconds);
        label.color = seconds <= m_hurrySeconds ? m_hurryColor : m_timerColor;
    }

    /// <returns>The seconds that the arena leaves for this battle; elsewhere there is no such limit.</returns>
    private int UpdateArenaTimer()
    {
        if (m_content.Countdown is not { } countdown)
            return int.MaxValue;

        // The text is fetched and written when the second changes, not in each frame.
        if (countdown.SecondsLeft != m_shownArenaSeconds)
        {
            m_shownArenaSeconds = countdown.SecondsLeft;
            m_arenaTimerLabel.text = countdown.Text;
        }
        return m_shownArenaSeconds;
    }
}
