/*
 * Fills one column of the crew for a single perk. Setup chooses the perk, colours the column and
 * deals its officers out to the cards; after that UpdateContent refreshes the figures and the
 * cards without dealing them again. A change in who belongs to the perk therefore needs Setup,
 * while new levels need only UpdateContent.
 */
namespace Game.UI;

/// <summary>A column of the crew: what its perk gives of what it could, and the officers who serve it.</summary>
public sealed class CrewPerkWidget : Form
{
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UISlicedProgressBar m_progressBar = null!;
    [Serialize] private UILabel m_totalPercent = null!;
    [Serialize] private UILabel m_description = null!;

    /// <summary>The first is the pattern for the others.</summary>
    [Serialize] private List<CrewMemberWidget> m_members = [];

    /// <summary>One for each perk.</summary>
    [Serialize] private List<Color> m_perkColors = [];

    /// <summary>Take the perk's colour too.</summary>
    [Serialize] private List<Widget> m_lights = [];

    public CrewMemberPerk Perk { get; private set; }

    private static Crew Crew => PlayerData.Current.Crew;

    /// <summary>
    /// Most perks give one line with their total. The tactical one raises three separate values, so
    /// each is summed over its officers and turned from a fraction into percent: 0.02 and 0.03 give
    /// +5%.
    /// </summary>
    public static string GetPerkDescription(CrewMemberPerk perk)
    {
        if (perk != CrewMemberPerk.TacticalAbilities)
            return Line(perk.GetName(), Crew.GetTotalPerkBonusPercent(perk));

        List<CrewMember> members = Crew.GetMembersWithPerk(perk);
        return string.Join("   ",
            Line(TextStorage.GetText("CrewWindow_Perk_TacticalAbilities_CritChance"), members.Sum(member => member.CritChanceBonus) * 100),
            Line(TextStorage.GetText("CrewWindow_Perk_TacticalAbilities_DodgeChance"),
                members.Sum(member => member.DodgeChanceBonus) * 100),
            Line(TextStorage.GetText("CrewWindow_Perk_TacticalAbilities_DamageResist"),
                members.Sum(member => member.DamageResistBonus) * 100));
    }

    public void Setup(CrewMemberPerk perk)
    {
        Perk = perk;
        // A perk with no colour in the list, or one with zero alpha, gets white.
        Color color = m_perkColors.ElementAtOrDefault((int)perk) is { a: > 0 } own ? own : Color.white;
        m_progressBar.color = color;
        // Each light keeps its own alpha and takes only the hue.
        m_lights.ForEach(light => light.color = color.WithAlpha(light.color.a));
        // Sorted by rank, so the cards run from the lowest rank up. Every officer here must have
        // his data.
        List<CrewMember> members = [.. Crew.GetMembersWithPerk(perk).OrderBy(member => member.Data!.Rank)];
        UIHelper.InitWidgets(m_members, members.Count, (index, card) => card.Setup(members[index]), rename: true);
        UpdatePerkInfo();
    }

    public void UpdateContent()
    {
        UpdatePerkInfo();
        UpdateMembers();
    }

    public void UpdatePerkInfo()
    {
        float total = Crew.GetTotalPerkBonusPercent(Perk), max = Crew.GetMaxPerkPercent(Perk);
        m_name.text = Perk.GetName();
        m_progressBar.SetValue(Figures.Share(total, max));
        m_totalPercent.text = Figures.Text($"{Figures.Exact(total)}% / {Figures.Exact(max)}%");
        m_description.text = GetPerkDescription(Perk);
    }

    public void UpdateMembers() => m_members.ForEach(card => card.UpdateContent());

    private static string Line(string name, float percent) =>
        TextStorage.GetText("Common_NamedValue", name, Figures.Text($"+{Figures.Exact(percent)}%"));
}
