/*
 * Tests clans through the calls that a game makes, with five real players whose names in m_players
 * say what each was at the start. The set-up founds a closed clan with a leader, an officer and a
 * member; the applicant's request is left open, and the stranger has asked for nothing. Do, Post,
 * Hit, Boss and War act or ask as a named player, while Recruit and News work on the server's
 * state directly. Control moves the clock, the boss or the war. Asking for one's clan counts as
 * playing that day, so tests about absent leaders must watch who asks.
 */
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

/// <summary>Clans on a server: who may do what, gifts and blueprints, bosses and wars.</summary>
public sealed class ClanTests : ServerTest
{
    private const int A_DAY = 86400;

    /// <summary>
    /// The key is the role from the set-up and doesn't follow later changes: "leader" remains the
    /// same player after he has handed the clan over.
    /// </summary>
    private readonly Dictionary<string, BareClient> m_players = [];

    /// <summary>
    /// Asks the server anew each time, as the leader, and throws when he has no clan. It also
    /// counts as a visit by him, so a test in which he stays away or leaves keeps the number in a
    /// local variable first.
    /// </summary>
    private int ClanId => ClanOf("leader")!.ClanId;
    private ClansData Rules => State.Content.General.Clans;

    [SetUp]
    public void AClanOfRealPlayers()
    {
        GameContent.Load();
        // Needs the tables loaded before it. It makes the strongest player the current one, whom
        // MakeRecord then commits for each of the five under another name.
        Champion.Begin();
        foreach (string name in (string[])["leader", "officer", "member", "applicant", "stranger"])
        {
            m_players[name] = Player(name);
            Assert.That(m_players[name].Call("DataSyncService/CommitPlayerData", Champion.MakeRecord(name, level: 12)).As<bool>());
        }

        // A closed clan keeps requests until somebody answers them, which is why the applicant can
        // still be waiting when a test begins.
        Assert.That(Do("leader", "CreateClan", "Iron Kettle", "", ClanType.Closed), Is.EqualTo(OK));
        foreach (string name in (string[])["officer", "member", "applicant"])
            Assert.That(Do(name, "SendClanRequest", ClanId), Is.EqualTo(OK));
        Do("leader", "CompleteClanRequest", true, IdOf("officer"));
        Do("leader", "CompleteClanRequest", true, IdOf("member"));
        Do("leader", "SetOfficer", IdOf("officer"), true);
        // News empties the mailbox, so the letters of the set-up aren't counted in a test. Only
        // these two mailboxes are emptied here.
        News("leader");
        News("member");
    }

    [TearDown]
    public void Leave()
    {
        foreach (BareClient player in m_players.Values)
            player.Dispose();
        m_players.Clear();
    }

    /// <summary>
    /// A call is an operation, then a colon and a text, or a space and a player. "SetOfficer
    /// member" becomes Do(role, "SetOfficer", IdOf("member"), true). A text is cut at the colon
    /// alone, so "New Name" stays whole and the two blanks arrive as they are. The escapes stand
    /// for characters that can't be seen and for Cyrillic letters that look like Latin ones.
    /// </summary>
    [TestCase("leader", "UpdateClanParameters:New Name", ExpectedResult = OK)]
    [TestCase("officer", "UpdateClanParameters:New Name", ExpectedResult = LogicError)]
    [TestCase("leader", "UpdateClanParameters:quiet HARBOUR", ExpectedResult = ExistingNameUsed)]
    [TestCase("leader", "UpdateClanParameters:  ", ExpectedResult = LogicError)]
    [TestCase("leader", "UpdateClanParameters:Two\nLines", ExpectedResult = LogicError)]
    [TestCase("leader", "UpdateClanParameters:\u200B", ExpectedResult = LogicError, TestName = "a clan has a name that one can see")]
    [TestCase("leader", "UpdateClanParameters:\u202Equiet HARBOUR", ExpectedResult = ExistingNameUsed)]
    [TestCase("stranger", "CreateClan:iron kettle", ExpectedResult = ExistingNameUsed)]
    [TestCase("stranger", "CreateClan:Ir\u043En Kettl\u0435", ExpectedResult = ExistingNameUsed, TestName = "no clan passes for another")]
    [TestCase("stranger", "CreateClan:Tin Kettle", ExpectedResult = OK)]
    [TestCase("member", "CreateClan:Tin Kettle", ExpectedResult = LogicError)]
    [TestCase("officer", "CompleteClanRequest applicant", ExpectedResult = OK)]
    [TestCase("member", "CompleteClanRequest applicant", ExpectedResult = LogicError)]
    [TestCase("stranger", "CompleteClanRequest applicant", ExpectedResult = LogicError)]
    [TestCase("leader", "CompleteClanRequest stranger", ExpectedResult = LogicError, TestName = "nobody is admitted who hasn't asked")]
    [TestCase("officer", "SetOfficer member", ExpectedResult = LogicError)]
    [TestCase("leader", "SetOfficer leader", ExpectedResult = LogicError)]
    [TestCase("leader", "SetOfficer stranger", ExpectedResult = LogicError)]
    [TestCase("leader", "ChangeClanLeader member", ExpectedResult = OK)]
    [TestCase("officer", "ChangeClanLeader officer", ExpectedResult = LogicError)]
    [TestCase("officer", "RemoveFromClan member", ExpectedResult = OK)]
    [TestCase("officer", "RemoveFromClan leader", ExpectedResult = LogicError)]
    [TestCase("member", "RemoveFromClan officer", ExpectedResult = LogicError)]
    [TestCase("stranger", "RemoveFromClan member", ExpectedResult = LogicError)]
    [TestCase("leader", "LeaveClan", ExpectedResult = LogicError)]
    [TestCase("officer", "LeaveClan", ExpectedResult = OK)]
    [TestCase("leader", "RemoveClan", ExpectedResult = LogicError, TestName = "a clan with members stays")]
    [TestCase("officer", "SendGift member", ExpectedResult = OK)]
    [TestCase("member", "SendGift member", ExpectedResult = LogicError)]
    [TestCase("stranger", "SendGift member", ExpectedResult = LogicError)]
    [TestCase("leader", "KillCurrentClanBossCheat", ExpectedResult = CantUseCheatsInProductionVersion)]
    public ServerResponseCodes EachRoleMayDoItsOwn(string role, string call) => call.Split(':', ' ') switch
    {
        ["UpdateClanParameters" or "CreateClan", ..] => Do(role, call.Split(':')[0], call.Split(':')[1], "", ClanType.Open),
        ["CompleteClanRequest", var other] => Do(role, "CompleteClanRequest", true, IdOf(other)),
        ["SetOfficer", var other] => Do(role, "SetOfficer", IdOf(other), true),
        ["KillCurrentClanBossCheat"] => Do(role, "KillCurrentClanBossCheat", 1, 1),
        [var operation, var other] => Do(role, operation, IdOf(other)),
        [var operation] => Do(role, operation),
        _ => throw new ArgumentException(call),
    };

