/*
 * Checks the fleet list and building a ship from it. The set-up enters the hangar and waits until
 * FleetWindow is active, since the helpers read its widgets. The filter tests compare the visible
 * cards with the player's collection; the building test follows one ship from its blueprints
 * through payment and the collected window to its own page.
 */
namespace Tests;

public sealed class FleetWindowTests : UITest
{
    private static PlayerData Me => PlayerData.Current;
    private static FleetWindow Fleet => UI.GetWindow<FleetWindow>();
    /// <summary>
    /// A card with a preview stands for a ship that isn't built yet, so the cards without one are
    /// the player's own.
    /// </summary>
    private static IEnumerable<int> Owned => Listed.Where(card => card.Preview is null).Select(card => card.Ship!.Id);
    private static List<ShipWidgetPlayer> Listed => [.. Fleet.ShipWidgets.Where(card => card.obj.activeSelf)];

    [SetUp]
    public void OpenFleet()
    {
        PlayerStart.Begin();
        Enter(GameState.Hangar);
        Until(() => Fleet.IsActive());
    }

    [Test]
    public void AFavouriteLeadsTheListUnderAForeignRolesFilter()
    {
        HeroInstance favourite = Me.HeroCollection.Heroes[^1];
        // The role has to differ from the favourite's. Otherwise the filter would let the
        // favourite through anyway and the test would prove nothing.
        HeroInstance other = Me.HeroCollection.Heroes.Find(ship => ship.HeroData!.Role!.Id != favourite.HeroData!.Role!.Id)!;
        Me.FavouriteShips.Add(favourite.Id);
        var filter = (FleetFilter)Dev.Find("FleetWindow.m_fleetFilter")!;
        int button = filter.RoleFilters.ToList().FindIndex(role => role.RoleId == other.HeroData!.Role!.Id);
        Play($"click FleetWindow.m_fleetFilter.m_roleFilters[{button}]");
        // The favourite comes first despite its role, followed by the ships of the chosen role
        // from the strongest down.
        Assert.That(Owned, Is.EqualTo(new[] { favourite.Id }.Concat(Me.HeroCollection.Heroes
            .Where(ship => ship != favourite && ship.HeroData!.Role == other.HeroData!.Role)
            .OrderByDescending(ship => ship.Power)
            .Select(ship => ship.Id))));
    }

    [Test]
    public void OneAvailabilityRestrictsTheListAndBothDoNot()
    {
        // Both are counted before a filter is touched. With 3 owned of 10, the clicks below must
        // show 7, then 10, then 3.
        int all = Listed.Count, owned = Owned.Count();
        Play("click FleetWindow.m_fleetFilter.m_lockedShipsFilter");
        Assert.That((Listed.Count, Owned.Count()), Is.EqualTo((all - owned, 0)));
        Play("click FleetWindow.m_fleetFilter.m_availableShipsFilter");
        Assert.That(Listed, Has.Count.EqualTo(all));
        Play("click FleetWindow.m_fleetFilter.m_lockedShipsFilter");
        Assert.That(Listed, Has.Count.EqualTo(owned));
    }

    [Test]
    public void AShipWithItsBlueprintsIsBuiltForItsPriceAndOpens()
    {
        HeroData design = HeroStorage.Instance.Items.Last(ship => ship.MatchmackingReady && !Me.HeroCollection.Contains(ship.Id));
        HeroPreview preview = HeroPreview.Create(design, Me.Inventory)!;
        int blueprints = preview.RequiredBlueprints;
        int silver = preview.RequiredSilver;
        // The surplus of 3 blueprints and 7 silver must be exactly what is left, which shows that
        // the full price was taken once.
        Me.Inventory.Add(new ItemPack(design.BlueprintId, blueprints + 3));
        Me.Inventory.SetResource(CurrencyType.Silver, silver + 7);
        // The inventory has changed under the open window, so the list is rebuilt to bring the
        // ship to the front.
        Fleet.UpdateContent();
        Assert.That(Listed.First(card => card.Preview is not null).Ship!.Id, Is.EqualTo(design.Id), "what can be built comes first");

        Fleet.SelectShip(design.Id);
        // A ship that costs no silver is built without a question, so waiting for the dialog would
        // fail.
        if (silver > 0)
            Play("wait DialogWindow\nclick DialogWindow.m_buttonAccept");
        Until(() => UI.WindowIsActive<ShipCollectedWindow>());
        Assert.That((Me.Inventory.GetCount(design.BlueprintId), Me.Inventory.GetResource(CurrencyType.Silver)), Is.EqualTo((3, 7)));

        Seconds(4);
        Play("click ShipCollectedWindow.m_nextButton\nwait ShipWindow 10");
        Assert.That(UI.GetWindow<ShipWindow>().Context!.Ship.Id, Is.EqualTo(design.Id));
    }
}
