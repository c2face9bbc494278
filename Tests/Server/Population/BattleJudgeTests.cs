/*
 * Checks how far the server believes the results of battles that clients post. SetUp commits the
 * records of a strong and a weak player; the tests then either play real battles without a screen,
 * through Fight, or make up claims. Both kinds go to the server through Post, and the effect is
 * read back from the leaderboard, the titan or the clan's boss. The battles run in the test's own
 * process on PlayerData.Current, which is the champion's after SetUp, so only his battles can be
 * played and the novice's results are claims.
 */
using Server;

namespace Tests;

/// <summary>Which results of battles the server believes.</summary>
public sealed class BattleJudgeTests : ServerTest
{
    private const int DAY = 86400;

    /// <summary>
    /// Numbers the posts, so that two with the same content still have different ids.
    /// </summary>
    private BareClient m_champion = null!, m_novice = null!;
    private int m_posts;

    /// <summary>
    /// The order counts: the novice's record is made after PlayerStart.Begin but before
    /// Champion.Begin, the champion's after both. Made later, the novice's would come from the
    /// champion's state.
    /// </summary>
    [SetUp]
    public void TwoPlayers()
    {
        GameContent.Load();
        Assert.That(PlayerStart.Begin());
        byte[] beginner = Champion.MakeRecord("Novice", 90);
        Champion.Begin();
        m_champion = Player("champion");
        m_novice = Player("novice");
        Commit(m_champion, Champion.MakeRecord("Champion", 90));
        Commit(m_novice, beginner);
    }

    [TearDown]
    public void Leave()
    {
        m_champion.Dispose();
        m_novice.Dispose();
    }

    /// <summary>All buffs, the whole crew, and every battle of the season.</summary>
    [Test]
    public void EveryBlowOfTheStrongestFleetCountsInFull()
    {
        Control("event Titan");
        // The description from the first answer serves for all three days, both to set up the
        // battles and as the upper limit of the expected sum.
        TitanBattleInfo info = AskTitan(m_champion);
        long dealt = 0;
        for (int day = 0; day < 3; day++)
        {
            // That refills his lives.
            AskTitan(m_champion);
            for (int life = 0; life < State.Content.General.Titan.Lives; life++)
                dealt += FightTitan(info);
            // A whole day passes, so that the question at the start of the next round finds the
            // lives due again.
            Control($"clock +{DAY}");
        }

        // A titan can't lose more than it has. If the blows add up to 900 and it bears 700, the
        // board must show 700.
        Assert.That(DamageOnBoard(m_champion), Is.EqualTo(Math.Min(dealt, info.TitanDescription!.MaxDurabilityLong)));
    }

    /// <summary>
    /// The first two cases enclose the limit: ten victories of the champion are believed after 20
    /// seconds, two for each, but not after 19. In the third even an hour for a single victory
    /// doesn't help a player without ships.
    /// </summary>
    [TestCase("champion", 10, 20, ExpectedResult = true)]
    [TestCase("champion", 10, 19, ExpectedResult = false, TestName = "ten victories take their time")]
    [TestCase("empty", 1, 3600, ExpectedResult = false, TestName = "nobody wins without a ship")]
    public bool VictoriesNeedShipsAndTime(string name, int battles, int seconds)
    {
        using BareClient empty = SavedPlayer("empty");
        return State.Get<BattleJudge>().CanWin(name == "empty" ? empty.ClientId : m_champion.ClientId, battles, seconds);
    }

    [Test]
    public void OnePostDoesntEmptyTheTitanOfTen()
    {
        Control("event Titan");
        TitanBattleInfo before = AskTitan(m_champion);
        // Asked before the posts, as the measure for what a single blow of the novice may count.
        long most = State.Get<BattleJudge>().MostDamage(m_novice.ClientId);
        AskTitan(m_novice);
        for (int i = 0; i < 100; i++)
            Post(m_novice, new TitanDamageMessage { Season = before.Season, Damage = long.MaxValue });

        Assert.That(most, Is.Positive);
        // Of the hundred claims only as many count as he has lives, and each is cut from
        // long.MaxValue to the most that his fleet could do.
        Assert.That(DamageOnBoard(m_novice), Is.EqualTo(State.Content.General.Titan.Lives * most));
        Assert.That(AskTitan(m_champion).TitanDescription!.CurrentDurabilityLong,
            Is.GreaterThan(before.TitanDescription!.CurrentDurabilityLong * 0.95));
    }

