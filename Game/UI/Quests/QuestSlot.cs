/*
 * Binds a row to one record and carries out its two buttons. SetContent sorts the record into a
 * typed property and a Mode, then has UpdateContent fill the row. OnUpdate takes the mark off a
 * new quest that has been in view and keeps the timer running. Go leads to where the task is done,
 * while Claim only hands the request to the window or the reward source, which do the paying.
 */
namespace Game.UI;

/// <summary>
/// The row of every list of tasks: what it asks, how far it is, what it pays, and the button that leads there or claims. Rows are used
/// again for other records, so each mode sets every part.
/// </summary>
public sealed partial class QuestSlot : ScrollableListNode<ScrollableItemData<object>>
{
    public const string LOC_PROGRESS_KEY = "QuestSetWindow_Progress", LOC_STEP_KEY = "QuestSetWindow_Step";

    /// <summary>How long a new quest is in view before its mark goes.</summary>
    private const float NOTICED_SECONDS = 0.5f;

    private static readonly WaitForRealTime s_markStays = new(2);

    [Serialize] private UIButton2 m_goButton = null!, m_claimButton = null!;
    [Serialize] private NotificationWidget? m_claimButtonNotification;

    private QuestList? m_list;
    /// <summary>
    /// Not null from the moment the mark starts to go until the row is filled anew or disabled, so
    /// it starts only once per filling.
    /// </summary>
    private TaskBase? m_uncheckNewTask;
    private double m_setContentTime = double.MaxValue, m_lastTimerUpdate;
    private IQuestSetRewardSource? questSetRewardSource;

    public enum SlotMode { Quest = 0, Achievement = 1, Subscription = 2, Subscription_Store = 3, QuestChain = 4 }

    public SlotMode Mode { get; private set; }
    public QuestState? Quest { get; private set; }
    public AchievementState? Achievement { get; private set; }
    public SubscriptionState? Subscription { get; private set; }
    public IAPStoreRegularSlot? IAPStoreSlot { get; private set; }
    public QuestsChainState? QuestChain { get; private set; }
    public UIButton2 ClaimButton => m_claimButton;

    private object? Record => linkToData?.Value.Data;
    private QuestsWindow? Window => this.InParents<QuestsWindow>(inactive: true);

    /// <summary>
    /// Call it for each new record: it replaces all the typed properties, so just the one that fits
    /// the record is set and the others are null.
    /// </summary>
    public override void SetContent(ScrollableItemData<object> data)
    {
        m_list = this.InParents<QuestList>(inactive: true);
        SetRewardSource(m_list?.RewardSource);
        // The task belongs to the former quest. Left running, it would animate the mark of the
        // record that comes now.
        m_uncheckNewTask?.Stop();
        m_uncheckNewTask = null;
        Quest = data.Data as QuestState;
        Achievement = data.Data as AchievementState;
        Subscription = data.Data as SubscriptionState;
        QuestChain = data.Data as QuestsChainState;
        IAPStoreSlot = data.Data as IAPStoreRegularSlot;
        Mode = data.Data switch
        {
            QuestState => SlotMode.Quest,
            AchievementState => SlotMode.Achievement,
            SubscriptionState => SlotMode.Subscription,
            QuestsChainState => SlotMode.QuestChain,
            _ => SlotMode.Subscription_Store,
        };
        // Starts the wait for the mark over again, also when the same quest is filled in anew.
        m_setContentTime = Time.now;
        UpdateContent();
    }

    public void SetRewardSource(IQuestSetRewardSource? source) => questSetRewardSource = source;

    /// <summary>
    /// Button, notification and ground change together, so call this instead of switching the
    /// button alone.
    /// </summary>
    public void EnableClaimButton(bool state)
    {
        m_claimButton.obj.SetActive(state);
        m_claimButtonNotification?.SetValue(state ? 1 : 0);
        m_readyGround?.SetActive(state);
    }

    public void SetCompletedBackground(bool isActive)
    {
        m_completedBackground?.SetActive(isActive);
        m_progressBackground?.SetActive(!isActive);
    }

    protected override void OnInit()
    {
        m_goButton.OnAction = Go;
        m_claimButton.OnAction = Claim;
    }

