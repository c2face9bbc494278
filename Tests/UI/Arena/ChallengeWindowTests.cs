namespace Tests;

public sealed class ChallengeWindowTests : GameTest
{
    /// <summary>Open on Mondays and Thursdays, and open each day.</summary>
    private const int LONG_WATCH = 6, GUNNERY_SCHOOL = 1;

    [TestCase(LONG_WATCH, ExpectedResult = "ChallengeListWindow")]
    [TestCase(GUNNERY_SCHOOL, ExpectedResult = "ChallengeWindow")]
    public string ANewDayClosesWhatIsNotOpenOnIt(int id)
    {
        Me.Level = 60;
        WindowStack.Create().Push<ChallengeListWindow>();
        Settle();
        ChallengeProgress progress = Me.Challenge.GetProgress(id)!;
        progress.Retries = 1;
        WindowStack.Instance!.Push<ChallengeWindow>(window => window.Challenge = progress);
        Settle();
        Assert.That(UI.WindowIsActive<ChallengeWindow>());

        PassADay();
        Assert.That(progress.Retries, Is.EqualTo(Challenge.Storage.MaxRetries));
        return string.Join(' ', OpenWindows.Split(' ').Where(name => name.StartsWith("Challenge", StringComparison.Ordinal)));
    }

    [TestCase(false, TestName = "a page about a challenge goes when that closes")]
    [TestCase(true, TestName = "so does the choice of ships above it")]
    public void NobodyStartsWhatWasOpenYesterday(bool choosesShips)
    {
        Me.Level = 60;
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out _);
        WindowStack.Create().Push<ShipGraveyardWindow>();
        WindowStack.Instance!.Push<BriefingWindow>(page =>
            page.CurrentContext = BriefingWindow.Context.CreateChallenge(active[0], ChallengeDifficulty.Difficulty1));
        if (choosesShips)
            WindowStack.Instance.Push<DeckWindow>(page => page.InitChallenge(active[0], ChallengeDifficulty.Difficulty1));
        Settle();
        Assert.That(UI.WindowIsActive<BriefingWindow>(), Is.Not.EqualTo(choosesShips));

        PassADay();
        Play($"text MessageWindow.m_message \"{TextStorage.GetText("BriefingWindow_Over")}\"");
        Assert.That((UI.WindowIsActive<BriefingWindow>(), UI.WindowIsActive<DeckWindow>()), Is.EqualTo((false, false)));
    }

    [Test]
    public void TheListFollowsTheDay()
    {
        Me.Level = 60;
        WindowStack.Create().Push<ChallengeListWindow>();
        Settle();
        const string CLOSED = "Open on Monday and Thursday, from 08:00";
        Play($"gone \"says:{CLOSED}\"");
        PassADay();
        Play($"""
            click "says:{CLOSED}"
            text MessageWindow.m_message "{CLOSED}"
            """);
    }

    [TestCase(1, "From level 20", TestName = "a level that is too low is said first")]
    [TestCase(60, "Opens in", TestName = "a challenge closes while one looks, and tells when it opens again")]
    public void AClosedChallengeSaysWhatIsInTheWay(int level, string reason)
    {
        int now = TimeManager.CurrentTime;
        var challenge = new ChallengeData
        {
            Id = GUNNERY_SCHOOL,
            TimeLimit = new TimeLimits { items = [new() { minTime = now + 3600, maxTime = now + 7200 }, new() { maxTime = now + 60 }] },
        };
        challenge.Descriptions[0].RequiredLevel = 20;
        Challenge.Storage.List = [challenge];
        Me.Level = level;
        WindowStack.Create().Push<ChallengeListWindow>();
        Settle();

        Server.Control("clock 120");
        TimeManager.SetTime(State.Now);
        Seconds(2);
        var restriction = (UILabel)ScriptPath.Find("ChallengeListWindow.m_smallChallenges[0].m_restriction")!;
        Assert.That(restriction.obj.active);
        Assert.That(restriction.text, Does.StartWith(reason));
    }

    [Test]
    public void BothPagesBeforeAChallengeShowTheSameEnemy()
    {
        WindowStack.Create();
        foreach (ChallengeData challenge in Challenge.Storage.List.Where(challenge => challenge.Mode != ChallengeData.EMode.ShipGraveyard))
        {
            challenge.TimeLimit = new WeeklyTimeLimits(); // open each day
            WindowStack.Instance!.Push<BriefingWindow>(page =>
                page.CurrentContext = BriefingWindow.Context.CreateChallenge(challenge, ChallengeDifficulty.Difficulty2));
            Settle();
            BriefingWindow briefing = UI.GetWindow<BriefingWindow>();
            EnemySide enemy = new ChallengeDeck(challenge, ChallengeDifficulty.Difficulty2).GetEnemy(0);

            Assert.That(briefing.All<ShipWidgetMob>().Where(card => card.obj.active).Select(card => card.Ship?.Id),
                Is.EqualTo(enemy.Ships.OfType<IUnitInstance>().Select(ship => ship.Id)), $"challenge {challenge.Id}");
            Assert.That(briefing.GetEnemyPower(), Is.EqualTo(enemy.PowerText));
            WindowStack.Instance.Pop();
            Settle();
        }
    }

    [Test]
    public void AWreckIsPicturedToo()
    {
        Me.Level = 60;
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out _);
        WindowStack.Create().Push<ChallengeWindow>(window => window.Challenge = Me.Challenge.GetProgress(active[0].Id));
        Settle();
        Assert.That(((Sprite)ScriptPath.Find("ChallengeWindow.m_ship")!).enabled);
    }

    /// <summary>The wrecks turn in the morning, so that at night tomorrow's comes on the date that has begun.</summary>
    [TestCase(3, ExpectedResult = "2026/01/06")]
    [TestCase(9, ExpectedResult = "2026/01/07")]
    public string AWreckTellsTheDayOnWhichItComes(int hour)
    {
        Me.TimeZone = 0;
        Me.Level = 60;
        TimeManager.SetTime(TimeConverter.ConvertDateTimeToUnixTime(new DateTime(2026, 1, 6, hour, 0, 0)));
        WindowStack.Create().Push<ShipGraveyardWindow>();
        Settle();

        List<ShipGraveyardWidget> cards = [.. UI.All<ShipGraveyardWidget>().OrderBy(card => card.Progress!.Data!.Order)];
        int next = (cards.FindIndex(card => card.IsActive) + 1) % cards.Count;
        return ((UILabel)ScriptPath.Find($"ShipGraveyardWindow.m_widgetSlots[{next}].m_dateFull")!).text;
    }

    private void PassADay()
    {
        bool isNewDay = false;
        Campaign.OnTriesRestored += Note;
        Server.Control($"clock {DailyTimeLimit.SECONDS_IN_DAY}");
        TimeManager.SetTime(State.Now);
        Until(() => isNewDay);
        Campaign.OnTriesRestored -= Note;
        Settle();

        void Note() => isNewDay = true;
    }
}
