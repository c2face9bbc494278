/*
 * Shows the day's quests as rows, and a daily and a weekly track of activity points whose steps
 * hold chests. Showing the window, or the start of a day while it listens, runs UpdateData, which
 * refreshes the quest states first and then fills both tracks and the rows. The static members
 * need no open window: StateOf gives rows and chests their state, while the checks for unclaimed
 * rewards and ClaimActivityRewards work on the player's data directly. Open and Close first look
 * whether the window is active.
 */
using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.UI;

/// <summary>The quests of the day, and what the activity of a day and of a week pays besides.</summary>
public sealed class DailyQuestsWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UIButton2 _closeButton = null!;
    [Serialize] private UILabel _dailyActivityPointsText = null!, _weeklyActivityPointsText = null!;
    [Serialize] private UISlicedProgressBar m_dailyTrack = null!, m_weeklyTrack = null!;

    /// <summary>From the last step down to the first, as the track stands.</summary>
    [Serialize] private List<DailyQuestAcitvityRewardItem> _dailyActivityRewards = [];
    /// <summary>
    /// Held from the first step up, unlike the daily list, so UpdateData passes it on unreversed.
    /// </summary>
    [Serialize] private List<DailyQuestAcitvityRewardItem> _weeklyActivityRewards = [];
    [Serialize] private ScrollView scrollRect = null!;
    [Serialize] private List<DailyQuestItem> m_questItems = [];

    public static DailyQuestsWindow Instance => UICore.Instance.GetWindow<DailyQuestsWindow>();

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static PlayerParams Levels => GameParamsStorage.Player;

    public static void Open()
    {
        // An active window is shown anew in place, with fresh data and its scroll reset, and no
        // second one is pushed.
        if (UICore.Instance.WindowIsActive<DailyQuestsWindow>())
            Instance.OnShow();
        else
            WindowStack.Create().Push<DailyQuestsWindow>();
    }

    public static new void Close()
    {
        // The cast reaches the inherited Close, which this static method hides; when the window is
        // not active, nothing happens.
        if (UICore.Instance.WindowIsActive<DailyQuestsWindow>())
            ((Window)Instance).Close();
    }

    /// <summary>A chest of the two tracks, or the reward of a quest, waits.</summary>
    public static bool HasUnclaimedReward() =>
        HasUnclaimedActivityReward(QuestActivityTypes.Daily) || HasUnclaimedActivityReward(QuestActivityTypes.Weekly)
            || HasUnclaimedDailyQuestReward();

    /// <summary>
    /// A chest is known by its position in Rewards, the same index that ClaimedRewardIndexes holds,
    /// so a change in the order of that array would shift which chests count as claimed.
    /// </summary>
    public static bool HasUnclaimedActivityReward(QuestActivityTypes type)
    {
        QuestsActivityState state = StateOf(type);
        state.UpdateState();
        return state.Rewards.Index().Any(chest => state.CanClaimReward(chest.Item, chest.Index));
    }

    /// <summary>Claims each chest of a track that is reached.</summary>
    public static void ClaimActivityRewards(QuestActivityTypes type)
    {
        QuestsActivityState state = StateOf(type);
        state.UpdateState();
        foreach ((int index, DailyQuestActivityRewardData chest) in state.Rewards.Index())
        {
            // What ClaimReward returns is dropped here, so this method shows the player nothing of
            // what was paid.
            if (state.CanClaimReward(chest, index))
                state.ClaimReward(chest, index);
        }
    }

    /// <summary>
    /// Quests that CanShowQuest hides are left out, or this would report a reward that has no row
    /// to claim it from.
    /// </summary>
    public static bool HasUnclaimedDailyQuestReward() =>
        QuestStates.Instance is { } quests && quests.GetExtendedQuestData(QuestType.DailyQuests) is { } data
        && data.QuestList.Exists(quest => CanShowQuest(quest) && StateOf(quest)?.State == QuestStates.State.Completed);

    /// <summary>Quests of modes that are still closed stay out of the list.</summary>
    public static bool CanShowQuest(Quest quest) => PlayerData.Current.Level >= quest.Condition switch
    {
        CollectSpaceLootCondition => Levels.SpaceLootPlayerLevel,
        BeginBattleOfTypeCondition battle => Levels.GetBattleLevel(battle.BattleType, battle.ChallengeMode),
        _ => 0,
    };

    public void UpdateData()
    {
        // After midnight the points of the new day must not stand beside the quests of the old one.
        QuestStates.Instance?.UpdateQuests();
        // Enumerable.Reverse leaves the serialized list as it is, where List.Reverse would turn it
        // round at each refresh. With five chests, the fifth in the list gets reward 0.
        UpdateActivity(QuestActivityTypes.Daily, _dailyActivityPointsText, m_dailyTrack, [.. Enumerable.Reverse(_dailyActivityRewards)]);
        UpdateActivity(QuestActivityTypes.Weekly, _weeklyActivityPointsText, m_weeklyTrack, _weeklyActivityRewards);
        UpdateQuests();
    }

    internal static QuestsActivityState StateOf(QuestActivityTypes type) =>
        type == QuestActivityTypes.Daily ? PlayerData.Current.QuestsDailyActivityState : PlayerData.Current.QuestsWeeklyActivityState;

    internal static ExtendedQuestState? StateOf(Quest quest) =>
        QuestStates.Instance?.GetExtendedQuestState(QuestType.DailyQuests, quest.Id);

    protected override void OnInit()
    {
        _closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, _closeButton);
    }

    protected override void OnShow()
    {
        Listen(() => DailyLogicTimer.OnDayStart += UpdateData, () => DailyLogicTimer.OnDayStart -= UpdateData);
        UpdateData();
        // Done on showing and not in UpdateData, so a refresh at the start of a day does not reset
        // the scroll.
        scrollRect.ResetPosition();
    }

    [Sample]
    private static void Typical(DailyQuestsWindow window)
    {
        SampleQuests.Prepare();
        StateOf(QuestActivityTypes.Daily).Reset();
        StateOf(QuestActivityTypes.Weekly).Reset();
        StateOf(QuestActivityTypes.Daily).AddActivityPoints(80);
        StateOf(QuestActivityTypes.Weekly).AddActivityPoints(310);
        StateOf(QuestActivityTypes.Daily).ClaimedRewardIndexes.Add(0);
        StateOf(QuestActivityTypes.Weekly).ClaimedRewardIndexes.Add(0);
    }

    private static void UpdateActivity(
        QuestActivityTypes type, UILabel points, UISlicedProgressBar track, List<DailyQuestAcitvityRewardItem> chests)
    {
        QuestsActivityState state = StateOf(type);
        state.UpdateState();
        points.text = Figures.Grouped(state.ActivityPoints);

        DailyQuestActivityRewardData[] rewards = state.Rewards;
        // The shorter side sets the count, so surplus rewards or cards are passed over and no
        // index runs out of range.
        int count = Math.Min(rewards.Length, chests.Count);
        for (int i = 0; i < count; i++)
            chests[i].Init(rewards[i], i, type);
        List<(float, int)> places = [.. chests.Take(count).Select((chest, i) => (chest.Place, rewards[i].AcitivityPoints))];
        // FindIndex gives the first step whose points are not yet exceeded: with steps at 20, 40
        // and 60, 40 points give 1, 50 give 2, and 70 give -1.
        track.SetValue(QuestsSetWindow.GetBarValue(places,
            Array.FindIndex(rewards, reward => reward.AcitivityPoints >= state.ActivityPoints), state.ActivityPoints));
    }

    private void UpdateQuests()
    {
        List<Quest> quests = QuestStates.Instance?.GetExtendedQuestData(QuestType.DailyQuests) is { } data
            ? InGameActivitiesWindow.GetQuestRows(data, QuestStates.State.Completed, QuestStates.State.Active, QuestStates.State.Claimed)
            : [];
        // Runs before the rows are laid out, since their count and the index i both refer to the
        // filtered list.
        quests.RemoveAll(quest => !CanShowQuest(quest));
        UIHelper.InitWidgets(m_questItems, quests.Count, (i, row) => row.SetData(quests[i]));
    }
}
