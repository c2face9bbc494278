/*
 * Lets the player pay, give or repair in a clan on the test server, ends the game right after the
 * answer, and checks what his save holds. Each test calls Found first, acts, waits for the request
 * to finish, calls Kill and only then reads the inventory or the war state. Where other clan
 * members are needed, they are set up directly in the server's Clans state.
 */
using Server;

namespace Tests;

/// <summary>What the server has taken or given for the player is in his save at once, however the game ends.</summary>
public sealed class ClanPaymentTests : GameTest
{
    private static int Silver => Inventory.GetResource(CurrencyType.Silver);

    [SetUp]
    public void FoundAClan()
    {
        Me.Level = GameParamsStorage.Player.ClanPlayerLevel;
        Inventory.AddResource(CurrencyType.Silver, GeneralData.Current.Clans.CreatePrice.Count, ignoreCap: true);
    }

    [Test]
    public void AFoundedClanStaysPaid()
    {
        int before = Silver;
        Found();
        Kill();
        Assert.That(before - Silver, Is.EqualTo(GeneralData.Current.Clans.CreatePrice.Count));
    }

    [Test]
    public void GivenBlueprintsStayGiven()
    {
        int blueprint = HeroStorage.Instance.Items.First(ship => ship.BlueprintId > 0).BlueprintId;
        int wanted = GeneralData.Current.Clans.BlueprintRequestCount;
        // He owns and later offers three more than the clan mate may ask for, so a gift that is
        // not cut to the wanted count would show.
        Inventory.Add(new ItemPack(blueprint, wanted + 3));
        Found();
        using var mate = new BareClient(Server.Address).LogIn("mate");
        Clans clans = State.Get<Clans>();
        Assert.That(clans.Ask(mate.ClientId, clans.OfMember(PlayerSession.ClientId)!.Id), Is.EqualTo(ServerResponseCodes.OK));
        Assert.That(mate.Call("ClanService/RequestBlueprints", mate.ClientId, blueprint, 0).Code, Is.EqualTo(ServerResponseCodes.OK));

        int before = Inventory.GetCount(blueprint);
        var gift = new GiveBlueprintsRequest(mate.ClientId, "", blueprint, wanted + 3);
        gift.Run();
        Await(() => gift.HasFinished);
        Kill();
        Assert.That(before - Inventory.GetCount(blueprint), Is.EqualTo(wanted), "no more than are wanted");
    }

    [Test]
    public void ARepairedShipStaysWhole()
    {
        Found();
        Clans clans = State.Get<Clans>();
        int own = clans.OfMember(PlayerSession.ClientId)!.Id;
        // Fills the clan up to eight members. The count ends the loop and not the ids, so somebody
        // who has a clan already is passed over.
        for (int id = Population.FIRST_ID; clans.Find(own)!.Members.Count < 8; id++)
        {
            if (clans.OfMember(id) == null)
                clans.Ask(id, own);
        }

        // Simulated members leave their supply to him.
        Server.Control("war battle");
        ClanWarStateObserverTask.ForceUpdate();
        // While no reply is there the comparison with null is false, so this waits for the reply
        // as well as for the supply.
        Await(() => ClanWarStateObserverTask.ClanWarInfo?.CurrentSupply >= GeneralData.Current.ClanWar.SupplyRepairPrice);

        int ship = Me.HeroCollection.Heroes[0].Id;
        Me.ClanWar.PlayerUnits.Add(new UnitInfo { Id = ship, Health01 = 0 });
        // Puts the lost ship into the save before the repair. If the repair were not saved too,
        // the ship would come back with zero health after Kill.
        DataSync.LocalSaveAll();
        bool isRepaired = false;
        Me.ClanWar.OnRepairShip(ship, () => isRepaired = true);
        Play("click DialogWindow.m_buttonAccept");
        Await(() => isRepaired);
        Kill();
        // A whole ship has no record, so null means repaired.
        Assert.That(Me.ClanWar.GetSavedPlayerUnit(ship), Is.Null);
    }

    private static void Found()
    {
        // Commits the level and silver from the setup before the founding request goes out.
        TaskBase saving = new DelegateTask(DataSync.CommitAndWait()).Run();
        Await(() => saving.HasFinished);
        var founding = new CreateClanOrChangeParametersTask("Iron Kettle", "", ClanType.Open);
        founding.Run();
        Await(() => founding.HasFinished);
        Assert.That(founding.ResponseCode, Is.EqualTo(ServerResponseCodes.OK));
    }
}
