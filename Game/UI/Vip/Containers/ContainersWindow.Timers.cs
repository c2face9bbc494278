/*
 * Keeps the free openings, countdowns, badges and event controls of the window up to date. OnShow
 * registers OnTimerTick, which refreshes the label of one chest, and OnTimerCompleted, which
 * refreshes the labels and badges of the four chests. Counts are read from Containers at each call
 * and not kept here. UpdateLeaderboardButton depends on m_currentModelId and m_currMode, so it has
 * to run after a change of either. Deselect starts EventCheckRoutine, which follows the event
 * until its end and then offers the way out.
 */
namespace Game.UI;

// Free openings, their countdowns and badges, and the event whose chest stands here for a while.
public sealed partial class ContainersWindow
{
    [Serialize] private UILabel m_selectPanelLeftTimer = null!, m_selectPanelRightTimer = null!;
    [Serialize] private UILabel m_selectPanelEventTimer = null!, m_selectPanelSkinTimer = null!;

    // Each chest has a badge on its tab and one on the button that steps up to it.
    [Serialize] private NotificationWidget m_leftNotif = null!, m_leftButtonNotif = null!, m_rightNotif = null!, m_rightButtonNotif = null!;
    [Serialize] private NotificationWidget m_eventNotif = null!, m_eventButtonNotif = null!, m_skinContainerNotif = null!,
        m_skinButtonNotif = null!;

    /// <summary>Stands at the chest itself, for the two that come and go.</summary>
    [Serialize] private NotificationWidget m_oneContainerNotif = null!;

    [Serialize] private UIButton2 m_leaderboardButton = null!;

    /// <summary>What is said of the event; a tap leads to its board.</summary>
    [Serialize] private SceneObject m_eventInfo = null!;
    [Serialize] private UILabel m_eventTimer = null!;

    /// <summary>
    /// Lets OnShow fall back to another chest when the game state asks for the event chest but no
    /// such event is active.
    /// </summary>
    private static bool IsEventRunning => GameplayEvents.GetActiveEvents(EventType.ContainerItemDrop, EventActivity.Container3).Count > 0;

    /// <summary>
    /// Includes the badges, unlike a tick: a completed timer can change the number of free
    /// openings, while a tick moves only the countdown.
    /// </summary>
    public void UpdateTimers()
    {
        UpdateEventTimer();
        UpdateSkinTimer();
        UpdateLeftTimer();
        UpdateRightTimer();
        UpdateContainerNotif();
    }

    public void UpdateLeftTimer() => UpdateTimer(ContainerPosition.Left, m_selectPanelLeftTimer);

    public void UpdateRightTimer() => UpdateTimer(ContainerPosition.Right, m_selectPanelRightTimer);

    public void UpdateEventTimer() => UpdateTimer(ContainerPosition.Event, m_selectPanelEventTimer);

    public void UpdateSkinTimer() => UpdateTimer(ContainerPosition.Skin, m_selectPanelSkinTimer);

    /// <summary>Says how many openings are free, or when the next ones will be.</summary>
    public static void UpdateTimer(ContainerState state, ContainerPosition pos, UILabel label)
    {
        string id = Containers.GetTimerId(pos);
        // Free openings win over a running timer, and with neither the label is empty. The
        // countdown is shown one second short of what the timer reports: 61 seconds left are
        // formatted as 60.
        label.text = state.FreeCount > 0 ? TextStorage.GetText("ContainersWindow_Available", state.FreeCount)
            : TimersInfo.TimerExists(id)
            ? TextStorage.GetText("ContainersWindow_Timer", TimeFormatter.GetTimerString(TimersInfo.SecondsLeftOnTimer(id) - 1))
            : "";
    }

    public void UpdateContainerNotif()
    {
        Show(ContainerPosition.Left, m_leftNotif, m_leftButtonNotif);
        Show(ContainerPosition.Right, m_rightNotif, m_rightButtonNotif);
        Show(ContainerPosition.Skin, m_skinContainerNotif, m_skinButtonNotif);
        Show(ContainerPosition.Event, m_eventNotif, m_eventButtonNotif);
        // This badge follows the chest on show. If the event chest has 2 free openings, it gets 2;
        // after a change to the left or right chest it gets 0.
        var shown = (ContainerPosition)m_currentModelId;
        m_oneContainerNotif.SetValue(shown is ContainerPosition.Event or ContainerPosition.Skin ? FreeCount(shown) : 0);

        static int FreeCount(ContainerPosition pos) => Containers.Instance.GetState(pos, ignoreEvents: false).FreeCount;

        static void Show(ContainerPosition pos, params NotificationWidget[] badges) =>
            Array.ForEach(badges, badge => badge.SetValue(FreeCount(pos)));
    }

