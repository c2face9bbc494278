/*
 * Fills the line from PlayerData.WorkingCopy and does nothing while that is null. UpdateContent
 * shows the present state at once; PlayUpgrade animates towards it from an earlier level and
 * experience, with ShowProgress taking each step to the bar and the level label.
 */
namespace Game.UI;

/// <summary>The player's own line, which can play the experience that a battle brought.</summary>
public sealed class PlayerProfileWidget : ProfileWidget
{
    [Serialize] private UILabel? m_expDelta;
    [Serialize] private UISlicedProgressBar? m_expBar;
    [Serialize] private float m_expFillDelay = 1.5f;
    [Serialize] private float m_expFillDuration = 1;

    /// <summary>
    /// Stays 0 until UpdateContent or a first step of progress sets it; ShowProgress rewrites the
    /// level label only when the level differs from this.
    /// </summary>
    private int m_shownLevel;

    public void UpdateContent()
    {
        if (PlayerData.WorkingCopy is not { } player)
            return;

        // A gain still playing would go on writing over the level and bar set below.
        StopRoutines();
        ShowPlayer(player);
        m_shownLevel = player.Level;
        m_expDelta?.text = "";
        // Start and end are the same here, so only the bar's resting share is taken.
        SetExp(GainSince(player, player.Level, player.Experience).ShareAfter);
    }

    public void SetExp(float fraction) => m_expBar?.SetValue(fraction);

    public void SetExpDelta(long delta) => m_expDelta?.SetTextById("Common_ExperienceGain", delta);

    public void PlayUpgrade(bool withDelay, int levelBefore, int expBefore)
    {
        if (PlayerData.WorkingCopy is not { } player)
            return;

        ExperienceGain gain = GainSince(player, levelBefore, expBefore);
        SetExpDelta(gain.Amount);
        StopRoutines();
        StartRoutine(gain.Play(this, ShowProgress, withDelay ? m_expFillDelay : 0, m_expFillDuration));
    }

    private static ExperienceGain GainSince(PlayerData player, int level, int experience) =>
        new(level, experience, player.Level, player.Experience, GameParamsStorage.Player.GetExpForLevel);

    private void ShowProgress(int level, float share)
    {
        if (level != m_shownLevel)
            SetLevel(m_shownLevel = level);
        SetExp(share);
    }
}