    /// <summary>The first boss falls to him in some tries, and each takes from it what his game has shown.</summary>
    [Test]
    public void ABossLosesWhatItsBattleShowedAndNeverFallsToAClaim()
    {
        int clan = FoundClan();
        ClanBossInfo whole = AskBoss(clan);
        // Both claims say that the boss was killed, one without damage and one with the greatest
        // number there is. Neither may move the index or the count of kills, nor take 5 percent of
        // its health.
        Claim(damage: 0);
        Claim(long.MaxValue);
        ClanBossInfo claimed = AskBoss(clan);
        Assert.That((claimed.Index, claimed.TotalKilled, claimed.HealthNormalized > 0.95), Is.EqualTo((0, 0, true)));

        ClanBossInfo boss = claimed;
        // Ends with the first boss killed. The limit of 50 tries keeps the test from running
        // forever if the damage doesn't add up.
        for (int tries = 0; boss.TotalKilled == 0; tries++)
        {
            Assert.That(tries, Is.LessThan(50), "he gets nowhere");
            ClanBossDamageMessage hit = FightBoss(clan, boss);
            Post(m_champion, hit);
            ClanBossInfo next = AskBoss(clan);
            Assert.That(next.TotalKilled, Is.EqualTo(hit.Killed ? 1 : 0));
            // After a kill the next boss is current and the player's damage is kept under the
            // previous one, so it is read from there. What he had before is subtracted: with 300
            // before and 420 after, the hit must have been 120.
            Assert.That(
                (hit.Killed ? next.GetPreviousBossDamage(m_champion.ClientId) : next.GetBossDamage(m_champion.ClientId))
                    - boss.GetBossDamage(m_champion.ClientId),
                Is.EqualTo(hit.Damage));

            // Asked anew, since the end of a week changes what the boss can bear.
            Control($"clock +{DAY / 2}");
            boss = AskBoss(clan);
        }

        // Names the boss and the cycle of the first answer, so that the claim fits the current
        // boss and can't be refused merely for being about another one.
        void Claim(long damage) => Post(m_novice, new ClanBossDamageMessage
            { ClanId = clan, BossId = whole.Id, CycleNumber = whole.CycleNumber, Damage = damage, Killed = true });
    }

    [Test]
    public void VictoriesTakeTimeAndLives()
    {
        Control("event GrandArena");
        var state = new GrandArenaState();
        GrandArenaInfo first = AskLadder();
        for (int i = 0; i < 150; i++)
            Win();
        Assert.That(AskLadder().Points, Is.EqualTo(first.Points), "150 victories at once");

        // At the pace of a game the lives end them.
        int lives = State.Content.General.GrandArenaConfig.Lives, victories = 0;
        // The clock moves 20 seconds before each victory, 3000 seconds in all. Time no longer
        // limits him then, and the number that brings points depends on the lives and on how many
        // come back meanwhile.
        for (int i = 0; i < 150; i++)
        {
            Control("clock +20");
            victories += Win() > 0 ? 1 : 0;
        }

        Assert.That(victories, Is.InRange(lives, 5 * lives));

        // Reports a victory over the first enemy of the latest answer and returns the points it
        // brought. The result travels within the state of the next question, under a new id, and
        // is reset afterwards so that a plain AskLadder doesn't report it again. The variable
        // first is replaced by each answer.
        int Win()
        {
            state.Result = GrandArenaState.ResultType.Victory;
            state.SelectedEnemyId = first.Enemies[0].ClientId;
            state.GenerateId();
            int points = first.Points;
            first = AskLadder();
            state.Result = GrandArenaState.ResultType.None;
            return first.Points - points;
        }

        GrandArenaInfo AskLadder() => m_champion.Call("GrandArenaService/GetGrandArenaInfo", state, true).As<GrandArenaInfo>();
    }

    private static void Commit(BareClient player, byte[] record) =>
        Assert.That(player.Call("DataSyncService/CommitPlayerData", record).As<bool>());

    private static TitanBattleInfo AskTitan(BareClient player) => player.Call("TitanService/GetTitanInfo").As<TitanBattleInfo>();

