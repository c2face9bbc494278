/*
 * Draws one row for either a quest or a check-in day, depending on which SetData is called. Both
 * go through ShowProgress and ShowButton, so a reused row has its earlier look overwritten.
 * SetState must precede the quest version, which depends on the stored progress flag.
 */
using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.UI;

/// <summary>One gift of the activities: what it is for, and the button that claims it.</summary>
public sealed class InGameActivityItem : Form
{
    [Serialize] private UILabel m_headerText = null!, m_progressText = null!;
    [Serialize] private UISlicedProgressBar m_progressBar = null!;
    [Serialize] private SceneObject m_oddGround = null!, m_readyGround = null!, m_claimed = null!;
    [Serialize] private UIButton2 m_actionButton = null!;
    [Serialize] private List<ItemWidget> m_rewards = [];

    private bool m_hasProgress;

    public void SetState(InGameActivityCategoryInfo info, bool isOdd)
    {
        m_hasProgress = info.HasProgress;
        m_oddGround.SetActive(isOdd);
    }

    public void SetData(Quest quest, QuestType questType, Action<ExtendedQuestState> onClaim)
    {
        ExtendedQuestState? state = QuestStates.Instance?.GetExtendedQuestState(questType, quest.Id);
        m_headerText.text = quest.Description.GetStringForCurrentLanguage();
        ShowProgress(m_hasProgress, state?.CurrentCount ?? 0, quest.TargetCount);
        ShowButton(state?.State == QuestStates.State.Completed, state?.State == QuestStates.State.Claimed);
        m_actionButton.OnAction = () =>
        {
            // The state is read again at the press, so a quest claimed since the row was filled
            // does not reach onClaim.
            if (state is { State: QuestStates.State.Completed })
                onClaim(state);
        };
        UIHelper.InitWidgets(m_rewards, quest.Reward.Count, (i, card) => card.SetContent(quest.Reward[i]));
    }

    public void SetData(DailyCheckInRewardInfo info, Action onClaim)
    {
        DailyReward reward = info.Reward;
        // A VIPLevel of 0 on the reward means no bonus; otherwise the player needs at least that
        // level.
        bool isMultiplied = reward.VIPLevel > 0 && PlayerData.Current.VIPLevel >= reward.VIPLevel;
        m_headerText.SetTextById("InGameActivity_DailyCheckIn_Header_Format", info.RewardIndex + 1);
        // The progress is hidden, but the bar's value is still computed, so the target is 1 to
        // keep the division defined.
        ShowProgress(isShown: false, 0, 1);
        ShowButton(info.IsClaimable, info.IsCollected);
        m_actionButton.OnAction = onClaim;
        // A day has exactly one card. With 50 items and a coefficient of 2, a player who qualifies
        // sees 100.
        UIHelper.InitWidgets(m_rewards, 1, (_, card) =>
            card.SetContent(reward.Item.Id, isMultiplied ? Saturating.Multiply(reward.Item.Count, reward.VIPCoeff) : reward.Item.Count));
    }

    private void ShowProgress(bool isShown, long count, int target)
    {
        m_progressText.obj.SetActive(isShown);
        m_progressBar.obj.SetActive(isShown);
        m_progressText.text = Figures.Text($"{count}/{target}");
        // The cast comes before the division, so 3 of 4 gives 0.75 and not 0.
        m_progressBar.SetValue((float)count / target);
    }

    /// <summary>
    /// A quest still in progress is neither claimable nor claimed: its button stays visible but
    /// disabled.
    /// </summary>
    private void ShowButton(bool canClaim, bool isClaimed)
    {
        m_actionButton.isEnabled = canClaim;
        m_actionButton.obj.SetActive(!isClaimed);
        m_claimed.SetActive(isClaimed);
        m_readyGround.SetActive(canClaim);
    }
}