    public void UpdateLeaderboardButton()
    {
        GameplayEvent? ranked = null;
        bool isEventChest = m_currentModelId == (int)ContainerPosition.Event;
        // The leaderboard is asked about only for the event chest. For the others ranked stays
        // null, and the return below keeps the tap actions from being set with it.
        bool isRanked = isEventChest
            && GameplayEvents.IsLeaderboardActive(EventType.ContainerItemDrop, EventActivity.Container3, out ranked);
        bool isRevealed = m_currMode == Mode.Reward;
        m_eventTimer.obj.SetActive(isEventChest && !isRevealed);
        m_leaderboardButton.obj.SetActive(isRanked && !isRevealed);
        m_eventInfo.SetActive(isRanked && !isRevealed);
        // Here the mode does not matter, because this button belongs to the reward panel and goes
        // in and out of view with it.
        m_rewardPanel.LeaderboardButton.obj.SetActive(isRanked);
        if (!isRanked)
            return;

        // The action holds the event found in this call, so it has to be set again when another
        // event takes over.
        m_leaderboardButton.OnAction = () => LeaderboardsWindow.TryShowForEvent(ranked);
        m_rewardPanel.LeaderboardButton.OnAction = m_leaderboardButton.OnAction;
        // Looks up the button's action at the tap, so the info and the button lead to the same
        // board.
        GetEventListener(m_eventInfo).onClick = _ => m_leaderboardButton.OnAction();
    }

    /// <summary>
    /// Writes the bare count to the tab, also when it is 0, and the count or countdown to the
    /// label. The tabs are indexed by position, so there must be one for each chest that is
    /// updated.
    /// </summary>
    private void UpdateTimer(ContainerPosition pos, UILabel label)
    {
        ContainerState state = Containers.Instance.GetState(pos, ignoreEvents: false);
        m_containerUIModels[(int)pos].amount.text = Figures.Grouped(state.FreeCount);
        UpdateTimer(state, pos, label);
    }

    private void OnTimerCompleted(CompletedTimerData data) => UpdateTimers();

    /// <summary>
    /// An id that belongs to none of the four chests changes nothing.
    /// </summary>
    private void OnTimerTick(string id)
    {
        switch (Containers.GetPositionByTimerId(id))
        {
            case ContainerPosition.Left:
                UpdateLeftTimer();
                break;
            case ContainerPosition.Right:
                UpdateRightTimer();
                break;
            case ContainerPosition.Event:
                UpdateEventTimer();
                break;
            case ContainerPosition.Skin:
                UpdateSkinTimer();
                break;
        }
    }

    /// <summary>Counts down to the end of the event whose chest stands here, and then leads out.</summary>
    private IEnumerator EventCheckRoutine()
    {
        // Emptied first, so that no old countdown stays when the routine ends at the check below.
        m_eventTimer.text = "";
        // Goes on only if the window was entered for the event chest and its event can be found.
        // The event is held in shown, so the loop keeps to that one even if the chest's state
        // later names another.
        if (GameCore.Instance?.GameState != GameState.EventContainers
            || GameplayEvents.GetEvent(
                Containers.Instance.GetState(ContainerPosition.Event, ignoreEvents: false).EventServerId) is not { } shown)
            yield break;

        while (shown.GetState(TimeManager.CurrentTimeGMT0) == EventTimeState.Now)
        {
            // With the end 90 seconds away the label starts at 90 and is set again after each
            // second. The lower bound keeps it at 0 if the clock is past the end while the event
            // still counts as running.
            int left = (int)Math.Max(shown.EndUnixTime - TimeManager.CurrentTimeGMT0, 0);
            m_eventTimer.SetTextById("GameplayEventsWindow_Timer", TimeFormatter.GetTimerString(left));
            yield return Wait.RealSeconds(1);
        }

        // Reached when the event is no longer in its running state. The window stays open until
        // the player answers the message.
        ModalWindowManager.Instance.AddModalTask<MessageWindow>(message =>
        {
            message.MessageKey = "ContainersWindow_EventEnded";
            message.OnClick = () => GameStateTransitionTask.Start(GameState.Context_PreviousState);
        });
    }
}
