namespace Game.UI;

/// <summary>What can be done about a mission or a challenge. A briefing has a set for each look.</summary>
public sealed class BriefingButtonSet : Form
{
    [Serialize] private UIButton2 m_battleButton = null!;
    [Serialize] private UILabel m_stamina = null!;
    [Serialize] private RaidButton m_raid1 = null!, m_raid10 = null!;
    [Serialize] private UIButton2 m_intelButton = null!;

    public UIButton2 Battle => m_battleButton;
    public RaidButton Raid1 => m_raid1;
    public RaidButton Raid10 => m_raid10;
    public UIButton2 Intel => m_intelButton;

    public void ShowStamina(int cost)
    {
        m_stamina.transform.parent!.obj.SetActive(cost > 0);
        m_stamina.text = Figures.Grouped(cost);
    }
}
