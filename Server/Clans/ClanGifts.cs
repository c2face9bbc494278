/*
 * Keeps each gift as a row that counts until its own time runs out, so nothing has to clear the
 * table when a day ends. Send checks the rules, writes the row and delivers in one transaction. A
 * real receiver gets a message in his inbox; for a simulated one ClanLife plans a gift in return,
 * which comes back through Send with the roles swapped.
 */
namespace Server;

/// <summary>The gifts of the day between the members of a clan.</summary>
public sealed class ClanGifts : Store
{
    private const int A_DAY = 24 * 3600;

    public ClanGifts(ServerState state) : base(state) => Database.Migrate("clan_gifts", """
        CREATE TABLE clan_gifts (
            client_id INTEGER NOT NULL, other_id INTEGER NOT NULL, until INTEGER NOT NULL, PRIMARY KEY (client_id, other_id));
        """);

    /// <summary>
    /// A row that ends more than a day ahead would hold the pair and both limits for longer than a
    /// day.
    /// </summary>
    public override void ForgetFuture() => Database.Execute("DELETE FROM clan_gifts WHERE until > $1", State.Now + A_DAY);

    /// <summary>To whom he has sent one today.</summary>
    public List<int> SentBy(int clientId) => Database.Query(
        "SELECT other_id FROM clan_gifts WHERE client_id = $1 AND until > $2", row => row.GetInt32(0), clientId, State.Now);

    /// <summary>False for anybody but another member, for a second one on the same day, and beyond either player's limit.</summary>
    public bool Send(int clientId, int other) => Database.Transaction(() =>
    {
        ClansData rules = State.Content.General.Clans;
        var sender = new ClanMember { GiftsSent = SentBy(clientId) };
        if (clientId == other || State.Get<Clans>().OfMember(clientId)?.Find(other) == null
            || !sender.CanSendGift(other, rules.GiftsMaxSent)
            || Database.Number("SELECT count(*) FROM clan_gifts WHERE other_id = $1 AND until > $2", other,
                State.Now) >= rules.GiftsMaxReceived)
        {
            return false;
        }

        int until = State.Get<PlayerDays>().NextGift(clientId, other);
        // The pair is the key, so an expired row of the same two is overwritten, where a plain
        // INSERT would fail.
        Database.Execute("INSERT OR REPLACE INTO clan_gifts VALUES ($1, $2, $3)", clientId, other, until);
        if (Population.IsSimulated(other))
        {
            State.Get<ClanLife>().ExpectGiftFrom(other, clientId, until - State.Now);
        }
        else if (State.Population.Find(clientId) is { } player)
        {
            var gift =
                new GiftMessage(player.Card, new ItemPack(rules.Gift.Id, rules.Gift.Count)) { SenderId = clientId, FromClanMember = true };
            State.Inbox.Append(InboxStream.Of(other), gift);
        }

        return true;
    });
}
