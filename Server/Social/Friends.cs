/*
 * Keeps friendships, open requests and the gifts of the day in three tables, and reports changes
 * through the inboxes of real players. What a simulated player will do is planned in Acts under
 * one of three names and comes back later to the handler that the constructor registers for that
 * name. The handlers for accepting and asking go through the same Answer and Ask that serve any
 * other caller, while a returned gift goes straight to Give. Changes to friendships and requests
 * run in a transaction, so both sides of a pair change together.
 */
namespace Server;

/// <summary>
/// Who is whose friend, who has asked, and the gifts of the day. Simulated players accept within a minute, return a gift the same day, and
/// ask for friendship themselves now and then.
/// </summary>
public sealed class Friends : Store
{
    private const string ACCEPT = "accept", RETURN_GIFT = "gift", ASK = "ask";
    private const int A_MINUTE = 60, A_DAY = 24 * 3600;
    /// <summary>
    /// From six hours up to, but not including, three days, in seconds.
    /// </summary>
    private const int SOONEST_ASKED = A_DAY / 4, LATEST_ASKED = 3 * A_DAY;

    public Friends(ServerState state) : base(state)
    {
        // A friendship is two rows, one in each direction, written and deleted together. In a
        // request, client_id is the one who is asked and from_id the one who asks. In a gift,
        // client_id is the giver, and until is the time from which he may give to the same friend
        // again.
        Database.Migrate("friends", """
            CREATE TABLE friends (client_id INTEGER NOT NULL, friend_id INTEGER NOT NULL, PRIMARY KEY (client_id, friend_id));
            CREATE TABLE friend_requests (client_id INTEGER NOT NULL, from_id INTEGER NOT NULL, PRIMARY KEY (client_id, from_id));
            CREATE TABLE gifts (
                client_id INTEGER NOT NULL, friend_id INTEGER NOT NULL, until INTEGER NOT NULL, PRIMARY KEY (client_id, friend_id));
            """);
        Acts acts = state.Get<Acts>();
        // The actor is the simulated player who was asked, the target the one who asked him. If
        // the request is gone by then, nothing changes.
        acts.On(ACCEPT, act => Answer(act.Actor, act.Target, isAccepted: true));
        acts.On(RETURN_GIFT, ReturnGift);
        acts.On(ASK, AskSomebody);
    }

    /// <summary>
    /// A gift is never recorded with an end more than a day ahead, so a later one was written while
    /// the clock stood further on, and would block the next gift for too long.
    /// </summary>
    public override void ForgetFuture() => Database.Execute("DELETE FROM gifts WHERE until > $1", State.Now + A_DAY);

    /// <summary>The list as its owner gets it.</summary>
    public ClientFriendList Read(int clientId) => new()
    {
        Friends = [.. IdsOf("SELECT friend_id FROM friends WHERE client_id = $1", clientId).Select(Describe)],
        Requests = IdsOf("SELECT from_id FROM friend_requests WHERE client_id = $1", clientId),
        GiftsSent = GiftsOf(clientId),
        GiftResetTs = State.Get<PlayerDays>().NextLocalMidnight(clientId),
    };

    /// <summary>
    /// One direction is enough to look at, since the rows come in pairs.
    /// </summary>
    public bool AreFriends(int clientId, int other) =>
        Database.Number("SELECT 1 FROM friends WHERE client_id = $1 AND friend_id = $2", clientId, other) > 0;

    /// <summary>False when there is nobody to ask. Whoever is asked by a player whom he has asked himself has thereby accepted.</summary>
    public bool Ask(int clientId, int other) => Database.Transaction(() =>
    {
        if (clientId == other || !Exists(other))
            return false;
        // The order matters. A block is looked up before Answer, which already makes friends of
        // the two if the other has asked. TakesRequest counts each call against the day's limit,
        // so it comes last, where a repeated request no longer gets to it. All these cases return
        // true, so the result doesn't tell the asker that he is blocked or over the limit.
        if (AreFriends(clientId, other) || State.Population.HasBlocked(other, clientId) || Answer(clientId, other, isAccepted: true)
            || HasAsked(clientId, other) || !State.Get<StrangerMail>().TakesRequest(other, clientId))
        {
            return true;
        }

        Database.Execute("INSERT INTO friend_requests VALUES ($1, $2)", other, clientId);
        // A simulated player accepts after 5 to 54 seconds. A real one gets an invitation with the
        // asker's card, provided that the asker is found.
        if (Population.IsSimulated(other))
            State.Get<Acts>().Plan(new Act(ACCEPT, other, clientId), Random.Shared.Next(5, A_MINUTE - 5));
        else if (State.Population.Find(clientId) is { } player)
            State.Inbox.Append(InboxStream.Of(other), new FriendInviteMessage(player.Card) { SenderId = clientId });
        Tell(other);
        return true;
    });