    [Test]
    public void EverybodyFindsAnOpenClanOfHisKindWithRoom()
    {
        // The numbers are the first place and the count, and the last parameter is a part of the
        // name to look for.
        List<ClanClientDescription> clans =
            m_players["stranger"].Call("ClanService/GetRecommendedClans", 0, 50, null).As<List<ClanClientDescription>>();
        Assert.That(clans.Count(clan => clan.MemberCount == clan.Size), Is.EqualTo(1));
        Assert.That(clans[^1].MemberCount, Is.EqualTo(Rules.MaxSize), "full ones stand last");
        Assert.That(clans.Count(clan => clan.ClanType == ClanType.Closed), Is.EqualTo(3), "two of simulated players, and the new one");
        Assert.That(clans, Has.Count.GreaterThan(6));

        // The clans with the lowest, the middle and the highest score must be open and have room,
        // so that weak and strong players alike find one. The clan of the set-up is left out
        // because it is closed.
        List<ClanClientDescription> byPower = [.. clans.OrderBy(clan => clan.Score).Where(clan => clan.Name != "Iron Kettle")];
        Assert.That(
            new[] { byPower[0], byPower[byPower.Count / 2], byPower[^1] }.Select(clan => (clan.ClanType, clan.MemberCount < clan.Size)),
            Is.All.EqualTo((ClanType.Open, true)));
        Assert.That(
            m_players["stranger"].Call("ClanService/GetRecommendedClans", 0, 50, "HARB").As<List<ClanClientDescription>>(), Is.Not.Empty);
        // A page that begins behind the last clan is answered with a code and not with an empty
        // list.
        Assert.That(m_players["stranger"].Call("ClanService/GetRecommendedClans", clans.Count, 50, null).Code, Is.EqualTo(NoData));

        int open = clans.First(clan => clan.ClanType == ClanType.Open).ClanId;
        Assert.That(Do("stranger", "SendClanRequest", open), Is.EqualTo(OK));
        // An open clan admits at once, without an answer from its leader.
        Assert.That((ClanOf("stranger")!.ClanId, ClanOf("stranger")!.Role), Is.EqualTo((open, ClanMemberRole.Member)));
        Assert.That(Do("stranger", "SendClanRequest", ClanId), Is.EqualTo(LogicError), "one clan at a time");
    }

    /// <summary>
    /// The third value names those who are told to look at their clan again, and the expected
    /// result lists the letters. Whoever makes the change isn't among those told in any of the
    /// cases.
    /// </summary>
    [TestCase("stranger", "SendClanRequest", "leader officer", ExpectedResult = "leader: {stranger} asks, officer: {stranger} asks")]
    [TestCase("officer", "CompleteClanRequest applicant", "leader member applicant",
        ExpectedResult = "applicant: admitted by {Iron Kettle}")]
    [TestCase("leader", "SetOfficer member", "officer member", ExpectedResult = "")]
    [TestCase("leader", "UpdateClanParameters:New Name", "officer member", ExpectedResult = "")]
    [TestCase("officer", "RemoveFromClan member", "leader member", ExpectedResult = "member: expelled by {Iron Kettle}")]
    [TestCase("member", "LeaveClan", "leader officer", ExpectedResult = "")]
    public string WhomAChangeConcernsLooksAgainAndHasHisLetter(string role, string call, string told)
    {
        // Empties the mailboxes, so that what is found below comes from this one call.
        foreach (string name in m_players.Keys)
            News(name);
        // This operation takes a clan's number, which the notation of the other cases can't
        // express.
        if (call == "SendClanRequest")
            Do(role, call, ClanId);
        else
            Assert.That(EachRoleMayDoItsOwn(role, call), Is.EqualTo(OK));

        // News deletes what it returns, so it is read once and kept for both checks.
        var news = m_players.Keys.ToDictionary(name => name, News);
        Assert.That(news.Where(one => one.Value.Exists(item => item is ClanUpdateEvent)).Select(one => one.Key),
            Is.EquivalentTo(told.Split(' ')));
        return string.Join(", ", news.SelectMany(one => one.Value.OfType<TextMessage>().Select(letter => $"{one.Key}: {Shorten(letter)}")));

        static string Shorten(TextMessage letter)
        {
            ServerMail mail = RemoteContent.Load().ServerMail;
            string english = letter.Content[Language.English];
            // The kind of a letter is found by comparing its subject with those of the server's
            // mail. An unknown subject is returned as it is and so shows up in the failed
            // comparison.
            string kind = letter.Subject[Language.English] switch
            {
                var subject when subject == mail.ClanRequest.Subject[Language.English] => "{0} asks",
                var subject when subject == mail.ClanAdmission.Subject[Language.English] => "admitted by {0}",
                var subject when subject == mail.ClanExpulsion.Subject[Language.English] => "expelled by {0}",
                var subject => subject,
            };
            // The name stands between the two marks in the letter's text. With "stranger" between
            // them and "{0} asks" as the kind, the result is "{stranger} asks"; the doubled braces
            // give one brace each.
            int name = english.IndexOf(PlexiText.STOP_ENCODING, StringComparison.Ordinal) + PlexiText.STOP_ENCODING.Length;
            return kind.Replace("{0}", $"{{{english[name..english.IndexOf(PlexiText.RESUME_ENCODING, StringComparison.Ordinal)]}}}");
        }
    }

