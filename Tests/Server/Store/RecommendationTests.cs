/*
 * Checks which resources and ships the server recommends from a player's committed record, and
 * when it tells him that the first ship has changed. The setup gives two heroes blueprint items
 * and starts a local player. Tests change that player's inventory with Hold, send it with Commit,
 * and then read the recommendation with Ask or count the inbox records with Notices.
 */
using Server;

namespace Tests;

public sealed class RecommendationTests : ServerTest
{
    private const int WINDLASS_BLUEPRINT = 11901, PLUMBLINE_BLUEPRINT = 11902, SILVER_A_DAY = 11000, GOLD_A_DAY = 270;

    private BareClient m_client = null!;

    [SetUp]
    public void Begin()
    {
        TestData.Install();
        Records.Fill(HeroData.Get(TestData.WINDLASS)!, new { m_blueprintId = WINDLASS_BLUEPRINT });
        Records.Fill(HeroData.Get(TestData.PLUMBLINE)!, new { m_blueprintId = PLUMBLINE_BLUEPRINT });
        CurrencyStorage.Instance.Install(
            [.. CurrencyStorage.Instance.Items, new CurrencyData { Id = WINDLASS_BLUEPRINT }, new CurrencyData
                { Id = PLUMBLINE_BLUEPRINT }]);
        _ = DailyNeeds.Instance;
        PlayerStart.Begin();
        m_client = Player();
    }

    [TearDown]
    public void LogOut() => m_client.Dispose();

    [Test]
    public void APlayerWithoutARecordIsRecommendedNothing()
    {
        IntelOfferData data = Ask();
        Assert.That((data.OrderedResources.Count, data.Ships.Count, data.ShipsNN.Count), Is.EqualTo((0, 0, 0)));
    }

    [Test]
    public void TheScarcestResourceAndTheNearestStarComeFirst()
    {
        // Half a day's silver against a full day's gold (5500 of 11000, 270 of 270) makes silver
        // the scarcer. Its index is still above zero, because resources not held at all come
        // before it.
        Hold(TestItems.SILVER, SILVER_A_DAY / 2);
        Hold(TestItems.GOLD, GOLD_A_DAY);
        Hold(WINDLASS_BLUEPRINT, 1);
        Commit();
        IntelOfferData data = Ask();
        List<int> resources = data.OrderedResources;
        Assert.That(resources.IndexOf(TestItems.SILVER), Is.Positive.And.LessThan(resources.IndexOf(TestItems.GOLD)),
            "others are not held at all");
        // One blueprint lifts the first ship above the priority of 1 that the second one has.
        Assert.That((data.Ships[0].ShipId, data.Ships[1].Priority), Is.EqualTo((TestData.WINDLASS, 1f)));
        Assert.That(data.Ships[0].Priority, Is.GreaterThan(1).And.LessThanOrEqualTo(11));
        Assert.That(data.ShipsNN.Select(ship => ship.ShipId), Is.SubsetOf((int[])[WINDLASS_BLUEPRINT, PLUMBLINE_BLUEPRINT]));
    }

    [Test]
    public void AnotherFirstShipIsToldAtMostOnceAnHour()
    {
        Commit();
        Ask();
        Commit();
        Assert.That(Notices(), Is.Zero, "nothing has changed");

        Hold(PLUMBLINE_BLUEPRINT, 1);
        Commit();
        Assert.That(Notices(), Is.EqualTo(1));

        // The first ship changes again within the hour, so the count stays at 1. The next commit
        // after 3600 seconds brings the notice.
        Inventory.RemoveAll(PLUMBLINE_BLUEPRINT);
        Hold(WINDLASS_BLUEPRINT, 1);
        Commit();
        Assert.That(Notices(), Is.EqualTo(1));
        Control("clock +3600");
        Commit();
        Assert.That(Notices(), Is.EqualTo(2));
    }

    private static Inventory Inventory => PlayerData.Current.Inventory;

    private static void Hold(int itemId, int count)
    {
        // Removing first makes the count exact and not a sum.
        Inventory.RemoveAll(itemId);
        Inventory.Add(new ItemPack(itemId, count), ignoreCap: true);
    }

    private IntelOfferData Ask() => m_client.Call("IntelOffersService/GetData").As<IntelOfferData>();

    private void Commit()
    {
        Assert.That(m_client.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(PlayerData.Current)).As<bool>());
        // The server stores a commit only over its own revision, so the local one has to keep
        // step.
        PlayerData.Current.Revision++;
    }

    /// <summary>
    /// Deletes nothing, so the count covers the whole test.
    /// </summary>
    private int Notices() => State.Inbox.After(InboxStream.Of(m_client.ClientId), 0).OfType<IntelOffersDataUpdateEvent>().Count();
}
