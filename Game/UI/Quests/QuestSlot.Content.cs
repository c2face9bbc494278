/*
 * Fills a row from the record that SetContent has chosen. UpdateContent resets the mark and the
 * look, lets one Fill method per mode write the texts and rewards through Write and Pay, and then
 * sets timer, counter and buttons. Afterwards UpdateTimer is called again about once a second from
 * OnUpdate. Many widgets are optional, since they may be null, so a layout without one simply
 * doesn't show that value.
 */
namespace Game.UI;

/// <content>What a row shows of its record.</content>
public sealed partial class QuestSlot
{
    private const string SUBSCRIPTION_ICON = "questicones/quest_subscription_icon";
    private const int SOON_SECONDS = 3600;

    /// <summary>From here on a count turns into its exponent form.</summary>
    private const double LONGEST_COUNT = 10_000_000;

    [Serialize] private UILabel? m_name, m_desc, m_counter, m_steps, m_rewardExp, m_progressBarLabel, m_rewardClanWarSupply;
    [Serialize] private UILabel? m_desc_Event, m_counter_Event, m_timer_Event;
    [Serialize] private UITexture? m_icon;
    [Serialize] private List<ItemWidget> m_reward = [];

    /// <summary>The cards of a chain, which has so many at most.</summary>
    [Serialize] private List<ItemWidget> questSetRewards = [];
    [Serialize] private UISlicedProgressBar? m_expProgressBar;
    [Serialize] private SceneObject? m_rewardExpParent, m_rewardClanWarSupplyParent, m_completedBackground, m_progressBackground;

    /// <summary>Lit while there is something to claim.</summary>
    [Serialize] private SceneObject? m_readyGround;
    [Serialize] private SceneObject? m_dailyMark, m_default, m_event, m_claimed;
    [Serialize] private Form? m_newMark;
    [Serialize] private List<SceneObject> m_regular = [], m_newPlayers = [];
    [Serialize] private Color m_activeColor, m_claimedColor, m_soonColor, m_reachedColor;

    /// <summary>
    /// True for a limited quest that has an end. It decides which of the two looks is active and
    /// which of the two counters gets the text.
    /// </summary>
    private bool HasEventLook => Quest?.Data is TimeLimitedQuest { IsInfinite: false };

    /// <summary>
    /// Needs SetContent to have run: Mode starts as Quest while Quest is still null, and FillQuest
    /// would fail on it.
    /// </summary>
    public void UpdateContent()
    {
        // The row may have served a quest whose mark was just being animated. Without the stop and
        // the full alpha, the next new quest could show a mark half faded or still moving.
        m_newMark?.StopAnimation(recursive: false);
        m_newMark?.Alpha = 1;
        // A row that stands outside a quest window has no mode to follow and leaves these parts as
        // they are.
        if (Window is { } window)
        {
            m_regular.ForEach(part => part.SetActive(window.Mode == QuestsWindow.EMode.Regular));
            m_newPlayers.ForEach(part => part.SetActive(window.Mode == QuestsWindow.EMode.NewPlayer));
        }

        m_default?.SetActive(!HasEventLook);
        m_event?.SetActive(HasEventLook);
        // A daily limited quest keeps the event look but shows no timer.
        UIHelper.SetActiveIfNotNull(m_timer_Event, Quest?.Data is NewPlayerQuest or TimeLimitedQuest { IsInfinite: false, IsDaily: false });
        UIHelper.SetActiveIfNotNull(m_newMark, Quest is { IsNew: true });
        m_dailyMark?.SetActive(Mode is SlotMode.Subscription or SlotMode.Subscription_Store);
        m_claimed?.SetActive(QuestChain?.IsCompleted() == true);
        m_lastTimerUpdate = Time.real;
        switch (Mode)
        {
            case SlotMode.Quest:
                FillQuest(Quest!);
                break;
            case SlotMode.Achievement:
                FillAchievement(Achievement!);
                break;
            case SlotMode.QuestChain:
                FillChain(QuestChain!);
                break;
            case SlotMode.Subscription:
                Write("", TextStorage.GetText("Subscription_Status", IAPStoreSubscrWidget.RestOf(Subscription!)), SUBSCRIPTION_ICON);
                Pay(Subscription!.Items, experience: 0);
                break;
            default:
                // Also reached by a record of no known type: IAPStoreSlot is null then, so the
                // offer is for 0 days and pays nothing.
                string duration = IAPStoreSubscrWidget.DurationOf(IAPStoreSlot?.SubscriptionDays ?? 0);
                Write("", TextStorage.GetText("Subscription_Offer", duration), SUBSCRIPTION_ICON);
                Pay(IAPStoreSlot?.Item is { } item ? [item] : [], experience: 0);
                break;
        }

        UpdateTimer();
        SetCounter();
        SetButton();
        ApplyTables();
    }

