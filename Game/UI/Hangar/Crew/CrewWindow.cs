/*
 * Keeps the perk tabs, the scrolling strip of columns and the selected perk in step. A click on a
 * tab goes through OnPerkChanged, which selects the perk and starts a spring towards its column.
 * In the other direction, OnWindowUpdate finds the column nearest the middle once no spring is
 * running, and checks its tab. OnRestart builds tabs and columns and must run before UpdateContent
 * can show a crew, so OnInit calls it. Cards call back into UpdateContent and PlayUpgradesFx when
 * an officer's training changes.
 */
namespace Game.UI;

/// <summary>
/// The fifteen officers, in a column for each perk. Tabs and columns follow each other: a tab glides the strip to its column,
/// and dragging the strip moves the tab.
/// </summary>
public sealed class CrewWindow : Window
{
    private const float SCROLL_STRENGTH = 6;

    /// <summary>
    /// Tabs and columns are built in this order, and UpdatePerkCheckboxes compares a tab's index
    /// with the perk's number, so the enum's values have to run from 0 without gaps.
    /// </summary>
    private static readonly CrewMemberPerk[] s_perks = Enum.GetValues<CrewMemberPerk>();

    // The first of each is the pattern for the others.
    [Serialize] private List<CrewPerkCheckboxWidget> m_perkCheckboxes = [];
    [Serialize] private List<CrewPerkWidget> m_perks = [];
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private UIButton2 m_rulesButton = null!;
    [Serialize] private UIButton2 m_ratingButton = null!;
    [Serialize] private ShipWindowUpgrades m_upgradesFx = null!;

    public CrewMemberPerk SelectedPerk { get; private set; }

    public void UpdateContent()
    {
        UpdatePerkCheckboxes(onlySetChecked: false);
        UpdatePerks();
    }

    /// <summary>
    /// With onlySetChecked the texts are left alone, which is enough when the strip has moved and
    /// no bonus has changed.
    /// </summary>
    public void UpdatePerkCheckboxes(bool onlySetChecked)
    {
        for (int i = 0; i < m_perkCheckboxes.Count; i++)
        {
            if (!onlySetChecked)
                m_perkCheckboxes[i].UpdateContent();
            if (i == (int)SelectedPerk)
                m_perkCheckboxes[i].setChecked(true);
        }
    }

    public void UpdatePerks() => m_perks.ForEach(column => column.UpdateContent());

    public void ScrollToSelectedPerk()
    {
        if (m_perks.Find(column => column.live && column.Perk == SelectedPerk) is not { } column)
            return;

        // The strip moves against the column's offset: with equal scales, a column 300 to the
        // right sends the strip 300 to the left.
        Vector3 way = m_scroll.InParent(new Vector2(DistanceToCentre(column), 0));
        Spring.Begin(m_scroll.obj, m_scroll.transform.localPosition - way, SCROLL_STRENGTH);
    }

    public void PlayUpgradesFx(Vector3 position, IReadOnlyList<ShipUpgradeText.Upgrade> upgrades)
    {
        Transform place = m_upgradesFx.transform;
        // Only x follows the officer's card; the effect keeps its own height.
        place.position = place.position with { x = position.x };
        m_upgradesFx.PlayUpgrades(upgrades);
    }

    /// <summary>Sets the columns up again, for another player's crew.</summary>
    public void OnRestart()
    {
        UIHelper.InitWidgets(m_perkCheckboxes, s_perks.Length, (index, tab) =>
        {
            tab.Setup(s_perks[index]);
            // Assigned, not added, so a second OnRestart leaves one handler on each tab.
            tab.onStateChange = (isChecked, source) => OnPerkChanged(s_perks[index], isChecked, source);
        }, rename: true);
        UIHelper.InitWidgets(m_perks, s_perks.Length, (index, column) => column.Setup(s_perks[index]), rename: true);
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(rules =>
        {
            rules.CurrentMode = RulesWindow.Mode.Rules;
            rules.HintId = HintStorage.Const.CrewRules?.Id ?? -1;
        });
        m_ratingButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.CrewTotalLevel);
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        OnRestart();
    }

    protected override void OnShow()
    {
        m_upgradesFx.Clear();
        // The cards show how much of the training currency is held, so the columns follow the
        // inventory while the window is shown. The second action undoes the first.
        Listen(() => Inventory.OnChanged += UpdatePerks, () => Inventory.OnChanged -= UpdatePerks);
    }

    protected override void OnFill() => UpdateContent();

    protected override void OnAfterShow() => UpdateStatusPanel();

    protected override void OnAfterHide() => UpdateStatusPanel();

    protected override void OnWindowUpdate()
    {
        // While the strip glides to a tab's column, others pass through its middle.
        if (CWindowState != WindowState.Active || m_scroll.Get<Spring>() is { enabled: true })
            return;

        CrewPerkWidget? nearest = null;
        foreach (CrewPerkWidget column in m_perks)
        {
            // The comparison is strict, so of two columns equally far from the middle the earlier
            // one wins.
            if (column.live && (nearest is null || MathF.Abs(DistanceToCentre(column)) < MathF.Abs(DistanceToCentre(nearest))))
                nearest = column;
        }

        // Without a change of perk nothing is touched, which spares the tabs a call in each frame.
        if (nearest is null || nearest.Perk == SelectedPerk)
            return;

        SelectedPerk = nearest.Perk;
        UpdatePerkCheckboxes(onlySetChecked: true);
    }

    [Sample]
    private static void Recruits(CrewWindow window) => SetLevels(0);

    /// <summary>
    /// Uses the officers at 0 and 3, so the crew must hold at least four.
    /// </summary>
    [Sample]
    private static void Training(CrewWindow window)
    {
        SetLevels(7);
        List<CrewMember> members = PlayerData.Current.Crew.Members;
        members[0].StartUpgrade(5000);
        members[3].StartUpgrade(1);
        members[3].BoostUpgrade(0);
    }

    [Sample]
    private static void Masters(CrewWindow window) => SetLevels(CrewStorage.Const.MaxLevel);

    private static void SetLevels(int level)
    {
        PlayerData.Current.Crew.Members.ForEach(member => member.Level = level);
        // Comes after the loop, so that the buff is worked out from all the new levels.
        PlayerData.Current.Crew.UpdateCrewBuff();
    }

    private static void UpdateStatusPanel()
    {
        if (UICore.Instance.WindowIsActive<StatusPanel>())
            UICore.Instance.GetWindow<StatusPanel>().UpdateContent();
    }

    private void OnPerkChanged(CrewMemberPerk perk, bool isChecked, UICheckbox.Source source)
    {
        // Only a click may move the strip. If a tab checked by OnWindowUpdate counted too, a drag
        // would end in a glide that the player didn't ask for.
        if (!isChecked || source != UICheckbox.Source.Click)
            return;

        SelectedPerk = perk;
        ScrollToSelectedPerk();
    }

    /// <summary>How far right of the strip's middle a column stands.</summary>
    private float DistanceToCentre(CrewPerkWidget column) =>
        m_scroll.transform.PointToLocal(column.transform.position).x - m_scroll.panel.localRect.center.x;
}
