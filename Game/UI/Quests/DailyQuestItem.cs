/*
 * Fills one row of the day's list from a quest and its state, and handles the row's two buttons.
 * SetData stores the quest, which both handlers read only when tapped, so the same row can be
 * filled again for another quest. The go button closes the window and starts the transition of the
 * quest's condition. Claim takes the reward and redraws the row, then either refreshes the window
 * at once or shows the rewards first.
 */
namespace Game.UI;

/// <summary>A quest of the day.</summary>
public sealed class DailyQuestItem : Form
{
    [Serialize] private UIButton2 m_goButton = null!, m_claimButton = null!;
    [Serialize] private SceneObject m_claimed = null!, m_readyGround = null!;
    [Serialize] private UITexture m_icon = null!;
    [Serialize] private UILabel _headerText = null!, _progressText = null!;
    [Serialize] private ActivityPointsWidget m_activityPoints = null!;
    [Serialize] private UISlicedProgressBar m_progressBar = null!;
    [Serialize] private List<ItemWidget> m_rewards = [];
    [Serialize] private float m_claimedAlpha = 0.5f;
    [Serialize] private Color m_activeColor, m_reachedColor;

    private Quest? quest;

    public void SetData(Quest shown)
    {
        quest = shown;
        ExtendedQuestState? state = DailyQuestsWindow.StateOf(shown);
        // A quest without a state counts as active with no progress, so the row shows 0 of the
        // target and the go button.
        QuestStates.State progress = state?.State ?? QuestStates.State.Active;
        _headerText.text = shown.Description.GetStringForCurrentLanguage();
        m_icon.textureName = state?.GetIcon();
        _progressText.text = Figures.Text($"{state?.CurrentCount ?? 0}/{shown.TargetCount}");
        // The cast comes before the division: 3 of 4 fills 0.75 of the bar, where whole numbers
        // would give 0.
        m_progressBar.SetValue((float)(state?.CurrentCount ?? 0) / shown.TargetCount);
        bool isReached = progress != QuestStates.State.Active;
        m_icon.color = m_progressBar.color = isReached ? m_reachedColor : m_activeColor;
        _progressText.color = isReached ? m_reachedColor : Color.white;
        m_claimButton.obj.SetActive(progress == QuestStates.State.Completed);
        m_readyGround.SetActive(progress == QuestStates.State.Completed);
        m_goButton.obj.SetActive(progress == QuestStates.State.Active);
        m_claimed.SetActive(progress == QuestStates.State.Claimed);
        Alpha = progress == QuestStates.State.Claimed ? m_claimedAlpha : 1;

        m_activityPoints.obj.SetActive(shown.ActivityPoints > 0);
        m_activityPoints.SetContent(shown.ActivityPoints);
        List<SecureItemPack> rewards = QuestHelper.WithExperience(shown.Reward, shown.RewardExp);
        UIHelper.InitWidgets(m_rewards, rewards.Count, (i, card) => card.SetContent(rewards[i]));
    }

    protected override void OnInit()
    {
        m_claimButton.OnAction = Claim;
        m_goButton.OnAction = () =>
        {
            DailyQuestsWindow.Close();

            // A destination that the server names is for the other pages.
            quest?.Condition?.StartTransition();
        };
    }

    private static IEnumerator OpenNewMode()
    {
        // Lets the current frame end, and goes on to the tutorial only if the data is initialised
        // by then.
        yield return Wait.frameEnd;
        if (DataSync.IsInit)
            TutorialLogic.Current.OnLobbyLoaded();
    }

    private void Claim()
    {
        if (quest is null || DailyQuestsWindow.StateOf(quest)?.Claim() is not { } rewards)
            return;

        SetData(quest);
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ClaimDailyReward);
        if (rewards.Count == 0)
        {
            // There are no items to show and the window is still active, so Open just runs its
            // OnShow, which rebuilds the list.
            DailyQuestsWindow.Open();
            return;
        }

        // The experience may have opened a mode, which the lobby presents before anything else.
        bool isModeUnlocked = PlayerData.Current.NewModeUnlocked;
        PaidRewards.Show(QuestHelper.WithExperience(rewards, quest.RewardExp), () =>
        {
            if (isModeUnlocked)
                TaskManager.Instance.Host.StartRoutine(OpenNewMode());
            else
                DailyQuestsWindow.Open();
        });
        // The window makes way for the rewards; the callback above opens it again, unless a new
        // mode goes first.
        DailyQuestsWindow.Close();
    }
}
