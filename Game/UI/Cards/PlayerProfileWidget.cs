// Shell: the player's title and name tag.
namespace Game.UI;

/// <summary>The player's own line, which can play the experience that a battle brought.</summary>
public sealed class PlayerProfileWidget : ProfileWidget
{
    [Serialize] private UILabel? m_expDelta;
    [Serialize] private UISlicedProgressBar? m_expBar;
    [Serialize] private float m_expFillDelay = 1.5f;
    [Serialize] private float m_expFillDuration = 1;

    private int m_shownLevel;

    public void UpdateContent()
    {
        if (PlayerData.WorkingCopy is not { } player)
            return;

        StopRoutines();
        ShowPerson(player.Name, player.AvatarData, player.FrameData, player.Level, player.VIPLevel);
        m_shownLevel = player.Level;
        m_expDelta?.text = "";
        m_expBar?.SetValue(GainSince(player, player.Level, player.Experience).ShareAfter);
    }

    public void PlayUpgrade(bool withDelay, int levelBefore, int expBefore)
    {
        if (PlayerData.WorkingCopy is not { } player)
            return;

        ExperienceGain gain = GainSince(player, levelBefore, expBefore);
        m_expDelta?.text = TextStorage.GetText("Common_ExperienceGain", gain.Amount);
        StopRoutines();
        StartRoutine(gain.Play(this, ShowProgress, withDelay ? m_expFillDelay : 0, m_expFillDuration));
    }

    private static ExperienceGain GainSince(PlayerData player, int level, int experience) =>
        new(level, experience, player.Level, player.Experience, GameParamsStorage.Player.GetExpForLevel);

    private void ShowProgress(int level, float share)
    {
        if (level != m_shownLevel)
            SetLevel(m_shownLevel = level);
        m_expBar?.SetValue(share);
    }
}
