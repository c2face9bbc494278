/*
 * Raises scores on the client and reads what the server has stored for them. Scores enter through
 * LeaderboardsManager or the daily storage in Me; Posted then lets enough posting cycles go by and
 * queries the scores table. LogInWithRecord waits for the first sync and clears events and
 * seasons, so that a test has only those it starts with Run or BeSomebody. BeginCycle gives
 * control over time, for tests where a score must wait before it is posted.
 */
using Server;
using static Game.Core.LeaderboardType;

namespace Tests;

/// <summary>The client's scores on the boards of a real server.</summary>
public sealed class LeaderboardsManagerTests : ServerTest
{
    private const int EVENT = 1_000_000, SEASON = 3;

    private static PlayerData Me => PlayerData.Current;
    private static LeaderboardsManager Boards => PlayerSession.Leaderboards!;

    [SetUp]
    public void LogInWithRecord()
    {
        Switches.Set("--server", Address);
        _ = new WindowRecorder();
        GameCore.Create();
        LogIn();
        new InitDataSyncTask().Run();
        Await(() => DataSync.IsInit && !DataSync.Resyncing && !DataSync.IsAnyLock);
        // Must come after the sync, which could otherwise bring the server's own events back.
        GeneralData.Current.GameplayEventsData = new GameplayEventsData();
        GeneralData.Current.Battlepass.Seasons.Clear();
    }

    /// <summary>
    /// The results read "board: score" and come from the record in BeSomebody. Boards without an
    /// event use 0, most event boards the event's number, and the battle pass its season, 3.
    /// </summary>
    [TestCase(FullStars, EventActivity.Any, ExpectedResult = "0: 5")]
    [TestCase(Factory, EventActivity.Any, ExpectedResult = "0: 2")]
    [TestCase(DestroyerWaves, EventActivity.Any, ExpectedResult = "0: 9")]
    [TestCase(Flappy, EventActivity.FlappyCrusade, ExpectedResult = "1000000: 77")]
    [TestCase(Flappy, EventActivity.Any, ExpectedResult = "", TestName = "without its event there is no board")]
    [TestCase(EventContainer, EventActivity.Container3, ExpectedResult = "1000000: 6")]
    [TestCase(EventCrusadeGlobal, EventActivity.Crusade, ExpectedResult = "5000: 12")]
    [TestCase(EventCrusadeCurrentClans, EventActivity.Crusade, ExpectedResult = "13192: 8")]
    [TestCase(Cyberpunk, EventActivity.Cyberpunk, ExpectedResult = "1000000: 31")]
    [TestCase(SpringEventCurrency032022, EventActivity.SpringEvent032022, ExpectedResult = "1000000: 32")]
    [TestCase(AncientEyeEventCurrency, EventActivity.SpaceAdventure, ExpectedResult = "1000000: 33")]
    [TestCase(Xmas2021GoldenBell, EventActivity.Xmas2021, ExpectedResult = "1000000: 100")]
    [TestCase(BattlePass, EventActivity.Any, ExpectedResult = "3: 250")]
    [TestCase(Titan, EventActivity.Any, ExpectedResult = "", TestName = "other boards take no score of the record")]
    public string EachBoardTakesItsOwnScore(LeaderboardType type, EventActivity activity)
    {
        BeSomebody();
        if (activity != EventActivity.Any)
            Run(activity);
        // Follows Run because the lookup takes events into account, and the container's state has
        // to be that of the running event.
        if (type == EventContainer)
            Containers.Instance.GetState(ContainerPosition.Event, ignoreEvents: false).PurchaseCount = 6;
        Boards.PostScore(type, useShortCheckCycle: true);
        return Posted(type);
    }