    /// <summary>Makes two players friends without asking either. False when there is nobody of that id.</summary>
    public bool Join(int clientId, int other) => Database.Transaction(() =>
    {
        if (clientId == other || !Exists(other))
            return false;

        // With OR IGNORE, rows that are already there stay as they are, so joining two friends
        // again does no harm.
        Database.Execute("INSERT OR IGNORE INTO friends VALUES ($1, $2), ($2, $1)", clientId, other);
        Tell(clientId);
        Tell(other);
        return true;
    });

    /// <summary>False when the other player hasn't asked.</summary>
    public bool Answer(int clientId, int from, bool isAccepted) => Database.Transaction(() =>
    {
        // The deletion is also the test: no row removed means that there was no request. Accepting
        // still succeeds if the two are friends already, so a repeated acceptance isn't reported
        // as a failure, while a repeated refusal is.
        if (Database.Execute("DELETE FROM friend_requests WHERE client_id = $1 AND from_id = $2", clientId, from) == 0)
            return isAccepted && AreFriends(clientId, from);

        if (isAccepted)
            Database.Execute("INSERT OR IGNORE INTO friends VALUES ($1, $2), ($2, $1)", clientId, from);
        Tell(clientId);
        Tell(from);
        return true;
    });

    public void Remove(int clientId, int other) => Database.Transaction(() =>
    {
        int removed = Database.Execute(
            "DELETE FROM friends WHERE (client_id = $1 AND friend_id = $2) OR (client_id = $2 AND friend_id = $1)", clientId, other);
        // Two rows for a friendship, none for strangers, in which case nobody is told.
        if (removed > 0)
        {
            Tell(clientId);
            Tell(other);
        }

        return removed;
    });

    /// <summary>Sends the gift of the day. False beyond the day's limit, for a second one, and for anybody but a friend.</summary>
    public bool SendGift(int clientId, int friend) => Database.Transaction(() =>
    {
        // Looked up once, so that the limit, the gift and the message agree even if the event ends
        // meanwhile.
        bool isValentinesDay = IsValentinesDay();
        var sent = new ClientFriendList { GiftsSent = GiftsOf(clientId) };
        if (!AreFriends(clientId, friend) || !sent.CanSendGift(friend, LimitOf(clientId, isValentinesDay)))
            return false;

        Give(clientId, friend, isValentinesDay);
        State.Inbox.Append(InboxStream.Of(clientId), new GiftSentToFriendMessage(friend) { IsValentine = isValentinesDay });
        if (Population.IsSimulated(friend))
        {
            // Seconds until the giver's day ends. Give has just stored that end for a real giver,
            // so this must come after it to read the same midnight.
            int left = State.Get<PlayerDays>().NextMidnight(clientId) - State.Now;
            State.Get<Acts>().PlanToday(new Act(RETURN_GIFT, friend, clientId), 2 * A_MINUTE, 20 * A_MINUTE, left);
        }

        return true;
    });

    /// <summary>
    /// Lets a simulated player ask for friendship one of these days, and then another, for as long as the player comes back.
    /// </summary>
    public void ExpectRequests(int clientId)
    {
        // One plan at a time for each player. The actor is NOBODY because who asks is chosen only
        // when the act runs.
        if (!State.Get<Acts>().IsPlanned(ASK, Population.NOBODY, clientId))
            State.Get<Acts>().Plan(new Act(ASK, Population.NOBODY, clientId), Random.Shared.Next(SOONEST_ASKED, LATEST_ASKED));
    }