    /// <summary>Whoever founds a clan takes back what he has asked for elsewhere.</summary>
    [Test]
    public void AskingAgainAndAgainFillsNobodysMailbox()
    {
        for (int round = 0; round < 30; round++)
        {
            Assert.That(Do("stranger", "SendClanRequest", ClanId), Is.EqualTo(OK));
            // Founding a clan withdraws the open request, so the next round can ask again as if
            // for the first time.
            Assert.That(Do("stranger", "CreateClan", $"Own {round}", "", ClanType.Open), Is.EqualTo(OK));
            Assert.That(Do("stranger", "RemoveClan"), Is.EqualTo(OK));
        }

        // Thirty requests were made, yet no more than five letters may lie in the leader's
        // mailbox, and at least one must.
        Assert.That(News("leader").OfType<TextMessage>().Count(), Is.InRange(1, 5));
    }

    [Test]
    public void AClanOutlivesItsLeadersAccount()
    {
        // Gives the leader a place in the arena, so that the last assertion has something that
        // must have vanished with the account.
        State.Get<GrandArenaStore>().Play(IdOf("leader"), told: null);
        Assert.That(State.Get<PlayerFiles>().Delete(IdOf("leader")));
        // The officer succeeds, not the plain member.
        Assert.That(ClanOf("officer")!.Role, Is.EqualTo(ClanMemberRole.Leader));
        Assert.That(ClanOf("officer")!.MembersIds, Is.EquivalentTo(new[] { IdOf("officer"), IdOf("member") }));
        Assert.That(State.Boards.Read(new Board(LeaderboardType.GrandArena)),
            Has.None.Matches<Standing>(line => line.Id == IdOf("leader")));
    }

    [Test]
    public void TheLastPlaceIsGivenOnce()
    {
        // Leaves one place free. The applicant has been waiting since the set-up and the stranger
        // asks now, so two requests compete for it.
        Recruit(Rules.MaxSize - 1);
        Do("stranger", "SendClanRequest", ClanId);
        var codes = new ServerResponseCodes[2];
        Parallel.Invoke(
            () => codes[0] = Do("leader", "CompleteClanRequest", true, IdOf("stranger")),
            () => codes[1] = Do("officer", "CompleteClanRequest", true, IdOf("applicant")));
        // Which of the two wins is open, so the order of the codes doesn't matter.
        Assert.That(codes, Is.EquivalentTo(new[] { OK, LogicError }));
        Assert.That(ClanOf("leader")!.MemberCount, Is.EqualTo(Rules.MaxSize));
    }

    [Test]
    public void BlueprintsAreTakenOnlyAsLongAsTheyAreWanted()
    {
        int item = HeroStorage.Instance.Items.First(ship => ship.BlueprintId > 0).BlueprintId;
        Assert.That(Do("member", "RequestBlueprints", 0, 1, 0), Is.EqualTo(LogicError), "no blueprint");
        // The member passes the leader's id, but the request is entered as his own: the next line
        // is refused for his sake, and the gifts below go to him.
        Assert.That(Do("member", "RequestBlueprints", IdOf("leader"), item, 0), Is.EqualTo(OK));
        Assert.That(Do("member", "RequestBlueprints", IdOf("member"), item, 0), Is.EqualTo(LogicError), "one a day");
        // Another item than the one asked for isn't accepted.
        Assert.That(m_players["leader"].Call("ClanService/GiveBlueprints", IdOf("member"), "x", item + 1, 1).Code, Is.EqualTo(LogicError));

        var answers = new BareClient.Answer[2];
        // Both offer three at once. Each answer is the number really taken, and together they must
        // come to what was asked for, however the two calls overlap.
        Parallel.Invoke(
            () => answers[0] = m_players["leader"].Call("ClanService/GiveBlueprints", IdOf("member"), "somebody else", item, 3),
            () => answers[1] = m_players["officer"].Call("ClanService/GiveBlueprints", IdOf("member"), "somebody else", item, 3));
        Assert.That(answers.Sum(answer => answer.As<int>()), Is.EqualTo(Rules.BlueprintRequestCount));
        List<GotBlueprintsMessage> mails = [.. News("member").OfType<GotBlueprintsMessage>()];
        // Both givers sent the name "somebody else", but the letters carry their real names.
        Assert.That(mails.Select(mail => mail.SenderName), Is.EquivalentTo(new[] { "leader", "officer" }));
        Assert.That(m_players["leader"].Call("ClanService/GiveBlueprints", IdOf("member"), "x", item, 1).Code, Is.EqualTo(LogicError));
    }

