namespace Game.UI;

/// <summary>The tab of a perk, with what it adds to all ships.</summary>
public sealed class CrewPerkCheckboxWidget : UICheckbox
{
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_percent = null!;

    /// <summary>One for each perk, of which one shows.</summary>
    [Serialize] private List<Sprite> m_icons = [];

    private CrewMemberPerk m_perk;

    public void Setup(CrewMemberPerk perk)
    {
        m_perk = perk;
        for (int i = 0; i < m_icons.Count; i++)
            m_icons[i].obj.SetActive(i == (int)perk);
        UpdateContent();
    }

    public void UpdateContent()
    {
        m_name.text = m_perk.GetName();
        m_percent.text = Figures.Text($"+{Figures.Exact(PlayerData.Current.Crew.GetTotalPerkBonusPercent(m_perk))}%");
    }
}