    private bool HasAsked(int clientId, int other) =>
        Database.Number("SELECT 1 FROM friend_requests WHERE client_id = $1 AND from_id = $2", other, clientId) > 0;

    /// <summary>
    /// A friend who can't be found stays in the list, with his id and no title.
    /// </summary>
    private FriendInfo Describe(int friend) =>
        State.Population.Find(friend) is { } player ? new FriendInfo(player.Info) : new FriendInfo { ClientId = friend, TitleId = -1 };

    private List<int> IdsOf(string sql, params object[] values) => Database.Query(sql, row => row.GetInt32(0), values);

    /// <summary>
    /// Rows whose time has passed stay in the table but no longer count.
    /// </summary>
    private List<int> GiftsOf(int clientId) =>
        IdsOf("SELECT friend_id FROM gifts WHERE client_id = $1 AND until > $2", clientId, State.Now);

    private bool Exists(int id) => Population.IsSimulated(id) || State.Accounts.Find(id) != null;

    private void Tell(int clientId)
    {
        if (!Population.IsSimulated(clientId))
            State.Inbox.Append(InboxStream.Of(clientId), new FriendUpdateEvent());
    }

    private bool IsValentinesDay() => State.Content.General.GameplayEventsData.AllEventsList.Exists(live =>
        live is { IsValid: true, Enabled: true } && live.IsForActivity(EventActivity.ValentinesDayLegacy)
        && live.GetState(State.Now) == EventTimeState.Now);

    private int LimitOf(int clientId, bool isValentinesDay) => FriendListBase.GetMaxGiftsCount(
        State.Content.General.InviteRewards, isValentinesDay,
        State.Population.FindReal(clientId)?.Known.ValentineSubscriptions ?? 0);

    /// <summary>
    /// Checks neither friendship nor limit; callers must do so first.
    /// </summary>
    private void Give(int clientId, int friend, bool isValentinesDay)
    {
        int until = State.Get<PlayerDays>().NextGift(clientId, friend);
        // Yesterday's row for the same pair may still be there, so it is replaced.
        Database.Execute("INSERT OR REPLACE INTO gifts VALUES ($1, $2, $3)", clientId, friend, until);
        // The gift counts as given even when no mail follows.
        if (Population.IsSimulated(friend) || State.Population.Find(clientId) is not { } player)
            return;

        InviteRewardsData rewards = State.Content.General.InviteRewards;
        ItemPack gift = isValentinesDay ? new ItemPack(rewards.ValentinesGiftItemId, rewards.ValentinesGiftValue)
            : new ItemPack(CurrencyStorage.Const.StaminaId, rewards.StaminaGiftValue);
        var message = new GiftMessage(player.Card, gift) { SenderId = clientId, IsValentine = isValentinesDay };
        State.Inbox.Append(InboxStream.Of(friend), message);
    }

    private void ReturnGift(Act act)
    {
        // Checked again because minutes have passed since the plan: the friendship may have ended,
        // or this gift may have been given.
        if (AreFriends(act.Actor, act.Target) && !GiftsOf(act.Actor).Contains(act.Target))
            Give(act.Actor, act.Target, IsValentinesDay());
    }

    private void AskSomebody(Act act)
    {
        // Returning before the next plan is what ends the chain for a player who is forgotten.
        if (State.Accounts.IsForgotten(act.Target))
            return;

        List<int> known = [act.Target, .. IdsOf("SELECT friend_id FROM friends WHERE client_id = $1", act.Target)];
        float power = State.Population.PowerOf(act.Target);
        // Looks between half and double the player's power, so 1000 gives 500 to 2000. Real
        // players among those found are skipped.
        SimulatedPlayer? stranger = State.Population.Near(power / 2, power * 2, count: 5, known, State.Now)
            .OfType<SimulatedPlayer>().FirstOrDefault();
        if (stranger != null)
        {
            stranger.Appear();
            Ask(stranger.ClientId, act.Target);
        }

        // Planned even when nobody suitable was found, or the requests would stop for good.
        ExpectRequests(act.Target);
    }
}
