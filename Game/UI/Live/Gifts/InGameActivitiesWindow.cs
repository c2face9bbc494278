/*
 * Offers the standing gifts as tabs over one shared list of rows. OnShow, a new day and the begin
 * or end of an event lead to UpdateData, which works out the offered tabs, corrects the selection
 * and calls UpdateSelectedActivity; that fills the header and starts a routine for the rows. A tap
 * on a tab takes the shorter way through Select. A claim that pays something queues a reward
 * window, closes this one and calls Open again when the reward window is done. The static
 * s_selected brings the player back to the same tab.
 */
using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.UI;

/// <summary>Each stands for the list of extended quests with its number; the check-in has none.</summary>
public enum InGameActivityCategoryTypes { DailyCheckInRewards = 0, LevelUpRewards = 1, ChapterRewards = 2, TotalRechargeRewards = 3,
    /// <summary>
    /// The names matter as much as the numbers: they are built into text keys such as
    /// InGameActivity_DailyTopUpRewards_Title, so a renamed member loses its texts.
    /// </summary>
    DailyTopUpRewards = 4 }

/// <summary>
/// The standing gifts, a tab for each kind: for the day, for levels and chapters, and for purchases while their event runs.
/// </summary>
public sealed class InGameActivitiesWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    /// <summary>How many rows are in view.</summary>
    private const int ROWS_IN_VIEW = 8;

    /// <summary>
    /// The order here is the order of the tabs, and the first one offered is the fallback
    /// selection. Each selectable type needs an entry, since UpdateSelectedActivity looks its entry
    /// up and does not expect null.
    /// </summary>
    private static readonly InGameActivityCategoryInfo[] s_categoriesInfo =
    [
        new(InGameActivityCategoryTypes.DailyCheckInRewards, "activity_check_in", false),
        new(InGameActivityCategoryTypes.LevelUpRewards, "activity_levels", false),
        new(InGameActivityCategoryTypes.ChapterRewards, "activity_chapters", false),
        new(InGameActivityCategoryTypes.TotalRechargeRewards, "activity_recharge", true),
        new(InGameActivityCategoryTypes.DailyTopUpRewards, "activity_top_up", true),
    ];

    // The selection outlives the window.
    private static InGameActivityCategoryTypes? s_selected;

    [Serialize] private UIButton2 m_closeButton = null!, m_activityGiftButton = null!;
    [Serialize] private ScrollView m_activityItemsScroll = null!;
    [Serialize] private UITexture m_activityHeaderImage = null!;
    [Serialize] private UILabel m_activityTitleText = null!, m_activityDescriptionText = null!, m_activityTimerText = null!;
    [Serialize] private List<InGameActivityCategoryItem> m_categories = [];
    /// <summary>
    /// Shared by all tabs: check-in days and quests are written into the same rows.
    /// </summary>
    [Serialize] private List<InGameActivityItem> m_items = [];

    private SecondClock m_clock;
    /// <summary>
    /// The routine now writing to m_items, kept so that the next selection can stop it.
    /// </summary>
    private Routine? m_filling;

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static DailyRewardGridState CheckIn => DailyRewardGridState.Instance;

    /// <summary>
    /// Null without a UICore or while no such window is active. Open uses it to refresh a page
    /// instead of stacking a second one.
    /// </summary>
    private static InGameActivitiesWindow? Shown => UICore.Instance?.ActiveWindows.OfType<InGameActivitiesWindow>().FirstOrDefault();

    /// <param name="resetCategory">Begins with the first category instead of the last one shown.</param>
    public static void Open(bool resetCategory)
    {
        // Must come before the refresh or the push, because UpdateData turns the null into the
        // first offered tab.
        if (resetCategory)
            s_selected = null;
        if (Shown is { } window)
            window.UpdateData();
        else
            WindowStack.Create().Push<InGameActivitiesWindow>();
    }

    public static bool HasUnclaimedReward() =>
        CheckIn.CanClaim()
        || IsFreeGiftAvailable(InGameActivityCategoryTypes.TotalRechargeRewards)
        || IsFreeGiftAvailable(InGameActivityCategoryTypes.DailyTopUpRewards)
        || HasUnclaimedQuestReward(QuestType.ChapterRewards) || HasUnclaimedQuestReward(QuestType.DailyTopUp)
        || HasUnclaimedQuestReward(QuestType.LevelUp) || HasUnclaimedQuestReward(QuestType.TotalRecharge);

    public static bool IsFreeGiftAvailable(InGameActivityCategoryTypes category) => IsFreeGiftAvailable(GetQuestsData(category));

    /// <summary>
    /// Needs a list with a free reward, a running event unless the list is open to Any, and a quest
    /// state that still allows the claim. Without data or QuestStates the answer is false, as null
    /// does not equal true.
    /// </summary>
    public static bool IsFreeGiftAvailable(ExtendedQuestData? data) =>
        data is { FreeRewardAvailable: true }
        && (data.ActivityDependent == EventActivity.Any || GameplayEvents.HasEventsWithActivity(data.ActivityDependent))
        && QuestStates.Instance?.CanClaimFreeReward(data.Type) == true;

    /// <summary>
    /// Completed means reached but not yet claimed, as Claimed is a state of its own. A list whose
    /// event is not running does not count, even if it holds completed quests.
    /// </summary>
    public static bool HasUnclaimedQuestReward(QuestType type) =>
        QuestStates.Instance is { } quests && quests.GetExtendedQuestData(type) is { } data && IsOffered(data)
        && data.QuestList.Exists(quest => quests.GetExtendedQuestState(type, quest.Id)?.State == QuestStates.State.Completed);

    /// <summary>Null for the check-in.</summary>
    public static ExtendedQuestData? GetQuestsData(InGameActivityCategoryTypes category) =>
        category == InGameActivityCategoryTypes.DailyCheckInRewards ? null
            : QuestStates.Instance?.GetExtendedQuestData((QuestType)category);

    /// <summary>
    /// Thirty hours give 1 day and "06" hours. Exactly 24 hours fall to the last case, which needs
    /// TotalHours to print "24", since Hours would be 0 there. Zero or less gives an empty text.
    /// </summary>
    internal static string GetTimerText(TimeSpan left) => left switch
    {
        { Ticks: <= 0 } => "",
        { TotalHours: > 24 } => TextStorage.GetText("InGameActivity_Days_TTL_Format", left.Days, $"{left.Hours:00}", $"{left.Minutes:00}",
            $"{left.Seconds:00}"),
        _ => TextStorage.GetText("InGameActivity_Hours_TTL_Format", $"{(int)left.TotalHours:00}", $"{left.Minutes:00}",
            $"{left.Seconds:00}"),
    };

    /// <summary>The claimable gift, if there is one, and then the calendar.</summary>
    internal static List<DailyCheckInRewardInfo> GetCheckInRows(List<DailyReward> rewards, int claimCount, bool canClaim)
    {
        // Indexes start at 0, so the count of claims is also the index of the next gift. With 4
        // claimed and one waiting this is 4; once that is taken the count is 5 and the result is
        // still 4. With nothing claimed or claimable it is -1, which matches no row.
        int current = canClaim ? claimCount : claimCount - 1;
        // False sorts before true and OrderBy is stable, so only the waiting day moves: with day 4
        // of 7 claimable the order is 4, 0, 1, 2, 3, 5, 6. If nothing can be claimed, all keys are
        // equal and the calendar order stays.
        IEnumerable<int> days = Enumerable.Range(0, rewards.Count).OrderBy(day => !canClaim || day != current);
        return [.. days.Select(day => new DailyCheckInRewardInfo(rewards[day], day, current, canClaim))];
    }

    /// <summary>Rewards that wait, then open quests, then what has been claimed.</summary>
    internal static List<Quest> GetQuestRows(ExtendedQuestData data, params ReadOnlySpan<QuestStates.State> order)
    {
        // Within a state the quests keep the order of the list. A quest without a state, or with
        // one that is not in the given order, is left out.
        List<Quest> rows = [];
        foreach (QuestStates.State state in order)
            rows.AddRange(
                data.QuestList.FindAll(quest => QuestStates.Instance?.GetExtendedQuestState(data.Type, quest.Id)?.State == state));
        return rows;
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        m_activityGiftButton.OnAction = TakeFreeGift;
    }

    protected override void OnShow()
    {
        UpdateData();
        // A new day can bring a gift, and an event can add or remove a tab, so all three rebuild
        // the page. Each subscription is passed with its removal, because these static events
        // would otherwise keep a reference to the window.
        Listen(() => DailyLogicTimer.OnDayStart += UpdateData, () => DailyLogicTimer.OnDayStart -= UpdateData);
        Listen(() => GameplayEvents.onEventBegin += OnEventChanged, () => GameplayEvents.onEventBegin -= OnEventChanged);
        Listen(() => GameplayEvents.onEventEnd += OnEventChanged, () => GameplayEvents.onEventEnd -= OnEventChanged);
    }

    protected override void OnWindowUpdate()
    {
        if (m_clock.HasStruck())
            UpdateTimer();
    }

    [Sample]
    private static void CheckInDay(InGameActivitiesWindow window)
    {
        SampleQuests.Prepare();
        s_selected = InGameActivityCategoryTypes.DailyCheckInRewards;
    }

    [Sample]
    private static void LateAndTaken(InGameActivitiesWindow window)
    {
        CheckInDay(window);
        // With 30 claims and none waiting, the current day has index 29, which makes FillCheckIn
        // scroll down to it.
        CheckIn.ClaimCount = 30;
        CheckIn.LastClaimTime = TimeManager.CurrentDateTime;
    }

    [Sample]
    private static void Levels(InGameActivitiesWindow window)
    {
        SampleQuests.Prepare();
        s_selected = InGameActivityCategoryTypes.LevelUpRewards;
    }

    [Sample]
    private static void Recharge(InGameActivitiesWindow window)
    {
        SampleEvents.BindTo(window);
        // If the recharge list depends on this event, the tab is offered only while it runs;
        // otherwise UpdateData would replace the selection below with the check-in.
        SampleEvents.Run(EventActivity.TotalRecharge);
        SampleQuests.Prepare();
        s_selected = InGameActivityCategoryTypes.TotalRechargeRewards;
    }

    /// <summary>
    /// Null data counts as offered, so the check-in is there at all times and the list of tabs is
    /// never empty.
    /// </summary>
    private static bool IsOffered(ExtendedQuestData? data) =>
        data is null or { ActivityDependent: EventActivity.Any } || FindEvent(data) is not null;

    private static GameplayEvent? FindEvent(ExtendedQuestData data) =>
        GameplayEvents.GetActiveEvents(EventType.Custom, data.ActivityDependent).FirstOrDefault();

    /// <summary>
    /// The check-in is asked directly, because it has no quest list for its number to be cast to.
    /// </summary>
    private static bool HasNotification(InGameActivityCategoryTypes category) => category == InGameActivityCategoryTypes.DailyCheckInRewards
        ? CheckIn.CanClaim()
        : IsFreeGiftAvailable(category) || HasUnclaimedQuestReward((QuestType)category);

    private void OnEventChanged(GameplayEvent e) => UpdateData();

    private void UpdateData()
    {
        List<InGameActivityCategoryInfo> offered = [.. s_categoriesInfo.Where(info => IsOffered(GetQuestsData(info.Type)))];
        // Covers a first opening, where s_selected is null, and a selected tab whose event has
        // ended. It has to be settled before the tabs are filled, as they compare themselves with
        // s_selected.
        if (!offered.Exists(info => info.Type == s_selected))
            s_selected = offered[0].Type;
        UIHelper.InitWidgets(m_categories, offered.Count, (i, tab) =>
        {
            tab.OnSelected = Select;
            tab.SetData(offered[i], offered[i].Type == s_selected, HasNotification(offered[i].Type));
        });
        UpdateSelectedActivity();
    }

    private void Select(InGameActivityCategoryItem selected)
    {
        // A tap on the open tab must not refill the list and throw the scroll position back to the
        // top.
        if (selected.CategoryInfo.Type == s_selected)
            return;

        s_selected = selected.CategoryInfo.Type;
        // Only the highlight moves here; the notification marks stay as UpdateData last set them.
        m_categories.ForEach(tab => tab.SetSelected(tab == selected));
        UpdateSelectedActivity();
    }

    private void UpdateSelectedActivity()
    {
        InGameActivityCategoryInfo info = Array.Find(s_categoriesInfo, info => info.Type == s_selected)!;
        m_activityHeaderImage.textureName = info.HeaderImage;
        m_activityTitleText.SetTextById($"InGameActivity_{info.Type}_Title");
        m_activityDescriptionText.SetTextById($"InGameActivity_{info.Type}_Description");
        m_activityGiftButton.obj.SetActive(IsFreeGiftAvailable(info.Type));
        // The check-in has no data and a list open to Any has no end, so neither shows a timer.
        m_activityTimerText.obj.SetActive(GetQuestsData(info.Type) is { ActivityDependent: not EventActivity.Any });
        UpdateTimer();

        // The old routine has to stop first, or it could go on writing rows of the previous tab
        // into the shared widgets.
        StopRoutine(m_filling);
        m_filling = StartRoutine(info.Type == InGameActivityCategoryTypes.DailyCheckInRewards ? FillCheckIn(info) : FillQuests(info));
        m_activityItemsScroll.ResetPosition();
    }

    private IEnumerator FillCheckIn(InGameActivityCategoryInfo info)
    {
        List<DailyReward> rewards = CheckIn.GetCurrentGrid()?.Rewards ?? [];
        // Stamped at each filling of the tab, so a refresh while the page is open moves it too.
        CheckIn.LastOpenedTime = TimeManager.CurrentDateTime;
        List<DailyCheckInRewardInfo> rows = GetCheckInRows(rewards, CheckIn.ClaimCount, CheckIn.CanClaim());
        yield return UIHelper.InitWidgetsGradually(m_items, rows.Count, ROWS_IN_VIEW, (i, row) =>
        {
            row.SetState(info, isOdd: i % 2 == 1);
            row.SetData(rows[i], ClaimCheckIn);
        });

        // A gift that waits stands on top. One that was taken may lie screens below the first day's.
        yield return null;
        // Rows are not always in calendar order, hence the search by RewardIndex. Zero is already
        // on top and -1 means no current day, so neither scrolls.
        int today = rows.FindIndex(row => row.RewardIndex == row.CurrentRewardIndex);
        if (today > 0)
            m_activityItemsScroll.Reveal(m_items[today].transform);
    }

    /// <summary>
    /// Contains no yield of its own, so the quests are picked at the call and only the filling is
    /// spread out. FillCheckIn is an iterator, whose body starts when the routine first advances.
    /// </summary>
    private IEnumerator FillQuests(InGameActivityCategoryInfo info)
    {
        List<Quest> rows = GetQuestsData(info.Type) is { } data
            ? GetQuestRows(data, QuestStates.State.Completed, QuestStates.State.Active, QuestStates.State.Claimed)
            : [];
        return UIHelper.InitWidgetsGradually(m_items, rows.Count, ROWS_IN_VIEW, (i, row) =>
        {
            // SetState goes first, because SetData reads the progress flag that it stores.
            row.SetState(info, isOdd: i % 2 == 1);
            row.SetData(rows[i], (QuestType)info.Type, ClaimQuest);
        });
    }

    private void UpdateTimer()
    {
        if (s_selected is not { } selected || GetQuestsData(selected) is not { ActivityDependent: not EventActivity.Any } data)
            return;

        // The subtraction binds tighter than the ??, so a missing event makes the whole difference
        // null and then 0, which clears the text. An end at 1000 and a time of 400 leave 600
        // seconds, or ten minutes.
        long left = FindEvent(data)?.EndUnixTime - TimeManager.CurrentTimeGMT0 ?? 0;
        m_activityTimerText.text = GetTimerText(TimeSpan.FromSeconds(left));
    }

    private void ClaimCheckIn()
    {
        // The row's button calls this without a check of its own, and the state may have changed
        // since the row was filled.
        if (!CheckIn.CanClaim())
            return;

        EventManager.SendNewPlayerAction("daily_rewards_claim_free");
        DailyRewardsWindow.Collect(ads: false, confirmation =>
        {
            // It stands in line before the page closes, since the lobby below then queues its news.
            confirmation.OnCompletedCallback = _ => Open(resetCategory: false);
            ModalWindowManager.Instance.AddModalTask(confirmation);
            Close();
        });
        // The callback above may have closed this page already; only a page that is still active
        // is redrawn.
        if (Shown == this)
            UpdateData();
    }

    private void ClaimQuest(ExtendedQuestState state)
    {
        // Null means that nothing was claimed, so there is neither a sound nor a reward window.
        if (state.Claim() is not { } rewards)
            return;

        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ClaimDailyReward);
        ShowAndReturn(rewards);
    }

    private void TakeFreeGift()
    {
        // Checked again at the press, as the button was set when the tab was filled. The check-in
        // fails here for want of data, so its number never reaches the cast.
        if (s_selected is { } selected && IsFreeGiftAvailable(selected)
            && QuestStates.Instance?.ClaimFreeReward((QuestType)selected) is { } rewards)
            ShowAndReturn(rewards);
    }

    private void ShowAndReturn(List<SecureItemPack> rewards)
    {
        // PaidRewards.Show queues nothing for an empty list, so its callback would not run and a
        // closed page would not come back. The page therefore stays and only refreshes.
        if (rewards.Count == 0)
        {
            UpdateData();
            return;
        }

        PaidRewards.Show(rewards, () => Open(resetCategory: false));
        Close();
    }
}

/// <summary>What a tab of the activities shows.</summary>
/// <param name="HasProgress">Its rows say how far they are.</param>
public sealed record InGameActivityCategoryInfo(InGameActivityCategoryTypes Type, string HeaderImage, bool HasProgress);

/// <summary>A day of the calendar.</summary>
/// <param name="CurrentRewardIndex">The gift that waits, or else the last one collected.</param>
public readonly record struct DailyCheckInRewardInfo(DailyReward Reward, int RewardIndex, int CurrentRewardIndex,
    bool CanClaimCurrentReward)
{
    /// <summary>
    /// With CurrentRewardIndex 4 and a gift waiting, day 4 is claimable, days 0 to 3 are collected
    /// and later ones are neither. Once it is taken, days 0 to 4 are collected. An index of -1
    /// leaves all days uncollected.
    /// </summary>
    public bool IsClaimable => RewardIndex == CurrentRewardIndex && CanClaimCurrentReward;
    public bool IsCollected => RewardIndex == CurrentRewardIndex ? !CanClaimCurrentReward : RewardIndex < CurrentRewardIndex;
}
