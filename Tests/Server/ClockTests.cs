/*
 * Plays a round of game calls at the right time, again with the clock 200 days ahead, and then
 * sets the clock back. A scan of the whole database must then find no moment left over from the
 * wrong time, and gifts, event rewards and season rewards must still fall due on their days. The
 * local functions of the test share its three clients and the live event, and every change of time
 * goes through Control, so State.Now has to be read anew after each one.
 */
using Server;

namespace Tests;

/// <summary>The clock runs 200 days ahead for a moment, as that of a computer without a battery may do, and is right again.</summary>
public sealed class ClockTests : ServerTest
{
    /// <summary>
    /// In seconds, as the clock command and State.Now count them. Twice AHEAD, which the scan uses,
    /// is 34,560,000 and still fits an int.
    /// </summary>
    private const int DAY = 86400, AHEAD = 200 * DAY;

    /// <summary>Times that somebody chose, that are only shown, or that nothing waits for; and numbers that follow from contents.</summary>
    private static readonly string[] s_free =
    [
        "inbox.expires", "accounts.created", "accounts.muted_till", "accounts.banned_till", "simulated_mutes.till", "scores.posted",
        "promo_redemptions.time", "player_reports.time", "clan_founding.time",
        "revisions.revision", "public_players.limits",
    ];

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [Test]
    public void GiftsSeasonsAndRewardsGoOnTheSameDay()
    {
        Champion.Begin();
        GameplayEvent live = BeginEvent("GreatPortal", EventActivity.Crusade, EventType.Crusade);
        using BareClient player = Player(), friend = Player("B"), busy = Player("C");
        player.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("Ada", level: 60));
        friend.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("Wren", level: 60));
        busy.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("Teal", level: 60));
        player.Call("SocialService/SendFriendRequest", friend.ClientId);
        friend.Call("SocialService/SendFriendRequest", player.ClientId);
        Play();
        // Noted before the jump, since the season asked for after the return must be this one
        // again.
        int season = player.Call("TitanService/GetTitanInfo").As<TitanBattleInfo>().Season;

        Control($"clock +{AHEAD}");
        Play();
        Control($"clock -{AHEAD}");

        Assert.That(ColumnsAhead(), Is.Empty,
            "These still hold a time of the clock that ran ahead. Let their store override ForgetFuture, and set it back there");
        Assert.That(player.Call("TitanService/GetTitanInfo").As<TitanBattleInfo>().Season, Is.EqualTo(season));
        // Goes to the start of the next day: at 80,000 seconds into a day it adds 6,400, and
        // exactly at midnight a whole day, never zero. Play has already sent a gift today, so only
        // a new day lets this one through.
        Control($"clock +{DAY - State.Now % DAY}");
        Assert.That(Give(), Is.EqualTo(ServerResponseCodes.OK));

        // What the wrong clock has paid too early isn't owed any less.
        Post();
        // Counted now because the wrong clock may have paid mails already. The checks below
        // therefore ask for more than before, not for a fixed number.
        long paid = CountMails<EventRewardMessage>(), paidForTitan = CountMails<TitanRewardMessage>();
        Control($"clock +{live.EndUnixTime - State.Now + 60}");
        Assert.That(CountMails<EventRewardMessage>(), Is.GreaterThan(paid));
        // State.Now already stands past the event's end here, so the season looked up is the one
        // of that later moment.
        Control($"clock +{State.Content.Calendar.Titan.GetLatest(State.Now).End - State.Now + 60}");
        Assert.That(CountMails<TitanRewardMessage>(), Is.GreaterThan(paidForTitan));

        void Play()
        {
            Give();
            Post();
            // Asked on each round, because under the wrong clock another season may run and the
            // damage has to name the one of that moment.
            int titan = player.Call("TitanService/GetTitanInfo").As<TitanBattleInfo>().Season;
            player.Call("InboxService/PostEvents", new List<EventDataBase> { new TitanDamageMessage { Season = titan, Damage = 1000 } });
            player.Call("ArenaService/GetArenaInfo", null, true, false);
            player.Call("GrandArenaService/GetGrandArenaInfo", null, true);
            player.Call("ClanService/CreateClan", "Wicks", "", ClanType.Open);
            player.Call("ClanService/RequestBlueprints", 0, HeroStorage.Instance.Items[0].BlueprintId, 0);
            player.Call("ClanWarService/GetClanWarInfo", 0, 0, false);
            player.Call("IntelOffersService/GetData");
            player.Call("SocialService/GetFriendList");

            // So that each store has noted something.
            foreach (Operation operation in Operation.All.Values.Where(known => known is { NeedsSession: true, IsForAdministrator: false }))
                busy.Call(operation.Address, [.. operation.Parameters.Select(new CallFiller(type => type == typeof(string) ? "text"
                    : type == typeof(int) ? Population.FIRST_ID : Activator.CreateInstance(type), longest: 0).Fill)]);
        }

        ServerResponseCodes Give() => player.Call("SocialService/SendGift", friend.ClientId, false).Code;

        void Post() => PostScore(player, new Board(LeaderboardType.EventCrusadeGlobal, (uint)live.ServerId), 1000);

        long CountMails<T>() => State.Inbox.After(InboxStream.Of(player.ClientId), 0).OfType<T>().Count();
    }

    /// <summary>Where a moment of the wrong time still stands. Each store mends its own in <see cref="Store.ForgetFuture"/>.</summary>
    private List<string> ColumnsAhead()
    {
        // Gives one row for each column of each table, so a new table is searched without being
        // named here.
        const string COLUMNS = """
            SELECT tables.name, columns.name FROM sqlite_master tables, pragma_table_info(tables.name) columns WHERE tables.type = 'table'
            """;
        // The window reaches from 100 to 400 days after the right time. A deadline a week after
        // the wrong time, at 207 days, is caught, while one a month after the right time isn't.
        // Names can't be bound as SQL parameters and are written into the text; the two bounds are
        // bound.
        return
        [
            .. from column in State.Database.Query(COLUMNS, row => (Table: row.GetString(0), Name: row.GetString(1)))
               where !s_free.Contains($"{column.Table}.{column.Name}")
               let ahead = State.Database.Number(
                   $"SELECT count(*) FROM {column.Table} WHERE typeof({column.Name}) = 'integer' AND {column.Name} BETWEEN $1 AND $2",
                   State.Now + AHEAD / 2, State.Now + 2 * AHEAD)
               where ahead > 0
               select $"{column.Table}.{column.Name}",
        ];
    }
}