    [Test]
    public void ABlowWearsDownItsOwnBossAloneAndIsAlwaysPaid()
    {
        // Makes the clan four strong, which the counts of tries below rely on.
        Do("leader", "CompleteClanRequest", true, IdOf("applicant"));
        ClanBossInfo boss = Boss();
        uint durability = Rules.Bosses[0].GetMaxDurability(1, 1, 0);
        long sixth = durability / 6;
        // A negative blow mustn't heal the boss. Hit posts each message twice, so the numbers
        // below also prove that a repeated one counts once.
        Hit("member", boss, -5);
        for (int battle = 0; battle < 4; battle++)
            Hit("member", boss, sixth);
        // The stranger isn't a member, so his blow changes nothing.
        Hit("stranger", boss, sixth);
        boss = Boss();
        // Four blows of a sixth were struck and three count: 1 - 3/6 = 0.5.
        Assert.That(boss.HealthNormalized, Is.EqualTo(0.5).Within(0.001), "two tries of today, and one that was begun before midnight");
        Assert.That((boss.TryCount, boss.GetBossDamage(IdOf("member"))),
            Is.EqualTo((3 * Rules.MaxBossTryCount, 3 * sixth)), "the three others have all of theirs left");

        Post("leader", new ClanBossBuffMessage { ClanId = ClanId, BossId = boss.Id, CycleNumber = 1 });
        Assert.That(Boss().BuffLevel, Is.EqualTo(1));
        Hit("leader", boss, sixth);
        // Brings the damage to one point below the durability. With a durability of 600 that is
        // 300 from the member, then 100 and 199 from the leader, 599 in all, and still the next
        // boss appears.
        Hit("leader", boss, durability - 4 * sixth - 1);
        ClanBossInfo next = Boss();
        Assert.That((next.Index, next.HealthNormalized, next.BuffLevel, next.TotalKilled), Is.EqualTo((1, 1, 0, 1)), "one point was left");
        // Damage to the boss before is kept apart from that to the present one.
        Assert.That(next.GetPreviousBossDamage(IdOf("member")), Is.EqualTo(3 * sixth));
        List<ILeaderboardEntry> board = m_players["officer"]
            .Call("LeaderboardsService/GetLeaderboards", LeaderboardType.ClanCurrentBoss, (uint)ClanId, 0, 2).As<List<ILeaderboardEntry>>();
        // The two may stand in either order.
        Assert.That(board.Take(2).Select(line => ((PlayerInfo)line).ClientId), Is.EquivalentTo(new[] { IdOf("leader"), IdOf("member") }),
            "nobody has struck the next boss, so the day's damage decides");

        // The variable still describes the dead first boss. The blow is credited as damage to the
        // previous boss and leaves the new one at full health.
        Hit("officer", boss, sixth);
        // The third boss hasn't been reached yet, so a blow at it has no effect at all, not even
        // on the officer's tries.
        Hit("officer", new ClanBossInfo { Id = Rules.Bosses[2].Id, Index = 2, CycleNumber = 1 }, sixth);
        // A buff meant for the dead boss is given to the one that stands now.
        Post("officer", new ClanBossBuffMessage { ClanId = ClanId, BossId = boss.Id, CycleNumber = 1 });
        next = Boss();
        Assert.That((next.HealthNormalized, next.BuffLevel), Is.EqualTo((1, 1)), "the others were faster than blow and buff");
        Assert.That((next.GetBossDamage(IdOf("officer")), next.GetPreviousBossDamage(IdOf("officer"))), Is.EqualTo((0, sixth)));
        // Leader and member have used up their tries or dealt them to the last boss; what is left
        // is the full number for the applicant and one less for the officer.
        Assert.That(next.TryCount, Is.EqualTo(2 * Rules.MaxBossTryCount - 1), "the applicant's, and one of the officer's");

        Control("boss 5");
        // "boss 5" puts up the fifth boss counted from the start. Four are dead by then, and as a
        // cycle has four bosses, the index is back at 0 in cycle 2.
        Assert.That((Boss().Index, Boss().CycleNumber, Boss().TotalKilled), Is.EqualTo((0, 2, 4)));
        // A week later the reward must have come once to each who dealt damage, also to the
        // officer, who only struck a boss already dead.
        Control($"clock +{7 * A_DAY}");
        foreach (string name in (string[])["member", "officer"])
            Assert.That(News(name).OfType<ClanRewardMessage>().ToList(), Has.Count.EqualTo(1), name);
        Assert.That(News("applicant").OfType<ClanRewardMessage>(), Is.Empty, "has dealt no damage");
    }

    [Test]
    public void AWarIsFoughtInItsPhasesAndPaidAtTheSeasonsEnd()
    {
        Control("war prepare");
        Assert.That(War("member").IsClanAtWar, Is.False, "too few members");
        // Fills the clan up to eight members in all, enough to take part.
        Recruit(8);
        ClanWarInfo war = War("member");
        // While a clan prepares there is no list of enemies at all. This differs from the empty
        // list that those who don't fight get during a battle.
        Assert.That((war.IsClanAtWar, war.State, war.CanEarnSupply, war.Enemies),
            Is.EqualTo((true, EClanWarState.Preparing, true, default(List<PlayerInfo>))));
        for (int quest = 0; quest < 10; quest++)
            Post("member", new ClanWarAddSupplyMessage { Season = war.Season, StageNumber = war.StageNumber });
        war = War("member");
        Assert.That((war.CanEarnSupply, war.CurrentSupply), Is.EqualTo((false, 30)), "the member's limit");
        // Supply can be spent only in battle, so this is refused although there is some.
        Assert.That(m_players["member"].Call("ClanWarService/TryAndSpendSupply").Code, Is.EqualTo(LogicError));

        // Replaces the officer's record by one without ships. His blow in the battle below is
        // therefore refused.
        m_players["officer"].Call("DataSyncService/CommitPlayerData", Rududa.Serialize(new PlayerSummary { Revision = 1 }));
        Control("war battle");
        war = War("member");
        Assert.That((war.State, war.Enemies!.Count, War("applicant").IsClanAtWar), Is.EqualTo((EClanWarState.Battle, 10, false)));
        Assert.That(war.Enemies.Select(enemy => enemy.Deck!.HeroesAsList.Select(ship => ship.Id)), Is.All.Unique.And.All.Not.Empty);
        // A second question must bring the same enemies in the same order, because a victory is
        // reported by the enemy's index.
        Assert.That(War("member").Enemies!.Select(enemy => enemy.ClientId), Is.EqualTo(war.Enemies.Select(enemy => enemy.ClientId)));
        Do("leader", "CompleteClanRequest", true, IdOf("applicant"));
        Assert.That(War("applicant").IsSkipping, "joined too late");
        Assert.That((War("applicant").Enemies, War("stranger").Enemies), Is.EqualTo((Array.Empty<PlayerInfo>(), Array.Empty<PlayerInfo>())),
            "a game without a list would wait for one");

        Assert.That(m_players["applicant"].Call("ClanWarService/TryAndSpendSupply").Code, Is.EqualTo(LogicError),
            "the supply is for those who fight");
        // The answer is the supply that is left, and the leader sees the same number, for the clan
        // has one store.
        int left = m_players["member"].Call("ClanWarService/TryAndSpendSupply").As<int>();
        Assert.That(War("leader").CurrentSupply, Is.EqualTo(left));

        Control("clock +20");
        int score = War("member").AllyClanScore;
        // Of these four only the first counts. The second beats the same enemy again, index 10
        // lies behind the ten enemies with indexes 0 to 9, and the officer has no ship. Each enemy
        // beaten adds one to the score, whatever Kills says.
        Kill(war, 0);
        Kill(war, 0);
        Kill(war, 10);
        Kill(war, 0, by: "officer");
        Assert.That((War("member").AllyClanScore, War("member").KillCount), Is.EqualTo((score + 1, 1)), "the officer has no ship");

        Control("clock +60");
        // Nine messages in one call, each with an id of its own. With the victory over enemy 0
        // from before they make ten.
        m_players["member"].Call("InboxService/PostEvents", Enumerable.Range(1, 9).Select(enemy => (EventDataBase)new ClanWarKillMessage
        {
            Id = $"late {enemy}", Season = war.Season, StageNumber = war.StageNumber, EnemyIndex = enemy, Kills = 4,
        }).ToList());
        Assert.That(War("member").KillCount, Is.EqualTo(10), "after an outage a game brings all its victories at once");

        // Whoever fights in the war and leaves by himself can't come back during the battle. The
        // next lines show the two who can: one who joined too late to fight, and one who was
        // removed.
        Do("officer", "LeaveClan");
        Assert.That(Do("officer", "SendClanRequest", ClanId), Is.EqualTo(CantEnterClanAtWar));
        Do("applicant", "LeaveClan");
        Assert.That(Do("applicant", "SendClanRequest", ClanId), Is.EqualTo(OK), "has joined too late to fight");
        Do("leader", "CompleteClanRequest", true, IdOf("applicant"));
        Do("leader", "RemoveFromClan", IdOf("applicant"));
        Assert.That(Do("applicant", "SendClanRequest", ClanId), Is.EqualTo(OK), "hasn't fled");

        Control($"clock +{3 * A_DAY}");
        Kill(war, 1);
        ClanWarInfo over = War("member");
        Assert.That((over.State, over.AllyClanScore),
            Is.EqualTo((over.State == EClanWarState.Idle ? EClanWarState.Idle : EClanWarState.Preparing, over.AllyClanScore)));
        // Empties the mailbox, so that only what comes at the season's end is counted.
        News("member");
        Control($"clock +{28 * A_DAY}");
        Assert.That(News("member").OfType<ClanWarRewardMessage>().ToList(), Has.Count.EqualTo(1));
        Assert.That(News("leader").OfType<ClanWarRewardMessage>(), Is.Empty, "has no kill");

        // The war is passed in and not asked for, so a victory can also be reported for a stage
        // that has gone by. Like everything sent through Post, it goes out twice.
        void Kill(ClanWarInfo stage, int enemy, string by = "member") => Post(by, new ClanWarKillMessage
        {
            Season = stage.Season, StageNumber = stage.StageNumber, EnemyIndex = enemy, Kills = 4,
        });
    }

