/*
 * Takes one player through creating a clan, sending a gift, giving blueprints, repairing a ship
 * and asking for blueprints, under each of the three endings. Make carries out a step: it has the
 * answer lost if need be, waits until the server has filed a record in the player's inbox, kills
 * the game and waits until the player has caught up. The steps build on each other, as the later
 * ones need the clan and its members.
 */
using Server;

namespace Tests;

/// <summary>
/// What the server takes or counts for the player is in his record once, also when its answer is lost or the game is killed.
/// </summary>
public sealed class NotedRequestTests : GameTest
{
    private const int FRIEND = Population.FIRST_ID + 3, GIVEN = 2;

    public enum Ending { Answered, AnswerLost, Killed }

    private InboxStream Own => InboxStream.Of(PlayerSession.ClientId);

    [Test]
    public void EachIsPaidOnce([Values] Ending ending)
    {
        Me.Level = GameParamsStorage.Player.ClanPlayerLevel;
        int price = GeneralData.Current.Clans.CreatePrice.Count, ship = Me.HeroCollection.Heroes[0].Id;
        int blueprint = HeroStorage.Instance.Items.First(other => other.BlueprintId > 0).BlueprintId;
        // Silver for two clans, so that a second charge would go through and show: one price must
        // be left, not zero.
        Inventory.SetResource(CurrencyType.Silver, 2 * price, ignoreCap: true);
        Inventory.Add(new ItemPack(blueprint, 9));
        int blueprints = Inventory.GetCount(blueprint);
        // What isn't committed before the first kill would be missing afterwards.
        Save();

        Make(ending, "CreateClan", new CreateClanRequest("Iron Kettle", "", ClanType.Open));
        Assert.That(Inventory.GetResource(CurrencyType.Silver), Is.EqualTo(price));

        Server.Control("event TwofoldDay");
        State.Get<Friends>().Join(PlayerSession.ClientId, FRIEND);
        Make(ending, "SocialService/SendGift", new SendGiftRequest(FRIEND));
        Assert.That(Me.ValentineEvent.ValentinesSent, Is.EqualTo(1));
        // The pattern also waits while Leaderboards is null. Only when nothing is left to post
        // does a score of 1 prove that the gift counted once.
        Until(() => PlayerSession.Leaderboards is { IsBehind: false });
        Assert.That(State.Boards.Read(new Board(LeaderboardType.ValentinesSent)).Single().Score, Is.EqualTo(1));

        // Simulated members leave their supply to him.
        using BareClient mate = FillClan();
        Server.Control("war battle");
        Assert.That(mate.Call("ClanService/RequestBlueprints", mate.ClientId, blueprint, 0).Code, Is.EqualTo(ServerResponseCodes.OK));
        Make(ending, "GiveBlueprints", new GiveBlueprintsRequest(mate.ClientId, "", blueprint, GIVEN));
        Assert.That(blueprints - Inventory.GetCount(blueprint), Is.EqualTo(GIVEN));

        ClanWarStateObserverTask.ForceUpdate();
        // While ClanWarInfo is null the comparison is false, so the wait goes on.
        Until(() => ClanWarStateObserverTask.ClanWarInfo?.CurrentSupply >= GeneralData.Current.ClanWar.SupplyRepairPrice);
        Me.ClanWar.PlayerUnits.Add(new UnitInfo { Id = ship, Health01 = 0 });
        // There is no request object here; the repair starts from the dialog, and Make judges it
        // by the inbox alone.
        Make(ending, "TryAndSpendSupply", null, () =>
        {
            Me.ClanWar.OnRepairShip(ship, null);
            Play("click DialogWindow.m_buttonAccept");
        });
        Assert.That(Me.ClanWar.GetSavedPlayerUnit(ship), Is.Null);

        Make(ending, "RequestBlueprints", new AskForBlueprintsRequest(PlayerSession.ClientId, blueprint));
    }

    private static void Save()
    {
        TaskBase saving = new DelegateTask(DataSync.CommitAndWait()).Run();
        Await(() => saving.HasFinished);
    }

    /// <summary>Afterwards the game is killed once more: what has been paid stays so.</summary>
    private void Make(Ending ending, string operation, RequestTask? request, Action? tap = null)
    {
        if (ending != Ending.Answered)
            Server.Control($"lose {operation}");
        int before = State.Inbox.HeadOf(Own);
        request?.Run();
        tap?.Invoke();
        // The record shows that the server has done its part, even if the answer never comes.
        // Killed goes on from here without letting the client finish.
        Await(() => State.Inbox.HeadOf(Own) > before);
        if (ending != Ending.Killed)
        {
            Until(() => request?.HasFinished ?? Me.InboxCounter > before);
            // Null passes, for the step without a request.
            Assert.That(request?.IsSuccess, Is.Not.False, operation);
        }

        Kill();
        // Only when the counter has reached the head have the filed records been applied, and a
        // double payment would show.
        Until(() => Me.InboxCounter >= State.Inbox.HeadOf(Own));
    }

    private BareClient FillClan()
    {
        BareClient mate = new BareClient(Server.Address).LogIn("mate");
        mate.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(new PlayerSummary { Name = "mate" }));
        Clans clans = State.Get<Clans>();
        int own = clans.OfMember(PlayerSession.ClientId)!.Id;
        Assert.That(clans.Ask(mate.ClientId, own), Is.EqualTo(ServerResponseCodes.OK));
        // Fills the clan to eight, the player and the mate included. Simulated members who have a
        // clan are passed over, and a refusal just leads to the next number.
        for (int id = Population.FIRST_ID; clans.Find(own)!.Members.Count < 8; id++)
        {
            if (clans.OfMember(id) == null)
                clans.Ask(id, own);
        }

        return mate;
    }
}