    /// <returns>False when the quest's time is over.</returns>
    public bool UpdateTimer()
    {
        // Noted before any return, so that OnUpdate waits a full second before it asks again, even
        // when the time is over.
        m_lastTimerUpdate = Time.real;
        int? left = Quest?.Data switch
        {
            TimeLimitedQuest { IsInfinite: false } limited => limited.MaxTime - TimeManager.CurrentTimeGMT0,
            NewPlayerQuest newcomer => newcomer.GetTimeLeft(),
            _ => null,
        };
        // The pattern matches null as well as zero and below. A quest without a limit has null and
        // returns true; one with 0 or -5 seconds left returns false, and the label keeps its last
        // text.
        if (left is not > 0)
            return left is null;

        string timer = TimeFormatter.GetTimerString(left.Value);
        // Strictly less than an hour: 3599 seconds are coloured, 3600 are not.
        UIHelper.SetTextIfNotNull(m_timer_Event, left < SOON_SECONDS ? UIHelper.GetColoredText(timer, m_soonColor) : timer);
        return true;
    }

    /// <summary>
    /// Takes count and target by mode and writes them to the counter, the bar and the bar's label.
    /// Achievements pass through GetShownProgress first: for a goal of 100 that shows its last 10
    /// steps, a count of 95 becomes 5 of 10, and one of 80 becomes 0 of 10.
    /// </summary>
    public void SetCounter()
    {
        (double count, int target) = Mode switch
        {
            SlotMode.Quest => (Quest!.CurrentCount, Quest.TargetCount),
            SlotMode.Achievement => GetShownProgress(Achievement!.Count, Achievement.GetCurrentGoal()),
            SlotMode.QuestChain => (QuestChain!.Count, ShownGoal(QuestChain)?.Count ?? 0),
            _ => (0, 0),
        };
        // The count is capped at the target here, so 15 of 10 reads 10/10. A quest with a target
        // of 1 gets an empty text, while an achievement with the same target still reads 0/1.
        string text = GetProgressText(Mode, count, target);
        if (Mode == SlotMode.QuestChain)
        {
            // A chain replaces the text above with its own sentence. Its count isn't capped, so 12
            // of 10 shows the 12, coloured as reached.
            string reached = Figures.Grouped((long)count);
            text =
                TextStorage.GetText(LOC_PROGRESS_KEY, count >= target ? UIHelper.GetColoredText(reached, m_reachedColor) : reached, target);
        }

        // Writes an empty text to the counter of the look not in use, so a reused row can't keep
        // an old figure there.
        UIHelper.SetTextIfNotNull(m_counter, HasEventLook ? "" : text);
        UIHelper.SetTextIfNotNull(m_counter_Event, HasEventLook ? text : "");
        UIHelper.SetActiveIfNotNull(m_expProgressBar, text.Length > 0);
        // The count is a double, so 30 of 120 gives 0.25 and not the 0 of a whole-number division.
        m_expProgressBar?.SetValue((float)(count / target));
        UIHelper.SetTextByIdIfNotNull(m_progressBarLabel, "Common_Exp", count, target);
    }