    [TestCase(1, false, TestName = "the war pays the place that its board shows")]
    [TestCase(10 * A_DAY, false, TestName = "the war pays the same place when the server was off until the next season")]
    [TestCase(1, true, TestName = "the war pays whoever was thrown out before its end")]
    public void AmongEqualVictoriesSupplyDecidesAlsoWhatIsPaid(int secondsLate, bool isExpelled)
    {
        // Recruiting comes before the battle begins, since whoever joins during it doesn't fight.
        Control("war prepare");
        Recruit(Rules.MaxSize - 1);
        Control("war battle");
        Control("clock +60");
        ClanWarInfo war = War("member");
        Post("member", new ClanWarKillMessage { Season = war.Season, StageNumber = war.StageNumber, EnemyIndex = 0, Kills = 1 });

        // An older clan has won as often, with less supply. One that has won more often has dissolved since.
        Clan[] others = [.. State.Get<Clans>().All.Where(clan => clan.Id < ClanId && clan.Members.Count >= 5).Take(2)];
        // Sets the planned victories of everybody to nothing first, so that only the clans chosen
        // here compete with the member's single kill.
        State.Database.Execute("UPDATE clan_war_members SET planned = 0");
        State.Database.Execute("UPDATE clan_war_members SET planned = 1 WHERE client_id = $1", others[0].Leader.ClientId);
        // The nine victories are booked to a clan that doesn't exist. They would win the season if
        // dissolved clans were ranked.
        State.Database.Execute("UPDATE clan_war_members SET planned = 9, clan_id = 9999 WHERE client_id = $1", others[1].Leader.ClientId);
        // Both clans have one victory now, and this supply has to decide in favour of the
        // member's.
        State.Get<ClanWars>().Grant(IdOf("member"), 5000);

        // Stops one second before the season is over. If it ends at 1000 and it is 400 now, the
        // clock moves by 599. The smallest secondsLate, 1, then lands exactly on the end.
        Control($"clock +{WarPhase.EndOf(State, war.Season).Start - State.Now - 1}");
        // Stages after this one mustn't add victories that would break the tie on the way to the
        // season's end.
        State.Database.Execute("UPDATE clan_war_members SET planned = 0 WHERE stage > $1", war.StageNumber);
        ILeaderboardEntry shown = m_players["member"].Call("LeaderboardsService/GetLeaderboards", LeaderboardType.ClanWar, 0u, 0, 1)
            .As<List<ILeaderboardEntry>>()[^1];
        // He is expelled in the last second of the season, after the board was read, and must be
        // paid for the same place.
        if (isExpelled)
            Do("leader", "RemoveFromClan", IdOf("member"));
        Control($"clock +{secondsLate}");
        War("member");
        // The reward counts places from 1 and the board from 0, so both numbers mean the first
        // place.
        Assert.That((News("member").OfType<ClanWarRewardMessage>().Single().Rank, shown.Rank), Is.EqualTo((1, 0)));
    }

    [Test]
    public void TheWarPaysNobodyForAClanForWhichHeHasWonNothing()
    {
        // A season of which more than one stage is left.
        do
            Control("war prepare");
        while (War("member").StageNumber != 1);
        // He needs a clan that can fight for his first victory; the second clan later gives him
        // none.
        Recruit(Rules.MaxSize - 1);
        Control("war battle");
        Control("clock +60");
        ClanWarInfo war = War("member");
        foreach (string name in (string[])["member", "officer"])
            Post(name, new ClanWarKillMessage { Season = war.Season, StageNumber = war.StageNumber, EnemyIndex = 0, Kills = 1 });

        // Moves on to the next stage's preparation, in which the member may change his clan.
        // During a battle he couldn't.
        Control("war prepare");
        Do("member", "LeaveClan");
        Clans clans = State.Get<Clans>();
        Clan other = clans.All.First(clan => clan.Type == ClanType.Open && clans.HasRoom(clan));
        Assert.That(Do("member", "SendClanRequest", other.Id), Is.EqualTo(OK));
        Control("war battle");
        // One second past the end of the season in which both have won.
        Control($"clock +{WarPhase.EndOf(State, war.Season).Start - State.Now + 1}");
        War("member");
        // Both had one victory for this clan. The officer stayed and is paid; the member ends the
        // season in a clan for which he has won nothing.
        Assert.That(News("officer").OfType<ClanWarRewardMessage>().ToList(), Has.Count.EqualTo(1));
        Assert.That(News("member").OfType<ClanWarRewardMessage>(), Is.Empty);
    }

