namespace Game.UI;

/// <summary>How many missions are left until the salvagers find more, a dot for each.</summary>
public sealed class CampaignProgressCounter : Form
{
    [Serialize] private List<CampaignProgressCounterElement> m_items = [];
    [Serialize] private UILabel m_tooltip = null!;

    private int m_length;

    public int CurrentStepProgress => GetStepProgress(PlayerData.Current.CurrentMainMissionIndex, m_length);

    /// <summary>The missions won since the last step.</summary>
    /// <param name="missionIndex">Of the mission that comes next, counted from 1.</param>
    public static int GetStepProgress(int missionIndex, int length) => length == 0 ? missionIndex - 1 : (missionIndex - 1) % length;

    public void Init(int length)
    {
        m_length = length;
        bool campaignIsFinished = IsCampaignFinished();
        m_tooltip.SetTextById("SubscriptionWindow_LootNextLevelCondition", length);
        m_tooltip.obj.SetActive(!campaignIsFinished);
        UIHelper.InitWidgets(m_items, length,
            (index, dot) => dot.ChangeState(campaignIsFinished || CurrentStepProgress > index), rename: true);
    }

    private static bool IsCampaignFinished() =>
        EpisodeStorage.Instance.OrderedItems.LastOrDefault() is { } last
        && last.GetMainMission(last.MainMissionCount - 1) is { } mission
        && PlayerData.Current.IsMissionComplete(mission, MissionDifficulty.Normal);
}

/// <summary>A step of the campaign, taken or still to come.</summary>
public sealed class CampaignProgressCounterElement : Form
{
    [Serialize] private SceneObject m_active = null!, m_notActive = null!;

    public void Enable() => ChangeState(true);

    public void Disable() => ChangeState(false);

    public void ChangeState(bool isActive)
    {
        m_active.SetActive(isActive);
        m_notActive.SetActive(!isActive);
    }
}
