namespace Server;

/// <summary>What each player is short of, read from his committed record, and what he was last told of it.</summary>
public sealed class Recommendations : Store
{
    private const int SECONDS_BETWEEN_NOTICES = 3600;

    /// <summary>By how much a ship gains whose next star only waits to be built.</summary>
    private const int MAX_PRIORITY_GAIN = 10;

    public Recommendations(ServerState state) : base(state) => Database.Migrate("recommendations", """
        CREATE TABLE recommendations (
            client_id INTEGER PRIMARY KEY, resource INTEGER NOT NULL, ship INTEGER NOT NULL, told_at INTEGER NOT NULL);
        """);

    public override void ForgetFuture() => Database.Execute("UPDATE recommendations SET told_at = 0 WHERE told_at > $1", State.Now);

    /// <summary>Everything that may be offered to the player, the most useful first; empty lists for one without a record.</summary>
    public IntelOfferData Ask(int clientId, StoredRecord? own)
    {
        State.Options.Tables.Wait();
        IntelOfferData data = own != null ? Make(own) : new IntelOfferData();
        (int resource, int ship) = FirstOf(data);
        Database.Execute(
            "INSERT INTO recommendations VALUES ($1, $2, $3, 0) ON CONFLICT (client_id) DO UPDATE SET resource = $2, ship = $3",
            clientId, resource, ship);
        return data;
    }

    /// <summary>Tells the player to ask again when his new record puts another resource or ship first.</summary>
    public void Follow(int clientId, StoredRecord record)
    {
        // A commit doesn't wait for the tables: the next one will do.
        if (!State.Options.Tables.IsCompletedSuccessfully)
            return;

        List<(int, int)> told = Database.Query(
            "SELECT resource, ship FROM recommendations WHERE client_id = $1 AND told_at <= $2",
            row => (row.GetInt32(0), row.GetInt32(1)), clientId, State.Now - SECONDS_BETWEEN_NOTICES);
        if (told is not [var before] || FirstOf(Make(record)) is var now && now == before)
            return;

        Database.Transaction(() =>
        {
            State.Inbox.Append(InboxStream.Of(clientId), new IntelOffersDataUpdateEvent());
            return Database.Execute(
                "UPDATE recommendations SET resource = $2, ship = $3, told_at = $4 WHERE client_id = $1",
                clientId, now.Resource, now.Ship, State.Now);
        });
    }

    private static (int Resource, int Ship) FirstOf(IntelOfferData data) =>
        (data.OrderedResources.FirstOrDefault(), data.Ships.FirstOrDefault()?.ShipId ?? 0);

    private static IntelOfferData Make(StoredRecord record)
    {
        HeroCollection fleet = record.Read<StoredFleet>().Heroes;
        Dictionary<int, long> stock = record.Read<StoredStock>().Count();
        List<HeroData> unfinished =
        [
            .. HeroStorage.Instance.Items.Where(ship => ship.Blueprint != null && fleet.TryGet(ship.Id) is not { IsMaxRank: true })
                .OrderByDescending(PriorityOf),
        ];
        HashSet<HeroRole?> rarest = [.. RarestRoles(fleet)];
        return new IntelOfferData
        {
            OrderedResources = [.. DailyNeeds.Instance.Needs.OrderBy(need => stock.GetValueOrDefault(need.Id) / (double)need.Count)
                .Select(need => need.Id)],
            Ships = unfinished.ConvertAll(ship => new IntelOfferShip { ShipId = ship.Id, Priority = PriorityOf(ship) }),
            ShipsNN = unfinished.FindAll(ship => rarest.Contains(ship.Role))
                .ConvertAll(ship => new IntelOfferShip { ShipId = ship.BlueprintId, Priority = PriorityOf(ship) }),
        };

        float PriorityOf(HeroData ship)
        {
            float needed = fleet.TryGet(ship.Id) is { } owned ? BlueprintsForNextStar(owned)
                : HeroStorage.Const.GetBlueprintsToMakeShip(ship.Rank);
            return 1 + MAX_PRIORITY_GAIN * Math.Min(stock.GetValueOrDefault(ship.BlueprintId) / Math.Max(needed, 1), 1);
        }
    }

    private static int BlueprintsForNextStar(HeroInstance ship)
    {
        HeroStorage.Constants growth = HeroStorage.Const;
        int star = ship.Rank + 1, steps = growth.GetUpgradeCountForRank(star);
        return Enumerable.Range(ship.RankUpgradeCount, Math.Max(steps - ship.RankUpgradeCount, 0))
            .Sum(step => growth.GetBlueprintsForRankUpgrade(star, step));
    }

    /// <summary>Those of which he has fewest ships, or none.</summary>
    private static IEnumerable<HeroRole?> RarestRoles(HeroCollection fleet) => HeroStorage.Instance.Items
        .Where(ship => ship.Blueprint != null)
        .GroupBy(ship => ship.Role, ship => fleet.Contains(ship.Id) ? 1 : 0)
        .GroupBy(role => role.Sum(), role => role.Key)
        .MinBy(roles => roles.Key) ?? Enumerable.Empty<HeroRole?>();
}