    /// <summary>
    /// Gives the players who come each day, the number of days, and who leads the clan afterwards.
    /// </summary>
    [TestCase("member officer", 12, ExpectedResult = "leader")]
    [TestCase("member officer", 16, ExpectedResult = "officer")]
    [TestCase("member", 16, ExpectedResult = "member", TestName = "an officer who stays away himself is passed over")]
    [TestCase("member", 14, ExpectedResult = "member", TestName = "an officer who looks in on the last evening is passed over, too")]
    [TestCase("leader member", 40, ExpectedResult = "leader")]
    [TestCase("stranger", 40, ExpectedResult = "leader", TestName = "whom nobody in his clan misses goes on leading it")]
    [TestCase("", 40, ExpectedResult = "leader", TestName = "nobody is replaced for the time in which nobody played")]
    public string SomebodyWhoPlaysFollowsALeaderWhoStaysAway(string playing, int days)
    {
        Recruit(6);
        // Makes a simulated member an officer as well. Were he to follow the leader, the search at
        // the end would fail, as it knows only the real players.
        State.Get<Clans>().SetOfficer(IdOf("leader"), State.Get<Clans>().Find(ClanId)!.Members[^1].ClientId, isOfficer: true);
        // Taken before the days pass, because ClanId asks as the leader and would count as a
        // visit.
        int clan = ClanId;
        // Without the option the empty string would give one player with an empty name, whom
        // nobody knows.
        PassDays(days, playing.Split(' ', StringSplitOptions.RemoveEmptyEntries));

        // Everybody comes to the first evening after a pause, the leader last.
        foreach (string name in (string[])["officer", "member"])
            m_players[name].Call("ClanService/GetMyClan");
        Control($"clock +{A_DAY}");
        // Read from the server's state, not by a call, so that the leader hasn't been seen before
        // the decision is looked at.
        int leader = State.Get<Clans>().Find(clan)!.Leader.ClientId;
        // A leader who was replaced remains in the clan as an officer. This call is his first
        // visit after the pause.
        Assert.That(ClanOf("leader")!.Role, Is.EqualTo(leader == IdOf("leader") ? ClanMemberRole.Leader : ClanMemberRole.Officer));
        return m_players.Single(player => player.Value.ClientId == leader).Key;
    }

    [Test]
    public void AnOfficerWhoHasMissedSomeDaysFollowsBeforeAMemberWhoHasMissedNone()
    {
        // The officer misses the first five days and then plays eleven, the member plays all
        // sixteen. The rank counts for more than those five days.
        PassDays(5, "member");
        PassDays(11, "member", "officer");
        Assert.That(ClanOf("officer")!.Role, Is.EqualTo(ClanMemberRole.Leader));
    }

    [Test]
    public void WhoeverHasJustJoinedFollowsNobodyWhileTheOthersAreOnHoliday()
    {
        int clan = ClanId;
        PassDays(13, "member");
        // Answers for the officer on the server directly. A call from his game might pass for a
        // visit and make him a candidate.
        State.Get<Clans>().Answer(IdOf("officer"), IdOf("applicant"), isAccepted: true);
        // Twenty days on which nobody plays. They mustn't count against the leader, nor in favour
        // of somebody who comes right after them.
        PassDays(20);
        PassDays(3, "applicant");
        Assert.That(State.Get<Clans>().Find(clan)!.Leader.ClientId, Is.EqualTo(IdOf("leader")));

        // With the three days before, the applicant has now played on sixteen, and the leader on
        // none of them.
        PassDays(13, "applicant");
        Assert.That(State.Get<Clans>().Find(clan)!.Leader.ClientId, Is.EqualTo(IdOf("applicant")), "has kept it alive for two weeks");
    }

    [Test]
    public void AClanThatWasHandedToASimulatedMemberComesBackToItsFriends()
    {
        Recruit(6);
        // The last member is a simulated one, as Recruit has added them after the real players.
        Do("leader", "ChangeClanLeader", State.Get<Clans>().Find(ClanId)!.Members[^1].ClientId);
        Assert.That(Do("leader", "LeaveClan"), Is.EqualTo(OK));
        // The officer stays away here too, so the member is the only friend who plays.
        PassDays(16, "member");
        Assert.That(ClanOf("member")!.Role, Is.EqualTo(ClanMemberRole.Leader));
    }

    /// <summary>
    /// The way says how the member goes and what he does then: "and on" founds a clan of his own,
    /// "and back" returns and leaves again, "and back for good" returns and stays.
    /// </summary>
    [TestCase("RemoveFromClan", ExpectedResult = 1)]
    [TestCase("RemoveFromClan and on", ExpectedResult = 1, TestName = "nobody is paid by two clans in a week")]
    [TestCase("RemoveFromClan and back", ExpectedResult = 0, TestName = "whoever comes back and leaves by himself gives it up")]
    [TestCase("LeaveClan", ExpectedResult = 0)]
    [TestCase("LeaveClan and back for good", ExpectedResult = 1, TestName = "whoever has left by mistake loses nothing")]
    public int WhoeverIsThrownOutIsPaidForTheWeekAllTheSame(string way)
    {
        Control("boss 5");
        Hit("member", Boss(), 1000);
        if (way.StartsWith("LeaveClan", StringComparison.Ordinal))
            Do("member", "LeaveClan");
        else
            Do("leader", "RemoveFromClan", IdOf("member"));
        // The boss's list shows him no more, although the claim to the week's reward may live on.
        Assert.That(Boss().TotalBossDamage.Keys, Has.None.EqualTo(IdOf("member")));

        if (way.EndsWith("on", StringComparison.Ordinal))
        {
            Do("member", "CreateClan", "Tin Kettle", "", ClanType.Open);
            Control("boss 3");
            int own = ClanOf("member")!.ClanId;
            // Hit can't be used here, since it always names the leader's clan. "boss 3" has put up
            // the third boss, which is index 2 of cycle 1.
            Post("member", new ClanBossDamageMessage
            {
                ClanId = own, BossId = Rules.Bosses[2].Id, BossIndex = 2, CycleNumber = 1, Damage = 9,
            });
            ClanBossInfo other = m_players["member"].Call("ClanService/GetBossInfo", own).As<ClanBossInfo>();
            // The blow does count for the new clan's boss; what he mustn't get is a second reward
            // for it.
            Assert.That(other.GetBossDamage(IdOf("member")), Is.EqualTo(9));
        }
        else if (way.Contains("back"))
        {
            Do("member", "SendClanRequest", ClanId);
            Do("leader", "CompleteClanRequest", true, IdOf("member"));
            // Leaving of his own will after the return is what gives up the reward, even though he
            // was thrown out the first time.
            if (!way.EndsWith("for good", StringComparison.Ordinal))
                Assert.That(Do("member", "LeaveClan"), Is.EqualTo(OK));
        }

        // Two weeks in separate steps, so that a reward paid again in the second week would be
        // found.
        for (int week = 0; week < 2; week++)
            Control($"clock +{7 * A_DAY}");
        return News("member").OfType<ClanRewardMessage>().Count();
    }

