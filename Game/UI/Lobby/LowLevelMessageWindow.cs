/*
 * Fills a dialog with the required level and the player's own figures, and closes it once one of
 * its two buttons has led elsewhere. RequiredLevel must be set before OnFill runs, since the title
 * is written there. The mission button relies on FindMissionToRaid, which searches anew at each
 * click.
 */
namespace Game.UI;

/// <summary>Says which level a feature needs, and shows two ways to get there: the day's quests, and a mission for the autopilot.</summary>
public sealed class LowLevelMessageWindow : Window
{
    [Serialize] private UILabel m_title = null!, m_currentLevel = null!, m_name = null!, m_level = null!, m_vipLevel = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private UISlicedProgressBar m_expBar = null!;
    [Serialize] private SceneObject m_dailyQuestsButton = null!, m_raidButton = null!;

    /// <summary>
    /// Stays 0 unless the opener sets it, and the title would then name level 0.
    /// </summary>
    public int RequiredLevel { get; set; }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Hide);
        OnBackgroundClick(Hide);
        GetEventListener(m_dailyQuestsButton).onClick = _ =>
        {
            StatusPanel.PushPopupWindowTask(new WindowTask<QuestsWindow>(window => window.Mode = QuestsWindow.EMode.Regular));
            Hide();
        };
        GetEventListener(m_raidButton).onClick = _ =>
        {
            // Null if no main mission has been won with all stars on normal difficulty; the click
            // then only closes the window.
            if (FindMissionToRaid() is { } mission)
            {
                UIHelper.UncoverStarMap();
                EpisodeMap.TeleportToMission(mission, null);
            }

            Hide();
        };
    }

    protected override void OnFill()
    {
        m_title.SetTextById("TeamLevelUpdateWindow_title", RequiredLevel);
        m_currentLevel.text = Figures.Grouped(PlayerData.Current.Level);
        SetPlayerInfo();
    }

    [Sample]
    private static void Typical(LowLevelMessageWindow window) => window.RequiredLevel = 30;

    /// <summary>The latest one that was won perfectly.</summary>
    private static MissionData? FindMissionToRaid() => MissionStorage.Instance.Items
        .Where(mission => mission is { IsMain: true, Episode: not null }
            && PlayerData.Current.GetMissionStats(mission.Id).GetStats(MissionDifficulty.Normal).Stars == MissionStats.s_maxStars)
        .MaxBy(mission => mission.GetGlobalMainNumber());

    private void SetPlayerInfo()
    {
        PlayerData player = PlayerData.Current;
        m_name.text = Names.Escape(player.Name);
        m_level.SetTextById("StatusPanel_level", player.Level);
        m_vipLevel.SetTextById("StatusPanel_vip", player.VIPLevel);
        Avatars.SetPlayerAvatar(m_avatar, m_avatarFrame);
        // Experience is measured against what the next level takes: at level 7 the bar shows the
        // share of GetExpForLevel(8).
        m_expBar.SetValue(Figures.Share(player.Experience, GameParamsStorage.Player.GetExpForLevel(player.Level + 1)));
    }
}