    /// <summary>
    /// Shows what the player can do now: go on, claim, or neither. It reads the state of the record
    /// afresh and keeps nothing, so it can be called again after that state has changed.
    /// </summary>
    public void SetButton()
    {
        switch (Mode)
        {
            case SlotMode.Quest:
                // A quest that is neither active nor completed has no button at all. That is the
                // case of a claimed gift of Fuel, which stays in the list.
                m_goButton.obj.SetActive(Quest!.State == QuestStates.State.Active);
                EnableClaimButton(Quest.State == QuestStates.State.Completed);
                SetCompletedBackground(Quest.State == QuestStates.State.Active);
                break;
            case SlotMode.Achievement:
                bool canClaim = Achievement!.CanClaim();
                // An achievement has one of the two buttons at any time, as both follow from the
                // same answer.
                m_goButton.obj.SetActive(!canClaim);
                EnableClaimButton(canClaim);
                SetCompletedBackground(canClaim);
                break;
            case SlotMode.Subscription:
                m_goButton.obj.SetActive(false);
                EnableClaimButton(Subscription!.CanClaim);
                SetCompletedBackground(Subscription.CanClaim);
                break;
            case SlotMode.Subscription_Store:
                m_goButton.obj.SetActive(true);
                EnableClaimButton(false);
                SetCompletedBackground(false);
                break;
            case SlotMode.QuestChain:
                bool isReached = QuestChain!.CanClaim();
                bool isCompleted = QuestChain.IsCompleted();
                // A finished chain shows neither button, even if its last goal still counts as
                // reached.
                m_goButton.obj.SetActive(!isReached && !isCompleted);
                EnableClaimButton(isReached && !isCompleted);
                m_expProgressBar?.color = isReached || isCompleted ? m_claimedColor : m_activeColor;
                break;
        }
    }

    /// <summary>
    /// Chains use cards of their own, fixed in number; the other modes let InitWidgets match the
    /// cards to the packs.
    /// </summary>
    public void SetRewards(List<SecureItemPack> packs)
    {
        if (Mode != SlotMode.QuestChain)
        {
            UIHelper.InitWidgets(m_reward, packs.Count, (i, card) => card.SetContent(packs[i]));
            return;
        }

        // Runs over the cards and not the packs: with 2 packs and 4 cards the last two are hidden,
        // while packs beyond the last card aren't shown.
        for (int i = 0; i < questSetRewards.Count; i++)
        {
            questSetRewards[i].obj.SetActive(i < packs.Count);
            if (i < packs.Count)
                questSetRewards[i].SetContent(packs[i]);
        }
    }

    /// <summary>Some goals show only their last steps.</summary>
    internal static (double Count, int Target) GetShownProgress(long count, AchievementGoal? goal) => goal switch
    {
        null => (count, 0),
        { UiCount: > 0 } when goal.UiCount < goal.Count => (Math.Max(0, count - (goal.Count - goal.UiCount)), goal.UiCount),
        _ => (count, goal.Count),
    };

    /// <summary>
    /// Empty where nothing is counted: a quest of one step is either done or not.
    /// </summary>
    internal static string GetProgressText(SlotMode mode, double count, int target) => target > (mode == SlotMode.Quest ? 1 : 0)
        ? Figures.Text($"{Reached(Math.Min(count, target))}/{target}")
        : "";

    private static string Reached(double count) =>
        count < LONGEST_COUNT ? Figures.Grouped((long)count) : Figures.Text($"{(float)count:G7}");

    /// <summary>The goal that the chain is at; its last one when it is done.</summary>
    internal static QuestGoal? ShownGoal(QuestsChainState chain) =>
        chain.IsCompleted() ? chain.Data?.Goals.LastOrDefault() : chain.GetCurrentGoal();

    /// <summary>Many goals go without a name.</summary>
    private static string? NameOf(LocalizedString? name) => name?.FindStringForCurrentLanguage();

    /// <summary>A sprint and its marathon may ask for the same.</summary>
    private static string GroupOf(BaseQuest? quest) => quest switch
    {
        BattlepassDailyQuest => TextStorage.GetText("QuestSlot_Sprint"),
        BattlepassWeeklyQuest => TextStorage.GetText("QuestSlot_Marathon"),
        _ => "",
    };