    /// <summary>
    /// The first value is who acts. In both cases it is the officer who goes, once by himself and
    /// once removed by the leader.
    /// </summary>
    [TestCase("officer", "LeaveClan")]
    [TestCase("leader", "RemoveFromClan")]
    public void WhoeverGoesDuringTheBattlesTakesNoSupplyAlong(string player, string way)
    {
        Control("war prepare");
        Recruit(State.Content.General.ClanWar.MinPlayerCount);
        Control("war battle");
        int supply = War("member").CurrentSupply;
        // Without any supply the comparisons below would prove nothing, so the test is then left
        // undecided and doesn't fail.
        Assume.That(supply, Is.Positive);

        Assert.That(way == "LeaveClan" ? Do(player, way) : Do(player, way, IdOf("officer")), Is.EqualTo(OK));
        Assert.That(War("member").CurrentSupply, Is.EqualTo(supply));
        Do("leader", "CompleteClanRequest", true, IdOf("applicant"));
        Assert.That(War("member").CurrentSupply, Is.EqualTo(supply), "nor does anybody bring any");
    }

    [Test]
    public void AServerThatBeginsInMidSeasonMakesUpNoSupplyOfEarlierStages()
    {
        // Today's battles may have been lined up already, so the season is the next one. Its own battles are leapt over.
        do
            Control("war prepare");
        while (War("leader").StageNumber != 1);
        // Goes from the first stage's preparation straight to the next one, so the clans come to a
        // later stage without having fought the first.
        Control("war prepare");

        Clan armed = State.Get<Clans>().All.First(clan => clan.Members.Count > 5);
        // The supply of the season must equal that of the stage alone for each member; a
        // difference would be supply from a stage that was never played.
        Assert.That(State.Get<ClanWars>().StatisticsOf(armed).Values.Select(member => member.Season.Supply - member.Stage.Supply),
            Is.All.Zero);
    }

    [Test]
    public void EachStageOfASeasonBringsAnotherEnemy()
    {
        Recruit(8);
        List<string?> enemies = [];
        while (enemies.Count < State.Content.General.ClanWar.NumberOfStages)
        {
            Control("war battle");
            ClanWarInfo war = War("member");
            // Only the stage whose turn it is gets taken. If the first battle belongs to stage 3,
            // the loop moves on without an entry until stage 1 of the next season, then collects
            // 1, 2 and so on in one season.
            if (war.StageNumber == enemies.Count + 1)
                enemies.Add(war.EnemyClanName);
        }

        Assert.That(enemies, Is.Unique.And.All.Not.Empty);
    }

    [Test]
    public void AMemberOfTheEnemyClanIsMetWithTheFleetThatHeLeftForHisDefence()
    {
        HeroCollection ships = PlayerData.Current.HeroCollection;
        int ship = ships.Heroes[^1].Id;
        // The deck keeps a single ship, the last of the collection, so the fleet can't be mistaken
        // for one that was made up from all the ships.
        ships.ClanWarDefDeck.RemoveAll();
        ships.ClanWarDefDeck.SetAtSlot(ship, 0);
        // Added to m_players so that Do and IdOf know him and Leave disposes of him.
        m_players["guard"] = Player("guard");
        Assert.That(m_players["guard"].Call("DataSyncService/CommitPlayerData", Rududa.Serialize(PlayerData.Current)).As<bool>());

        Clans clans = State.Get<Clans>();
        // Clans of six to eleven members, to which one more is added.
        Clan[] armed = [.. clans.All.Where(clan => clan.Members.Count is > 5 and < 12).Take(2)];

        // Nobody may change his clan during the battles, and today's date may fall into them.
        Control("war prepare");
        Do("member", "LeaveClan");
        Join("member", armed[0]);
        Join("guard", armed[1]);

        // Who meets whom follows from the power of all clans; this test is about these two.
        Control("war battle");
        War("leader");
        // An UPDATE changes only rows that exist, so it comes after the battle has begun and the
        // war has been asked for. It sets the enemy for the member's new clan alone, which is the
        // side that is looked at.
        State.Database.Execute("UPDATE clan_war_members SET enemy_id = $1 WHERE clan_id = $2", armed[1].Id, armed[0].Id);
        PlayerInfo? enemy = War("member").Enemies!.Find(other => other.ClientId == IdOf("guard"));
        // Exactly the one ship must be met. If the guard isn't among the enemies, null is compared
        // and the test fails.
        Assert.That(enemy?.Deck!.HeroesAsList.Select(met => met.Id), Is.EqualTo(new[] { ship }));

        void Join(string name, Clan clan)
        {
            // An open clan admits him at once, and then nothing is left to answer. Only when Ask
            // has succeeded and he still has no clan does the leader accept him.
            if (clans.Ask(IdOf(name), clan.Id) == OK && clans.OfMember(IdOf(name)) == null)
                clans.Answer(clan.Leader.ClientId, IdOf(name), isAccepted: true);
        }
    }

