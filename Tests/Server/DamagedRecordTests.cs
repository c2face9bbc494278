/*
 * Damages one player's record at random, over and over, and checks that another player's calls
 * still succeed. SetUp makes the two players friends, clan mates and rivals, so that the vandal's
 * data can turn up in the other's answers. Each round commits a damaged record and then asks one
 * of s_questions along with the vandal's profile and statistics. At the end all questions are
 * asked, once on the running server and once after a restart.
 */
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

/// <summary>One player commits damaged records, and whoever meets him plays on as if nothing were wrong.</summary>
public sealed class DamagedRecordTests : ServerTest
{
    /// <summary>
    /// The first two count rounds, the third counts bytes: 228 rounds spoil one or two bytes each,
    /// 1000 further rounds up to 20.
    /// </summary>
    private const int FEW_BYTES = 228, MANY_BYTES = 1000, MOST_BYTES = 20;

    private BareClient m_vandal = null!, m_other = null!;

    /// <summary>What the other one asks, in whose answers the vandal may stand: he is his friend, clan mate and opponent.</summary>
    private static readonly (string Operation, Type Answer, object?[] Arguments)[] s_questions =
    [
        ("SocialService/GetFriendList", typeof(ClientFriendList), []),
        ("ClanService/GetMyClan", typeof(PlayerClanDescription), []),
        ("ClanService/GetClanMembers", typeof(List<ClanMemberLeaderboardInfo>), []),
        ("ClanService/GetRecommendedClans", typeof(List<ClanClientDescription>), [0, 100, "Kettle"]),
        ("LeaderboardsService/GetLeaderboards", typeof(List<ILeaderboardEntry>), [LeaderboardType.Power, 0u, 0, 100]),
        ("CrusadeService/GetOpponent", typeof(PlayerInfo), [20_000, 100_000]),
        ("MinesService/GetEnemy", typeof(PlayerInfo), [20_000, 100_000]),
        ("ArenaService/GetArenaInfo", typeof(ArenaInfoFull), [null, true, false]),
        ("GrandArenaService/GetGrandArenaInfo", typeof(GrandArenaInfo),
            [new GrandArenaState { Result = GrandArenaState.ResultType.Repick }, true]),
        ("ClanWarService/GetClanWarInfo", typeof(ClanWarInfo), [0, 0, false]),
    ];

    [SetUp]
    public void BeginBesideEachOther()
    {
        GameContent.Load();
        Champion.Begin();
        m_other = Commit("Other");
        m_vandal = Commit("Vandal");
        State.Get<Friends>().Join(m_other.ClientId, m_vandal.ClientId);
        Assert.That(m_other.Call("ClanService/CreateClan", "Iron Kettle", "", ClanType.Open).Code, Is.EqualTo(OK));
        int clan = m_other.Call("ClanService/GetMyClan").As<PlayerClanDescription>().ClanId;
        Assert.That(m_vandal.Call("ClanService/SendClanRequest", clan).Code, Is.EqualTo(OK));
        m_vandal.Call(
            "LeaderboardsService/PostScores", new List<LeaderboardScore> { new() { Type = LeaderboardType.Power, Score = 1_000_000 } });
        m_vandal.Call("GrandArenaService/GetGrandArenaInfo", new GrandArenaState(), true);
    }

    [TearDown]
    public void Leave()
    {
        m_vandal.Dispose();
        m_other.Dispose();
    }

    [Test]
    public void NoOtherPlayersCallFails()
    {
        // Kept whole, so that each round starts from sound bytes and the damage doesn't add up.
        byte[] sound = State.Records.BytesOf(m_vandal.ClientId)!;
        // The fixed seed gives the same damage in each run, so a failing round can be repeated.
        var dice = new Random(69);
        int taken = 0;
        for (int round = 0; round < FEW_BYTES + MANY_BYTES; round++)
        {
            // Carries the revision that the server holds now, as an accepted round may have
            // changed it.
            byte[] record = [.. StoredRecord.Parse([.. sound])!.Revise(State.Records.RevisionOf(m_vandal.ClientId))];
            // Round 0 spoils one byte and round 1 two. Later rounds draw 1 to 20, as the upper
            // bound of Next is exclusive. A place may be drawn twice or get its old value back, so
            // these are upper limits.
            for (int left = round < FEW_BYTES ? 1 + round % 2 : dice.Next(1, MOST_BYTES + 1); left > 0; left--)
                record[dice.Next(record.Length)] = (byte)dice.Next(256);

            BareClient.Answer answer = m_vandal.Call("DataSyncService/CommitPlayerData", record);
            // The server may take the record or refuse it as corrupt, but any other code is a
            // failure.
            Assert.That(answer.Code, Is.AnyOf(OK, DataCorruption), $"record {round}");
            taken += answer.Code == OK && answer.As<bool>() ? 1 : 0;

            // All questions each time would take minutes.
            Ask(round);
        }

        // More than 614 of the 1228 records must be stored, or the questions would mostly have met
        // the record of an earlier round.
        Assert.That(taken, Is.GreaterThan((FEW_BYTES + MANY_BYTES) / 2), "the server has stored them");
        AssertThatAllGoesOn();

        // The server makes the copy of a damaged record anew, too.
        State.Database.Execute("DELETE FROM public_players");
        // With the copies deleted, the new server has to build them from the stored record, which
        // may be damaged. The other player needs a new client, while of the vandal just the id is
        // used from here on.
        StopServer();
        StartServer();
        GameContent.Load();
        m_other = Player("Other");
        AssertThatAllGoesOn();
    }

    private BareClient Commit(string name)
    {
        BareClient client = Player(name);
        Assert.That(client.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord(name, level: 60)).As<bool>());
        return client;
    }

    private void AssertThatAllGoesOn()
    {
        for (int question = 0; question < s_questions.Length; question++)
            Ask(question);
    }

    /// <summary>
    /// The number wraps round the ten questions, so round 13 asks question 3, and each question
    /// gets its turn 122 or 123 times.
    /// </summary>
    private void Ask(int question)
    {
        (string operation, Type type, object?[] arguments) = s_questions[question % s_questions.Length];
        Read(m_other.Call(operation, arguments), type, operation);
        Read(m_other.Call("PlayerProfileService/GetPlayerInfo", m_vandal.ClientId), typeof(PlayerProfileInfo), "his profile");
        Read(m_other.Call("PlayerProfileService/GetPlayerProfileStatistics", m_vandal.ClientId), typeof(PlayerProfileStats), "his figures");
    }

    private static void Read(BareClient.Answer answer, Type type, string what)
    {
        // A good code isn't enough: the body must also decode to the expected type, and an
        // exception or a null fails here.
        Assert.That(answer.Code, Is.EqualTo(OK), what);
        Assert.That(() => Rududa.Deserialize(answer.Body, type), Is.InstanceOf(type), what);
    }
}
