/*
 * Displays a titled text with optional rewards, while derived classes decide how the claim is made
 * and remembered. Title, Description and Rewards must be set before the window is shown, since
 * OnShow copies them into the widgets. The collect button calls ClaimRewards, and Pay hands out
 * the goods. UpdateInterface has to run again whenever IsRewardRecieved changes, as nothing here
 * watches it.
 */
namespace Game.UI;

/// <summary>A story to read, with a reward that can be collected once.</summary>
public abstract class HistoryWindowBase : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UIButton2 m_close = null!, m_collectReward = null!;
    [Serialize] private UILabel m_descriptionLabel = null!, m_titleLabel = null!;
    [Serialize] private ScrollView m_scrollView = null!;
    [Serialize] private List<CollectableReward> m_rewardWidgets = [];
    [Serialize] private SceneObject m_rewardsGrid = null!, m_alreadyCollectedContainer = null!;

    public Action OnClose { get; set; } = () => { };
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";
    public List<SecureItemPack> Rewards { get; set; } = [];

    /// <summary>In seconds since the game's start.</summary>
    public int OpenTime { get; private set; }

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    public abstract bool IsRewardRecieved { get; set; }

    public abstract void ClaimRewards();

    public void UpdateInterface()
    {
        // Without rewards the grid, the button and the collected mark are all hidden, whatever
        // IsRewardRecieved says. With rewards, either the button or the mark is shown.
        bool hasRewards = Rewards.Count > 0, isReceived = IsRewardRecieved;
        m_rewardsGrid.SetActive(hasRewards);
        m_collectReward.obj.SetActive(hasRewards && !isReceived);
        m_alreadyCollectedContainer.SetActive(hasRewards && isReceived);
        if (hasRewards)
            UIHelper.InitWidgets(m_rewardWidgets, Rewards.Count, (i, card) => card.Initialize(Rewards[i], isReceived));
    }

    /// <summary>The caller has marked the reward as received.</summary>
    protected static void Pay(List<SecureItemPack> rewards)
    {
        // The goods are added and committed before the window is queued, so the payment does not
        // depend on the player seeing it.
        PlayerData.Current.Inventory.AddRange(rewards);
        DataSync.CommitAll();
        ModalWindowManager.Instance.AddModalTask<NewItemWindow>(window =>
        {
            window.Items = rewards;
            window.TitleLocalizationKey = "Common_Reward";
            window.CanWatchAds = false;
        });
    }

    protected override void OnInit()
    {
        // OnClose is looked up at the press, so it may be assigned after OnInit; it runs once
        // Close has been called.
        m_close.OnAction = () =>
        {
            Close();
            OnClose();
        };
        BindInputEvent(InputEvent.ButtonBack, m_close);
        m_collectReward.OnAction = ClaimRewards;
    }

    protected override void OnShow()
    {
        OpenTime = (int)Time.real;
        m_titleLabel.text = Title;
        m_descriptionLabel.text = Description;
        UpdateInterface();
        m_scrollView.ResetPosition();
    }
}