    /// <summary>
    /// Starts a battle with the given function, plays it to its end without a screen and returns
    /// the event it left in the player's buffer. The buffer is emptied first, because Single throws
    /// if there is another event of the same type. Windows and battle are taken down before the
    /// return, so that the next battle can start.
    /// </summary>
    private static T Fight<T>(Func<bool> start) where T : EventDataBase
    {
        PlayerData.Current.EventBuffer.Clear();
        Assert.That(start());
        HeadlessBattleDriver.Start(BattleSettings.Instance.GetMaxRoundDuration(BattleCore.Type))!.Finish();
        WindowStack.DestroyWindowStack();
        BattleCore.Shutdown();
        return PlayerData.Current.EventBuffer.OfType<T>().Single();
    }

    /// <summary>
    /// Gives the local player one life, all buffs and an unrestricted choice of ships before each
    /// fight, so that the local game lets it begin. The server isn't told of this and goes by its
    /// own count of lives.
    /// </summary>
    private long FightTitan(TitanBattleInfo info)
    {
        TitanLeagueInfo league = State.Content.Titan.TitanLeaguesInfo.Find(league => league.Id == info.LeagueId)!;
        TitanStateObserverTask.Hold(info, league);
        PlayerData player = PlayerData.Current;
        player.Inventory.SetResource(CurrencyType.TitanLife, 1, ignoreCap: true);
        player.TitanState.BannedPlayerUnits.Clear();
        player.TitanState.BuffLevel = State.Content.General.Titan.Buffs.Count;
        TitanDamageMessage blow = Fight<TitanDamageMessage>(player.TitanState.Start);
        long most = State.Get<BattleJudge>().MostDamage(m_champion.ClientId);
        // The honest blow must stay well below the server's limit without being negligible: for a
        // limit of 1000 it has to lie between 50 and 500.
        Assert.That(blow.Damage, Is.InRange(most / 20, most / 2), "there is room for a better player");
        Post(m_champion, blow);
        return blow.Damage;
    }

    /// <summary>
    /// Copies the default fleet slot by slot into the fleet for this boss, which the battle takes
    /// its ships from. Clan, buffs and life are set locally, as in FightTitan.
    /// </summary>
    private ClanBossDamageMessage FightBoss(int clan, ClanBossInfo boss)
    {
        PlayerData player = PlayerData.Current;
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = clan };
        boss.BuffLevel = State.Content.General.Clans.MaxBossBuffLevel;
        player.ClanBossState.ApplyInfo(boss);
        player.Inventory.SetResource(CurrencyType.ClanBossLife, 1, ignoreCap: true);
        HeroDeck fleet = player.HeroCollection.GetClanBossDeck(boss.Id, 0);
        foreach ((int place, HeroInstance ship) in player.HeroCollection.GetHeroesForDefaultDeck().Index())
            fleet.SetAtSlot(ship.Id, place);
        return Fight<ClanBossDamageMessage>(player.ClanBossState.Start);
    }

    /// <summary>
    /// Has the champion create an open clan and the novice ask to join it. The returned id goes
    /// into the posts of both.
    /// </summary>
    private int FoundClan()
    {
        Assert.That(m_champion.Call("ClanService/CreateClan", "Iron Kettle", "", ClanType.Open).Code, Is.EqualTo(ServerResponseCodes.OK));
        int clan = m_champion.Call("ClanService/GetMyClan").As<PlayerClanDescription>().ClanId;
        Assert.That(m_novice.Call("ClanService/SendClanRequest", clan).Code, Is.EqualTo(ServerResponseCodes.OK));
        return clan;
    }

    private ClanBossInfo AskBoss(int clan) => m_champion.Call("ClanService/GetBossInfo", clan).As<ClanBossInfo>();

    /// <summary>
    /// First throws if the player has no line among those fetched, so an absent entry fails the
    /// test instead of passing for a score of 0.
    /// </summary>
    private int DamageOnBoard(BareClient player) =>
        State.Boards.GetPage(new Board(LeaderboardType.Titan), player.ClientId, 0, 20)!.OfType<PlayerLeaderboardInfo>()
            .First(line => line.ClientId == player.ClientId).Scores;

    /// <summary>
    /// Doesn't look at the answer: whether a post counted is seen in what the tests ask for
    /// afterwards.
    /// </summary>
    private void Post(BareClient player, EventDataBase post)
    {
        post.Id = $"{++m_posts}";
        player.Call("InboxService/PostEvents", new List<EventDataBase> { post });
    }
}