    [Test]
    public void AnExpiredSeasonPostsNotEvenTheDailyBoards()
    {
        GameplayEvent e = Run(EventActivity.Any);
        e.DailyRatingsForEventList.Add(new DailyRatingsForEvent { lbType = Cyberpunk });
        // The new cycle keeps the daily score from going out before DropScore takes it away.
        BeginCycle();
        Me.DailyRatingStorage.IncrementScore(EVENT, Cyberpunk, 5);
        Frames();
        // Takes back what the frames have queued, so the score can return only through one of the
        // next two calls.
        Boards.DropScore(Cyberpunk, EVENT);
        // No season is running, so this must post nothing and not bring the daily score along
        // either.
        Boards.PostScore(BattlePass, useShortCheckCycle: true);
        Assert.That(Posted(Cyberpunk), Is.Empty);
        // Power depends on no season, and posting it takes the daily 5 along.
        Boards.PostScore(Power, useShortCheckCycle: true);
        Assert.That(Posted(Cyberpunk), Is.EqualTo("1000000: 5"));
    }

    [Test]
    public void AScoreThatRisesDuringAPostArrivesInFull()
    {
        Boards.IncrementScore(Cyberpunk, 0, useShortCheckCycle: true, 10);
        bool isRaised = false;
        RemoteWebService.OnAnswered += (answer, _) =>
        {
            // Without the flag, the answer to each further post would add another 5 and the sum
            // would keep rising.
            if (isRaised || !answer.request.url.EndsWith("PostScores"))
                return;

            isRaised = true;
            // These 5 come after the 10 were sent. If the client took the answer as covering its
            // whole score, they would be lost.
            Boards.IncrementScore(Cyberpunk, 0, useShortCheckCycle: true, 5);
        };
        Until(() => isRaised);
        Assert.That(Posted(Cyberpunk), Is.EqualTo("0: 15"));
    }

    [Test]
    public void WhatIsAddedUpCountsOnceThoughItIsPostedTwice()
    {
        // The increments travel as events, and the loss of an answer has them posted again.
        // Counting both posts would give more than 10 + 5 = 15.
        Control("lose PostEvents");
        Boards.IncrementScore(ValentinesSent, 0, useShortCheckCycle: true, 10);
        Boards.IncrementScore(ValentinesSent, 0, useShortCheckCycle: true, 5);
        Assert.That(Posted(ValentinesSent), Is.EqualTo("0: 15"));
    }

    [Test]
    public void AFailedPostIsRepeated()
    {
        Control("lose PostScores");
        // Halves go to the even number: 2.5 becomes 2 and 3.5 becomes 4. The later 1 must not
        // lower the 4 on board 2, and the 0 on board 3 makes no row.
        Boards.PostScore(2.5f, Cyberpunk, 1, useShortCheckCycle: true);
        Boards.PostScore(3.5f, Cyberpunk, 2, useShortCheckCycle: true);
        Boards.PostScore(1, Cyberpunk, 2, useShortCheckCycle: true);
        Boards.PostScore(0, Cyberpunk, 3, useShortCheckCycle: true);
        // The failed post may leave the first reading empty, so it is read until something has
        // arrived.
        Until(() => Posted(Cyberpunk) != "");
        Assert.That(Posted(Cyberpunk), Is.EqualTo("1: 2, 2: 4"), "and nobody without points gets a place");
    }

    [TestCase(false, ExpectedResult = "1000000: 3")]
    [TestCase(true, ExpectedResult = "1000000: 3", TestName = "nor when the server's word comes")]
    public string YesterdaysDailyScoreIsNotPostedToday(bool isTold)
    {
        GameplayEvent e = Run(EventActivity.Any);
        // Long enough for the event to be still running after the jump to the next day.
        e.DurationMin = 5000;
        e.DailyRatingsForEventList.Add(new DailyRatingsForEvent { lbType = Cyberpunk });
        BeginCycle();
        Me.DailyRatingStorage.IncrementScore(EVENT, Cyberpunk, 50);
        // Lets the 50 be queued while it is still today; the cycle just begun keeps it from being
        // sent.
        Frames();
        // From here the 50 is yesterday's. Only the 3 may arrive, neither 50 nor the sum of 53.
        TimeManager.SetTime((int)TimeManager.NextDayStartGMT0InSeconds);
        if (isTold)
            Me.DailyRatingStorage.ResetRatingFor(EVENT, Cyberpunk);
        Me.DailyRatingStorage.IncrementScore(EVENT, Cyberpunk, 3);
        return Posted(Cyberpunk);
    }

