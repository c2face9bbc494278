namespace Game.UI;

/// <summary>The fleet, to choose a ship for a free berth. A ship that isn't good enough yet is grey, and leads to what it lacks.</summary>
public sealed class ShipsFactoryFleetWindow : FleetWindow
{
    [Serialize] private UILabel m_InfoLabel = null!;

    public HeroUpgrade.Type UpgradeType { get; set; }

    /// <summary>Told once which ship was chosen.</summary>
    public Action<int>? OnShipSelected { get; set; }

    public override bool HideStatusPanel => false;
    public override bool HidePanelBackButton => false;

    /// <summary>The ships that are free for a track. For stars, those whose next step could begin now come first.</summary>
    public static List<HeroInstance> Order(HeroUpgrade.Type type, IEnumerable<HeroInstance> ships, SortMode order, Inventory inventory)
    {
        List<HeroUpgradeSlot> slots = HeroUpgrade.GetUpgradeSlots(type);
        IEnumerable<HeroInstance> sorted = FleetSorter.ShipsComparerBySortMode[order](ships)
            .Where(ship => !slots.Exists(slot => slot.HeroId == ship.Id));
        return [.. type == HeroUpgrade.Type.Rank ? sorted.OrderByDescending(ship => HeroUpgrade.IsReady(type, ship, inventory)) : sorted];
    }

    public override void UpdateContent()
    {
        PlayerData player = PlayerData.Current;
        m_allShips = Order(
            UpgradeType,
            player.HeroCollection.Heroes.Where(ship => !Filter.IsAnyRoleChosen || Filter.IsRoleAdmittedByFilter(ship.HeroData?.Role)),
            Filter.CurrentSortMode,
            player.Inventory);

        // Both filters at once are as good as none.
        bool showsAvailable = Filter.AvailableShipsFilter?.IsEnabled == true, showsLocked = Filter.LockedShipsFilter?.IsEnabled == true;
        List<HeroInstance> shown = showsAvailable == showsLocked
            ? m_allShips
            : m_allShips.FindAll(ship => HeroUpgrade.MeetsRequirement(UpgradeType, ship) == showsAvailable);
        ShowOwned(shown, (ship, card) =>
        {
            card.IsGreyed = !HeroUpgrade.MeetsRequirement(UpgradeType, ship);
            card.ShowUpgradeNotification = false;
        });
        for (int i = 0; i < shown.Count; i++)
        {
            bool isReady = UpgradeType == HeroUpgrade.Type.Rank && HeroUpgrade.IsReady(UpgradeType, shown[i], player.Inventory);
            ShipWidgets[i].Notif?.SetValue(isReady ? 1 : 0);
        }

        ApplyResetScroll();
        m_InfoLabel.text = ShipsFactoryWindow.GetRequirement(UpgradeType);
    }

    public override void OnShipClick(ShipWidgetPlayer ship)
    {
        base.OnShipClick(ship);
        int heroId = ship.Ship?.Id ?? HeroCollection.INVALID_ID;
        if (ship is FleetShipWidget { IsGreyed: true })
        {
            ExplainRequirement(heroId);
            return;
        }

        Action<int>? onShipSelected = OnShipSelected;
        OnShipSelected = null;
        onShipSelected?.Invoke(heroId);
    }

    protected override void OnInit()
    {
        CurrentMode = Mode.Factory;
        base.OnInit();
    }

    [Sample]
    private static void Levels(ShipsFactoryFleetWindow window)
    {
        FactorySamples.Clear();
        window.UpgradeType = HeroUpgrade.Type.Level;
    }

    [Sample]
    private static void Stars(ShipsFactoryFleetWindow window)
    {
        FactorySamples.Fill();
        window.UpgradeType = HeroUpgrade.Type.Rank;
    }

    /// <param name="heroId">Cards are used again, and this one may show another ship by the time of the answer.</param>
    private void ExplainRequirement(int heroId) => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.Text = ShipsFactoryWindow.GetRequirement(UpgradeType);
        dialog.AcceptKey = "Button_Continue";
        dialog.OnAcceptClick = () =>
        {
            OnShipSelected = null;
            while (WindowStack.Instance is { } stack && stack.Contains(typeof(ShipsFactoryWindow)))
                stack.Pop();
            UIHelper.OpenShipWindow(ModuleWidget.Mode.Rank, PlayerData.Current.HeroCollection.Heroes.FindIndex(ship => ship.Id == heroId));
        };
    });
}