    protected override void OnDisabled()
    {
        // With this value the elapsed time is far below zero, so no quest counts as noticed until
        // SetContent runs again.
        m_setContentTime = double.MaxValue;
        m_uncheckNewTask?.Stop();
        m_uncheckNewTask = null;
    }

    protected override void OnUpdate()
    {
        if (Quest is not { } quest)
            return;

        // The wait counts from the filling and not from when the row came into view, so a row
        // scrolled in later loses its mark at once.
        bool isNoticed = quest.IsNew && m_uncheckNewTask is null && Time.now - m_setContentTime > NOTICED_SECONDS;
        // Without a list the comparison is null != false, which is true: a row that stands alone
        // counts as in view.
        if (isNoticed && m_list?.ViewBounds.Contains(center) != false)
            m_uncheckNewTask = DelegateTask.Run(UncheckNew(quest));

        // The quest's last second is a whole one, in which a row that filled its window anew would fill itself again without end.
        if (Time.real - m_lastTimerUpdate >= 1 && !UpdateTimer())
            Window?.RefreshSoon();
    }

    /// <summary>
    /// Joins mode, type of condition and action in lower case: a quest with a WatchAdsCondition
    /// sends quest_watchadscondition_go. Without a condition the middle stays empty, as in
    /// quest__go.
    /// </summary>
    private static void Report(SlotMode mode, BaseCondition? condition, string action) =>
        EventManager.SendNewPlayerAction($"{mode}_{condition?.GetType().Name}_{action}".ToLowerInvariant());

    /// <summary>Leaves the page, so that the way back doesn't lead through it.</summary>
    private void Leave(BaseCondition? condition)
    {
        // Closes before the transition begins, as that may open a page of its own. Without a
        // condition the page just closes.
        this.InParents<Window>()?.Close();
        condition?.BeginTransition();
    }

    private IEnumerator UncheckNew(QuestState quest)
    {
        // Cleared before the wait, so the quest counts as seen even if the row is reused or
        // disabled before the animation plays.
        quest.IsNew = false;
        yield return s_markStays;
        m_newMark?.PlayAnimation(Event.Custom1);
    }

    /// <summary>
    /// The press is reported before the state is tested, so the report tells of presses and not of
    /// transitions.
    /// </summary>
    private void Go()
    {
        switch (Record)
        {
            case QuestState quest:
                Report(Mode, quest.Condition, "go");
                if (quest.State != QuestStates.State.Active)
                    break;
                // An advertisement starts from here without Leave, so the page stays open beneath
                // it.
                if (quest.Condition is WatchAdsCondition advertisement)
                    advertisement.BeginTransition();
                else
                    Leave(quest.Condition);
                break;
            case AchievementState achievement:
                Report(Mode, achievement.Condition, "go");
                if (!achievement.CanClaim())
                    Leave(achievement.Condition);
                break;
            case QuestsChainState chain:
                if (!chain.CanClaim())
                    Leave(chain.Condition);
                break;
            default:
                StatusPanel.PushIapStoreWindowTask();
                break;
        }
    }

    /// <summary>
    /// Tests quests, achievements and chains again at the press, as the record may have changed
    /// since the button was shown.
    /// </summary>
    private void Claim()
    {
        switch (Record)
        {
            case QuestState quest:
                Report(Mode, quest.Condition, "claim");
                if (quest.State == QuestStates.State.Completed)
                    Window?.ClaimQuestReward(quest.QuestId);
                break;
            case AchievementState achievement:
                Report(Mode, achievement.Condition, "claim");
                if (achievement.CanClaim())
                    this.InParents<AchievementsWindow>()?.ClaimAchievementReward(achievement.Id);
                break;
            // A chain that can't be claimed fits no case and nothing happens. The owner's set id
            // goes along because the reward source is asked by set and chain.
            case QuestsChainState chain when chain.CanClaim():
                questSetRewardSource?.ClaimReward(chain.OwnerQuestSetId, chain.Id);
                break;
            case SubscriptionState subscription:
                Window?.ClaimSubscription(subscription.Id);
                break;
        }
    }
}