    /// <summary>
    /// The reward comes from QuestHelper.GetPay, which adds the season's steps to the configured
    /// packs. A quest without data gets an empty list and no experience.
    /// </summary>
    private void FillQuest(QuestState quest)
    {
        BaseQuest? data = quest.Data;
        Write("", data?.Description.GetStringForCurrentLanguage(), quest.GetIcon());
        UIHelper.SetTextIfNotNull(m_steps, GroupOf(data));
        // Without news of a clan war the comparison with true fails on null, and no supply is
        // promised. Gifts of Fuel never show any.
        bool suppliesClan = !quest.IsStaminaQuest
            && ClanWarStateObserverTask.ClanWarInfo?.CanEarnSupplyNow(TimeManager.CurrentTimeGMT0) == true;
        // Must come before the supply is shown, because Pay hides that part for every mode.
        Pay(data is null ? [] : QuestHelper.GetPay(data), data?.RewardExp ?? 0);
        m_rewardClanWarSupplyParent?.SetActive(suppliesClan);
        UIHelper.SetTextIfNotNull(m_rewardClanWarSupply, GeneralData.Current.ClanWar.SupplyQuestReward);
    }

    private void FillAchievement(AchievementState achievement)
    {
        // May be null; the texts and rewards below then fall back to nothing. An achievement for
        // attaching a network takes its texts from the storage and only its rewards from the goal.
        AchievementGoal? goal = achievement.GetCurrentGoal();
        bool isAttachment = achievement.Condition is AttachNetworkCondition;
        Write(
            isAttachment ? TextStorage.GetText("Achievement_AttachGooglePlay_Name") : NameOf(goal?.Name),
            isAttachment ? TextStorage.GetText("Achievement_AttachGooglePlay_Desc") : goal?.Description.GetStringForCurrentLanguage(),
            achievement.GetIcon());
        Pay(goal?.Reward ?? [], goal?.RewardExp ?? 0);
    }

    private void FillChain(QuestsChainState chain)
    {
        // For a completed chain this is the last goal, so the row goes on showing what was reached
        // and paid.
        QuestGoal? goal = ShownGoal(chain);
        string description = chain.Data?.Description.GetStringForCurrentLanguage() ?? "";
        // Replaces only the literal {0}, so other braces in a translation do no harm as they would
        // in a format call. With a goal of 50, "Win {0} battles" becomes "Win 50 battles"; without
        // a goal the place stays empty.
        Write(NameOf(goal?.Name), description.Replace("{0}", Figures.Text($"{goal?.Count}")), chain.GetIcon());
        // IndexOf counts from zero, so the first of five goals is step 1 of 5. Without a goal the
        // step is 0.
        UIHelper.SetTextByIdIfNotNull(m_steps, LOC_STEP_KEY, (goal is null ? 0 : chain.Data!.Goals.IndexOf(goal)) + 1,
            chain.Data?.Goals.Count);
        Pay(QuestHelper.WithSteps(chain.GetGoalRewards(goal), goal?.BattlepassRewardExp ?? 0), goal?.RewardExp ?? 0);
    }

    /// <summary>
    /// Both descriptions get the same text, since UpdateContent alone decides which look is
    /// visible. An empty title hides its label.
    /// </summary>
    private void Write(string? title, string? description, string icon)
    {
        UIHelper.SetActiveIfNotNull(m_name, !string.IsNullOrEmpty(title));
        m_name?.text = title ?? "";
        m_desc?.text = description ?? "";
        m_desc_Event?.text = description ?? "";
        UIHelper.SetTextureIfNotNull(m_icon, icon);
    }

    /// <summary>
    /// Used by all modes, which is why it also hides the clan supply: a row that last showed a
    /// quest would otherwise keep it. FillQuest switches it on again afterwards.
    /// </summary>
    private void Pay(List<SecureItemPack> rewards, int experience)
    {
        SetRewards(rewards);
        m_rewardExpParent?.SetActive(experience > 0);
        UIHelper.SetTextIfNotNull(m_rewardExp, experience);
        m_rewardClanWarSupplyParent?.SetActive(false);
    }
}
