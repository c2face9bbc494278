/*
 * Checks how newly collected ships are noticed and presented. Observing can wrap a grant, as
 * ObserveShipCollection does, or be started and stopped by hand, with the window tasks kept for
 * the caller to run. The tests add ships to the player's collection directly and use Shown to
 * learn which ship is on display. The last test previews a ship and watches its flight frame by
 * frame.
 */
namespace Tests;

public sealed class ShipCollectedWindowTests : UITest
{
    private const string WINDOW = nameof(ShipCollectedWindow), MESSAGE = nameof(ShipToBlueprintsMessageWindow);

    private static HeroCollection Ships => PlayerData.Current.HeroCollection;
    /// <summary>
    /// The id of the ship on display, or 0 when the window does not exist or is idle. A window in
    /// any other state counts as showing its ship.
    /// </summary>
    private static int Shown =>
        UI.GetWindow<ShipCollectedWindow>() is { CWindowState: not Window.WindowState.Idle } window ? window.HeroInstance!.Id : 0;

    [SetUp]
    public void OpenStartPage()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
    }

    [Test]
    public void TwoShipsOfOneRewardArePresentedOneAfterTheOther()
    {
        int[] ships = NewShips(2);
        // The VIP change happens inside the same grant but is not counted: the result is 2, for
        // the ships alone.
        int observed = ShipCollectedWindow.ObserveShipCollection(() =>
        {
            Array.ForEach(ships, id => Ships.Add(id));
            UIHandlers.OnVipExpChanged(0, 1);
        });
        Assert.That(observed, Is.EqualTo(2));

        List<int> presented = [];
        for (int i = 0; i < ships.Length; i++)
        {
            Seconds(4);
            presented.Add(Shown);
            Play($"click {WINDOW}.m_nextButton");
        }

        Seconds(1);
        Assert.That((presented, Shown), Is.EqualTo((ships, 0)));
        Assert.That(UI.TopWindow, Is.TypeOf<VipLevelUpNotificationWindow>(), "what else the reward has brought comes after the ships");
    }

    [Test]
    public void KeptPresentationsWaitForTheirCaller()
    {
        ShipCollectedWindow.StartObservingShipCollection(autoRun: false);
        int ship = NewShips(1)[0];
        Ships.Add(ship);
        List<WindowTask> kept = ShipCollectedWindow.GetPendingTasks();
        // The values are taken from left to right: one task is pending, the first stop reports the
        // one ship observed, and the second finds nothing left to stop.
        Assert.That((kept.Count, ShipCollectedWindow.StopObservingShipCollection(), ShipCollectedWindow.StopObservingShipCollection()),
            Is.EqualTo((1, 1, 0)));
        // NewShips skips what is owned, so this is a different ship from the first.
        Ships.Add(NewShips(1)[0]);
        Settle();
        Assert.That(Shown, Is.Zero, "nobody has run it, and nobody observes any more");

        // The task outlives the observing that made it and still presents its own ship.
        kept[0].Run();
        Settle();
        Assert.That(Shown, Is.EqualTo(ship));
    }

    [Test]
    public void AGrantThatFailsEndsTheWatch()
    {
        Assert.Throws<InvalidOperationException>(
            () => ShipCollectedWindow.ObserveShipCollection(() => throw new InvalidOperationException()));
        // Had the failed grant left the watch running, this ship would be presented.
        Ships.Add(NewShips(1)[0]);
        Settle();
        Assert.That(Shown, Is.Zero);
    }

    [Test]
    public void ATicketForAnOwnedShipEndsInItsBlueprints()
    {
        // The ticket must be for a ship already owned, as it then turns into blueprints. It still
        // counts as one collected ship.
        HeroTicketData ticket = HeroTicketStorage.Instance.Items.First(ticket => Ships.Contains(ticket.HeroId));
        Assert.That(ShipCollectedWindow.ObserveShipCollection(() => PlayerData.Current.Inventory.Add(new ItemPack(ticket.Id, 1))),
            Is.EqualTo(1));
        Play($"wait {MESSAGE} 10\nclick {MESSAGE}.m_continueButton\nclick {WINDOW}.m_nextButton");
        Assert.That(UI.GetWindow<ShipToBlueprintsMessageWindow>().Item!.Id, Is.EqualTo(HeroData.Get(ticket.HeroId)!.BlueprintId));
    }

    [TestCase(UnitClass.Interceptor, ExpectedResult = true)]
    [TestCase(UnitClass.Frigate, ExpectedResult = false)]
    public bool OnlyInterceptorsRollWhileTheyWait(UnitClass shipClass)
    {
        ShipCollectedWindow.ShowShipPreview(HeroInstance.Create(HeroStorage.Instance.Items.First(hero => hero.Class == shipClass).Id, 1),
            isInFleet: false);
        Settle();
        bool hasRolled = false;
        for (int i = 0; i < 12 / FRAME && !hasRolled; i++)
        {
            Frames();
            // Looked at in each frame for up to 12 seconds, since a roll passes quickly. Below
            // -0.9 the flight is more than about 154 degrees from upright, which mere swaying does
            // not reach.
            hasRolled = The<Transform>("flight").up.y < -0.9f;
        }

        return hasRolled;
    }

    private static int[] NewShips(int count) =>
        [.. HeroStorage.Instance.Items.Select(hero => hero.Id).Where(id => !Ships.Contains(id)).Take(count)];
}
