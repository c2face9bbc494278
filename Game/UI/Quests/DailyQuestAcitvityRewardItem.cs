namespace Game.UI;

/// <summary>A step on a track of activity points. A tap on its card says what it pays, until that can be taken.</summary>
public sealed class DailyQuestAcitvityRewardItem : Form
{
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private UIButton2 _button = null!;
    [Serialize] private UILabel _requiredPointsText = null!;
    [Serialize] private SceneObject _notification = null!, m_claimed = null!, m_reached = null!;

    /// <summary>Where it stands along the track, from 0 to 1.</summary>
    [Serialize] private float m_place;

    public DailyQuestActivityRewardData Data { get; private set; } = new();

    /// <summary>Its place in the configuration.</summary>
    public int Index { get; private set; }

    public QuestActivityTypes Type { get; private set; }
    public float Place => m_place;

    private QuestsActivityState State => DailyQuestsWindow.StateOf(Type);

    public void Init(DailyQuestActivityRewardData data, int index, QuestActivityTypes type)
    {
        Data = data;
        Index = index;
        Type = type;
        bool canClaim = State.CanClaimReward(data, index);
        _requiredPointsText.text = Figures.Grouped(data.AcitivityPoints);
        m_item.SetContent(data.Item);
        m_claimed.SetActive(State.ClaimedRewardIndexes.Contains(index));
        m_reached.SetActive(State.ActivityPoints >= data.AcitivityPoints);
        _notification.SetActive(canClaim);
        _button.obj.SetActive(canClaim);
    }

    protected override void OnInit() => _button.OnAction = Claim;

    private void Claim()
    {
        if (State.ClaimReward(Data, Index) is not { Count: > 0 } rewards)
            return;

        PaidRewards.Show(rewards, DailyQuestsWindow.Open);
        DailyQuestsWindow.Close();
    }
}
