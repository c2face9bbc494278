namespace Server;

/// <summary>What a member has asked his clan for today.</summary>
/// <param name="Given">How many he has got.</param>
/// <param name="Time">When he asked, in Unix seconds.</param>
public sealed record BlueprintWish(int ItemId, int Given, int Time);

/// <summary>Members ask their clan for the blueprints of a ship, once each UTC day, and others give them theirs.</summary>
public sealed class ClanBlueprints : Store
{
    private const int A_DAY = 24 * 3600;

    /// <summary>Of the simulated members, one in so many asks on any day.</summary>
    private const int ASKS = 3;

    public ClanBlueprints(ServerState state) : base(state) => Database.Migrate("clan_blueprints", """
        CREATE TABLE clan_blueprints (
            client_id INTEGER PRIMARY KEY, item_id INTEGER NOT NULL, given INTEGER NOT NULL, time INTEGER NOT NULL);
        """);

    public override void ForgetFuture() => Database.Execute("DELETE FROM clan_blueprints WHERE time > $1", State.Now + A_DAY);

    /// <summary>The latest one, which may be of an earlier day. Null for a player who has never asked.</summary>
    public BlueprintWish? WishOf(int clientId)
    {
        BlueprintWish? stored = Database.Query("SELECT item_id, given, time FROM clan_blueprints WHERE client_id = $1",
            row => new BlueprintWish(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2)), clientId).SingleOrDefault();
        return IsOfToday(stored) || !Population.IsSimulated(clientId) ? stored : Imagine(clientId) ?? stored;
    }

    public bool Ask(int clientId, int itemId) => Database.Transaction(() =>
    {
        State.Options.Tables.Wait();
        if (State.Get<Clans>().OfMember(clientId) is not { } clan || IsOfToday(WishOf(clientId)) || !HeroStorage.Instance.Items.Any(Has))
            return false;

        Store(clientId, new BlueprintWish(itemId, 0, State.Now));
        State.Inbox.Append(InboxStream.Of(clientId), new BlueprintsRequestedMessage());
        State.Get<ClanLife>().ExpectBlueprints(clan, clientId);
        State.Get<ClanNews>().Tell(clan, by: clientId);
        return true;

        bool Has(HeroData ship) => ship.BlueprintId == itemId;
    });

    /// <summary>Gives no more than is still wanted.</summary>
    /// <returns>How many were taken; 0 where nobody wants these.</returns>
    public int Give(int clientId, int receiver, int itemId, int count) => Database.Transaction(() =>
    {
        if (clientId == receiver || count <= 0 || State.Get<Clans>().OfMember(clientId) is not { } clan || clan.Find(receiver) == null
            || WishOf(receiver) is not { } wish || !IsOfToday(wish) || wish.ItemId != itemId)
        {
            return 0;
        }

        int taken = Math.Min(count, State.Content.General.Clans.BlueprintRequestCount - wish.Given);
        if (taken <= 0)
            return 0;

        Store(receiver, wish with { Given = wish.Given + taken });
        if (!Population.IsSimulated(clientId))
            State.Inbox.Append(InboxStream.Of(clientId), new BlueprintsGivenMessage(itemId, taken));
        if (!Population.IsSimulated(receiver))
        {
            var mail =
                new GotBlueprintsMessage([new SecureItemPack(itemId, taken)], State.Population.NameOf(clientId)) { SenderId = clientId };
            State.Inbox.Append(InboxStream.Of(receiver), mail);
        }

        State.Get<ClanNews>().Tell(clan, by: clientId);
        return taken;
    });

    private bool IsOfToday(BlueprintWish? wish) => wish != null && wish.Time / A_DAY == State.Now / A_DAY;

    private void Store(int clientId, BlueprintWish wish) => Database.Execute(
        "INSERT OR REPLACE INTO clan_blueprints VALUES ($1, $2, $3, $4)", clientId, wish.ItemId, wish.Given, wish.Time);

    /// <summary>What a simulated member wants today, if anything. It is stored once a real one gives him something.</summary>
    private BlueprintWish? Imagine(int clientId)
    {
        int midnight = State.Now - State.Now % A_DAY;
        var dice = new Dice(clientId, midnight, ASKS);
        int time = midnight + dice.Next(A_DAY / 2);
        if (dice.Next(ASKS) > 0 || time > State.Now)
            return null;

        State.Options.Tables.Wait();
        List<HeroData> ships = [.. HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady && ship.BlueprintId > 0)];
        return ships.Count == 0 ? null : new BlueprintWish(dice.Pick(ships).BlueprintId, dice.Next(3), time);
    }
}
