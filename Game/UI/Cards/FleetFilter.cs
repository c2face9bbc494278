/*
 * Holds the chosen roles, availability and sort order, and calls one callback after a change made
 * by the player. InitialiseFleetFilter has to run first, as it stores that callback and wires the
 * buttons. Roles and availabilities keep their state in their DeckFilter, while the order lives in
 * CurrentSortMode. The click handlers change the state before they call back, so the owner can
 * read the new choice from the properties. ShowSorters brings the sort buttons in line with the
 * order.
 */
namespace Game.UI;

/// <summary>
/// The bar over a list of ships: roles, availability and order. It keeps the choices and tells its owner, who lists the ships.
/// </summary>
public sealed class FleetFilter : Component
{
    public const SortMode DefaultSortMode = SortMode.PowerDescending;

    [Serialize] private List<DeckFilter> m_roleFilters = [];
    [Serialize] private DeckFilter? m_availableShipsFilter;
    [Serialize] private DeckFilter? m_lockedShipsFilter;
    [Serialize] private UIButton2? m_resetFiltersButton;
    [Serialize] private SceneObject? m_resettedFilterSelector;
    [Serialize] private List<FleetSorter> m_fleetSorters = [];
    [Serialize] private List<FleetSorter> m_fleetSortersShortButtons = [];

    private Action? m_onAfterClick;
    /// <summary>
    /// False while the bar is hidden or the list has a fixed order; ShowSorters then keeps the
    /// short buttons hidden.
    /// </summary>
    private bool m_showsOrder = true;

    public IReadOnlyList<DeckFilter> RoleFilters => m_roleFilters;
    public DeckFilter? AvailableShipsFilter => m_availableShipsFilter;
    public DeckFilter? LockedShipsFilter => m_lockedShipsFilter;
    public IReadOnlyList<FleetSorter> FleetSorters => m_fleetSorters;
    public IReadOnlyList<FleetSorter> FleetSortersShortButtons => m_fleetSortersShortButtons;
    public SortMode CurrentSortMode { get; private set; } = DefaultSortMode;
    public bool IsAnyRoleChosen => m_roleFilters.Exists(filter => filter.IsEnabled);

    /// <summary>
    /// OfType drops the filters that are not assigned, so callers need no null checks.
    /// </summary>
    private IEnumerable<DeckFilter> Availabilities => new[] { m_availableShipsFilter, m_lockedShipsFilter }.OfType<DeckFilter>();

    /// <summary>False for every role while none is chosen: ask <see cref="IsAnyRoleChosen"/> first.</summary>
    public bool IsRoleAdmittedByFilter(HeroRole? role) => m_roleFilters.Exists(filter => filter.IsEnabled && filter.RoleId == role?.Id);

    public void InitialiseFleetFilter(Action onAfterClick)
    {
        m_onAfterClick = onAfterClick;
        foreach (DeckFilter filter in m_roleFilters)
            filter.SetOnClickAction(() => OnRoleFilterClick(filter));
        foreach (DeckFilter filter in Availabilities)
            filter.SetOnClickAction(() => OnAvailabilityFilterClick(filter));
        foreach (FleetSorter sorter in m_fleetSorters)
            sorter.SetOnClickAction(() => OnFleetSorterClick(sorter.SortMode));
        // A short button works as a toggle: it opens the full set if none of it is showing, and
        // closes it otherwise.
        foreach (FleetSorter sorter in m_fleetSortersShortButtons)
            sorter.SetOnClickAction(() => ShowSorters(expanded: !m_fleetSorters.Exists(option => option.obj.activeSelf)));
        m_resetFiltersButton?.OnAction = () =>
        {
            Reset();
            onAfterClick();
        };
        // Sets the starting state without calling the owner, unlike the reset button.
        Reset();
    }

    /// <summary>Drops what is chosen, so that no ship is left out.</summary>
    /// <returns>Whether any could have been.</returns>
    public bool ShowAll()
    {
        // Only filters count here. A changed order alone returns false and stays, but once a
        // filter is on, Reset puts the order back too.
        if (!m_roleFilters.Concat(Availabilities).Any(filter => filter.IsEnabled))
            return false;

        Reset();
        m_onAfterClick?.Invoke();
        return true;
    }

    /// <summary>Shows or hides the bar. Roles stay chosen; a hidden bar falls back to the usual order.</summary>
    /// <param name="canSort">False for a list with a fixed order, where that button would do nothing.</param>
    public void SetAllFiltersActive(bool isActive, bool canSort = true)
    {
        // Has to be set before ShowSorters, which reads it.
        m_showsOrder = isActive && canSort;
        foreach (DeckFilter filter in m_roleFilters.Concat(Availabilities))
            filter.obj.SetActive(isActive);
        m_resetFiltersButton?.obj.SetActive(isActive);
        CurrentSortMode = isActive ? CurrentSortMode : DefaultSortMode;
        ShowSorters(expanded: false);
    }

    /// <summary>
    /// Flips the filter and returns the word for its new state, so a filter that was off gives
    /// "Enabled".
    /// </summary>
    private static string Toggle(DeckFilter filter, string label)
    {
        filter.SetState(!filter.IsEnabled);
        string state = filter.IsEnabled ? "Enabled" : "Disabled";
        KzLog.Info($"{state} {label} filter.");
        return state;
    }

    private void Reset()
    {
        foreach (DeckFilter filter in m_roleFilters.Concat(Availabilities))
            filter.SetState(false);
        m_resettedFilterSelector?.SetActive(true);
        CurrentSortMode = DefaultSortMode;
        ShowSorters(expanded: false);
    }

    private void ShowSorters(bool expanded)
    {
        // Shows the short button that matches the current order, so CurrentSortMode must be up to
        // date before this runs.
        foreach (FleetSorter sorter in m_fleetSortersShortButtons)
            sorter.obj.SetActive(m_showsOrder && sorter.SortMode == CurrentSortMode);
        foreach (FleetSorter sorter in m_fleetSorters)
            sorter.obj.SetActive(expanded);
    }

    private void OnRoleFilterClick(DeckFilter filter)
    {
        // A role without a name is reported by its id, with digit groups: 1200 becomes "1,200".
        string label = HeroStorage.Const.Roles.Get(filter.RoleId)?.Name is { Length: > 0 } role ? role : Figures.Grouped(filter.RoleId);
        Toggle(filter, label);
        EventManager.SendNewPlayerAction("fleet_filter_click;chosen_role_" + label);
        m_onAfterClick?.Invoke();
        // The mark for "no filter" comes back when the last role is switched off. Availability
        // filters leave it alone.
        m_resettedFilterSelector?.SetActive(!IsAnyRoleChosen);
    }

    private void OnAvailabilityFilterClick(DeckFilter filter)
    {
        // Toggle runs while the text is being built, so this line also switches the filter;
        // removing the event would stop the button from working.
        EventManager.SendNewPlayerAction($"{Toggle(filter, filter.name)}_{filter.name}_filter.");
        m_onAfterClick?.Invoke();
    }

    private void OnFleetSorterClick(SortMode mode)
    {
        // Set before ShowSorters, which picks the short button by it, and before the callback, in
        // which the owner may read it.
        CurrentSortMode = mode;
        ShowSorters(expanded: false);
        KzLog.Info($"{mode} sort order activated.");
        EventManager.SendNewPlayerAction($"{mode}_sort_order_activated.");
        m_onAfterClick?.Invoke();
    }
}