    /// <summary>What comes in the next five seconds waits until they are over.</summary>
    private static void BeginCycle()
    {
        // The first post and the wait get any cycle under way out of the road, so the second
        // starts one at a known moment. The callers don't read Titan, so its scores disturb
        // nothing.
        Boards.PostScore(1, Titan, 0, useShortCheckCycle: true);
        Seconds(LeaderboardsManager.s_shortCheckCycle);
        Boards.PostScore(2, Titan, 0, useShortCheckCycle: true);
        Frames();
    }

    private static GameplayEvent Run(EventActivity activity)
    {
        GameplayEvent e = SampleEvents.Run(activity);
        // The type has to suit the activity, as the boards for Flappy, containers and crusades
        // belong to events of their own type.
        e.Type = activity switch
        {
            EventActivity.FlappyCrusade => EventType.FlappyCrusade,
            EventActivity.Container3 => EventType.ContainerItemDrop,
            EventActivity.Crusade => EventType.Crusade,
            _ => EventType.Custom,
        };
        return e;
    }

    private void BeSomebody()
    {
        HeroInstance ship = Me.HeroCollection.Add(TestData.WINDLASS);
        ship.Rank = 5;
        ship.UpgradeLevel = 3;
        Me.Destroyer.MaxWavesCompleted = 9;
        Me.FlappyHighScore = 77;
        // The hunt must carry the number of the running event for its currency to count there.
        Me.CyberpunkEvent.LatestHuntId = (int)EVENT;
        Me.CyberpunkEvent.LatestHuntCurrency = 31;
        Me.SpringEventState.CurrencyCollected = 32;
        Me.Xmas2022EventState.GoldenBellsAcquired = 33;
        // The 12 stages are for the global board. The 8 are stored under clan 3, which has to be
        // the ClanId set below.
        Me.CrusadeService.GetInstance<EventCrusade>().EventData =
            new CrusadeEventData { EventId = 5000, StagesCompleted = 12, StagesCompletedPerClan = { [3] = 8 } };
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = 3 };
        State.Population.ClanOf = _ => ClanDescriptionObserverTask.Data;
        long now = TimeManager.CurrentTimeGMT0;
        // The season spans the present, from 100 seconds ago to 10000 ahead, and asks for no
        // level. Level 2 at 100 each and 50 on top make the expected 250.
        GeneralData.Current.Battlepass.Seasons.Add(
            new BattlepassSeason { Id = SEASON, LevelExp = 100, StartUnixTime = now - 100, EndUnixTime = now + 10000, MinPlayerLevel = 0 });
        _ = GeneralData.Current.Battlepass.CurrentSeason;
        Me.Battlepass.Level = 2;
        Me.Battlepass.Experience = 50;
    }

    /// <summary>What the server has after the next posts, as "identifier: score".</summary>
    private string Posted(LeaderboardType type)
    {
        // A post waits while a commit is on its way, and on a busy machine many may follow each other.
        for (int cycle = 0; cycle < 5 || (Boards.IsBehind && cycle < 50); cycle++)
        {
            // The order counts: the lock must be gone for a post to start, the interval must pass
            // for it to fall due, and its answer must be in before the table is read.
            Await(() => !DataSync.IsAnyLock);
            Seconds(LeaderboardsManager.s_shortCheckCycle);
            Await(() => !Boards.IsPosting);
        }

        // Sorting by board keeps the text the same from run to run; without rows it is empty.
        return string.Join(", ", State.Database.Query(
            "SELECT board, score FROM scores WHERE type = $1 AND client_id = $2 ORDER BY board",
            row => $"{row.GetInt64(0)}: {row.GetInt32(1)}", (int)type, PlayerSession.ClientId));
    }
}
