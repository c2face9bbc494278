/*
 * Runs the newcomer's quest button on the campaign panel. ShowNewPlayerQuests is called after the
 * panel has been shown and hides the button, shows it at once or plays the effect first through
 * Present. Either way of showing it ends in CountDown, which refreshes the timer and the badge
 * once a second until the panel's OnHide stops its routines. A press first lets the quests catch
 * up with an earlier victory and then opens their window.
 */
namespace Game.UI;

// The newcomer's quests: a button with the time that is left, which appears with an effect.
public sealed partial class CampaignPanel
{
    [Serialize] private SceneObject m_newPlayerQuests = null!;
    [Serialize, GameTag(Tag_UIForm.CampaignPanel_NewPlayeQuest)] private UIButton2 m_newPlayerQuestsButton = null!;
    [Serialize] private UILabel m_newPlayerQuestsTimer = null!;
    [Serialize] private NotificationWidget m_newPlayerQuestsNotif = null!;

    /// <summary>Plays before the button appears.</summary>
    [Serialize] private Form m_newPlayerQuestsAnimator = null!;

    /// <summary>
    /// True once the effect has been started during the quest lesson, which keeps it from starting
    /// again in that lesson. ForgetEffect clears it when the game state changes.
    /// </summary>
    private bool m_wasQuestTutorialStartProcessed;

    private static bool HasNewPlayerQuests => UIHelper.HasNewPlayersQuests() && TutorialLogic.Current.IsCompleted(TutorialType.ArenaMode);

    public static void OpenNewPlayerQuestsWindow()
    {
        // A timer of -1 leads to the window about the next quests instead of the quest list.
        if (UIHelper.GetNewPlayersQuestTimer() == -1)
            WindowStack.Create().Push<NextNewPlayerQuestWindow>();
        else
            StatusPanel.PushPopupWindowTask(new WindowTask<QuestsWindow>(window => window.Mode = QuestsWindow.EMode.NewPlayer));
    }

    public void ShowNewPlayerQuestsButton() => StartRoutine(CountDown());

    public void UpdateNewPlayerQuestTimer()
    {
        // Tested at each tick, so the button goes away by itself when the quests end while the
        // panel is open.
        m_newPlayerQuests.SetActive(HasNewPlayerQuests);
        if (!HasNewPlayerQuests)
            return;

        UIHelper.SetEventTimer(m_newPlayerQuestsTimer, UIHelper.GetNewPlayersQuestTimer());
        m_newPlayerQuestsNotif.SetValue(UIHelper.GetNewPlayerQuestNotifCount());
    }

    /// <summary>The mission may have been won before its quest began: then the quest hears of it now.</summary>
    private static void CatchUp()
    {
        MissionStats.MissionStatsData stats = Me.GetMissionStats(NewPlayerQuest.START_MISSION_ID).GetStats(MissionDifficulty.Normal);
        // A count of 0 on an active quest shows that the victory hasn't reached it.
        bool isMissing =
            Me.Quests.Quests.Exists(quest => quest is { Data: NewPlayerQuest, State: QuestStates.State.Active, CurrentCount: 0 }
            && quest.Condition is CompleteMissionCondition { MissionId: NewPlayerQuest.START_MISSION_ID });
        // One victory is exactly the case to make up for: with none there is nothing to report,
        // and later ones are left out.
        if (stats.CompleteTimes != 1 || !isMissing || MissionData.Get(NewPlayerQuest.START_MISSION_ID) is not { } mission)
            return;

        // The event is rebuilt as a first victory, with no stars before it and the stars now on
        // record.
        QuestStates.Instance?.CountForNewcomer(
            new MissionCompletedEvent(mission, MissionDifficulty.Normal, isRaid: false, prevStars: 0, stats.Stars));
    }

    private void OnNewPlayerQuests()
    {
        EventManager.SendNewPlayerAction("campaign_new_player_quests");
        // Goes before the window is opened, so that the window can show the quest with the victory
        // counted.
        CatchUp();
        OpenNewPlayerQuestsWindow();
    }

    private void ForgetEffect(GameState state) => m_wasQuestTutorialStartProcessed = false;

    private void ShowNewPlayerQuests()
    {
        if (!HasNewPlayerQuests || Me.NewModeUnlocked)
        {
            m_newPlayerQuests.SetActive(false);
        }
        else if (!Me.ShowNewPlayerQuestsEffect)
        {
            ShowNewPlayerQuestsButton();
            PopupLogic.ShowForGameState(GameState.Campaign_EpisodeMap);
        }
        else if (TutorialLogic.Current.IsStarted(TutorialType.Quest) is var inLesson && !(inLesson && m_wasQuestTutorialStartProcessed))
        {
            // The button stays hidden until Present has finished.
            m_newPlayerQuests.SetActive(false);
            // Cleared before the effect starts, so even if the panel is hidden halfway, the next
            // showing goes straight to the button.
            Me.ShowNewPlayerQuestsEffect = false;
            // An effect outside the lesson leaves the flag as it was; one inside sets it, and a
            // second request in the same lesson then matches no branch.
            m_wasQuestTutorialStartProcessed |= inLesson;
            StartRoutine(Present());
        }
    }

    private IEnumerator Present()
    {
        m_newPlayerQuestsAnimator.obj.SetActive(true);
        // PlayAnimation's result is the time to wait, so the effect isn't switched off before it
        // ends.
        yield return Wait.RealSeconds(m_newPlayerQuestsAnimator.PlayAnimation(Event.Custom1));
        m_newPlayerQuestsAnimator.obj.SetActive(false);
        ShowNewPlayerQuestsButton();
    }

    private IEnumerator CountDown()
    {
        // Has no end of its own: StopRoutines in the panel's OnHide is what stops it.
        for (var second = Wait.Seconds(1); ;)
        {
            UpdateNewPlayerQuestTimer();
            yield return second;
        }
    }
}
