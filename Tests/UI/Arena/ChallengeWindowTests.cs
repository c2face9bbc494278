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

        Server.Control($"clock {DailyTimeLimit.SECONDS_IN_DAY}");
        TimeManager.SetTime(State.Now);
        Until(() => progress.Retries == Challenge.Storage.MaxRetries);
        Settle();
        return string.Join(' ', OpenWindows.Split(' ').Where(name => name.StartsWith("Challenge", StringComparison.Ordinal)));
    }
}