    [Test]
    public void SomebodyWhoIsThereAsksToJoinAlsoWhenTheFounderHasLeft()
    {
        Do("leader", "ChangeClanLeader", IdOf("officer"));
        Assert.That(Do("leader", "LeaveClan"), Is.EqualTo(OK));
        Control("clock +60");

        // The real applicant's request is still open as well, so it is filtered out. Exactly one
        // simulated player must have asked within the minute.
        PlayerInfo simulated = ClanOf("officer")!.Requests.Select(request => request.Player!)
            .Single(player => Population.IsSimulated(player.ClientId));
        Assert.That(PlayerHelper.IsOnline(simulated));
    }

    [Test]
    public void SimulatedMembersAreAliveAndMakeUpForMonths()
    {
        int open = m_players["stranger"].Call("ClanService/GetRecommendedClans", 0, 50, null).As<List<ClanClientDescription>>()
            .Find(clan => clan.ClanType == ClanType.Open)!.ClanId;
        Do("stranger", "SendClanRequest", open);
        ClanBossInfo before = m_players["stranger"].Call("ClanService/GetBossInfo", open).As<ClanBossInfo>();
        Control($"clock +{100 * A_DAY}");

        ClanBossInfo after = m_players["stranger"].Call("ClanService/GetBossInfo", open).As<ClanBossInfo>();
        Assert.That(after.TotalBossDamage.Count, Is.GreaterThan(2));
        // Compares progress as one number: bosses killed plus the part of the present one that is
        // gone. Three killed and a quarter of the health left make 3.75.
        Assert.That(after.TotalKilled + 1 - after.HealthNormalized, Is.GreaterThan(before.TotalKilled + 1 - before.HealthNormalized));
        List<ClanMemberLeaderboardInfo> members =
            m_players["stranger"].Call("ClanService/GetClanMembers").As<List<ClanMemberLeaderboardInfo>>();
        Assert.That(members, Has.Count.EqualTo(after.TotalBossDamage.Count).Or.Count.GreaterThan(5));
        List<ClanMemberLeaderboardInfo> simulated = members.FindAll(member => Population.IsSimulated(member.ClientId));
        // The power shown in the list of members must be the one that each profile's fleet gives.
        Assert.That(simulated.ConvertAll(member => member.Scores), Is.EqualTo(simulated.ConvertAll(PowerInProfile)));
        // Only one real player has a request open here, so the others are from simulated ones.
        Assert.That(ClanOf("leader")!.Requests, Has.Count.GreaterThan(1), "applicants come by themselves");
    }

    /// <summary>
    /// Works out a member's power from the defence fleet in his profile, as another player gets to
    /// see it.
    /// </summary>
    private int PowerInProfile(PlayerInfo member) => HeroPower.GetIntPowerForUI(
        m_players["stranger"].Call("PlayerProfileService/GetPlayerInfo", member.ClientId).As<PlayerProfileInfo>().ProfileDefenseDeck);

    private int IdOf(string name) => m_players[name].ClientId;

    /// <summary>On each of them, these play.</summary>
    private void PassDays(int count, params string[] players)
    {
        // The clock moves first and the players come after it, one day at a time. Without names
        // the days pass with nobody playing.
        for (int day = 0; day < count; day++)
        {
            Control($"clock +{A_DAY}");
            foreach (string name in players)
                m_players[name].Call("ClanService/GetMyClan");
        }
    }

    /// <summary>Fills the clan with simulated members.</summary>
    private void Recruit(int size)
    {
        Clans clans = State.Get<Clans>();
        // The size includes the members already there: 8 adds five to the three of the set-up. Ids
        // are tried upwards, and players with a clan are skipped. The clan is closed, so each
        // request needs the leader's answer, and the leader of the set-up must still lead.
        for (int id = Population.FIRST_ID; clans.Find(ClanId)!.Members.Count < size; id++)
        {
            if (clans.OfMember(id) == null && clans.Ask(id, ClanId) == OK)
                clans.Answer(IdOf("leader"), id, isAccepted: true);
        }
    }

    /// <summary>
    /// Gives only the code. Tests that need the returned data call the service themselves.
    /// </summary>
    private ServerResponseCodes Do(string name, string operation, params object?[] parameters) =>
        m_players[name].Call($"ClanService/{operation}", parameters).Code;

    /// <summary>
    /// Null for a player without a clan. It is the same call that PassDays uses as a sign of
    /// playing.
    /// </summary>
    private PlayerClanDescription? ClanOf(string name) => m_players[name].Call("ClanService/GetMyClan").As<PlayerClanDescription>();

    private ClanBossInfo Boss() => m_players["leader"].Call("ClanService/GetBossInfo", ClanId).As<ClanBossInfo>();

    private ClanWarInfo War(string name) => m_players[name].Call("ClanWarService/GetClanWarInfo", 0, 0, false).As<ClanWarInfo>();

    /// <summary>
    /// Reads the whole mailbox and then deletes it, so each call returns what has come since the
    /// last one. It works on the server's state and isn't a visit by the player.
    /// </summary>
    private List<EventDataBase> News(string name)
    {
        var own = InboxStream.Of(IdOf(name));
        List<EventDataBase> news = State.Inbox.After(own, 0);
        State.Inbox.DeleteUpTo(own, State.Inbox.HeadOf(own));
        return news;
    }

    /// <summary>Posts it twice, as a game does when the first answer was lost.</summary>
    private void Post(string name, EventDataBase record)
    {
        // Both calls send the same id, by which the server can tell the repetition from a second
        // event. An id set by the caller is replaced.
        record.Id = $"{Guid.NewGuid()}";
        record.PostTime = State.Now;
        for (int call = 0; call < 2; call++)
            m_players[name].Call("InboxService/PostEvents", new List<EventDataBase> { record });
    }

    /// <summary>
    /// Reports the blow against the boss that is passed in, which may be dead by now or not reached
    /// yet. The clan is always the leader's, also when a stranger strikes.
    /// </summary>
    private void Hit(string name, ClanBossInfo boss, long damage) => Post(name, new ClanBossDamageMessage
    {
        ClanId = ClanId, BossId = boss.Id, BossIndex = boss.Index, CycleNumber = boss.CycleNumber, Damage = damage,
    });
}
