using static System.FormattableString;

namespace Game.Modes;

/// <summary>Lets the <see cref="PlainPlayer"/> play for some days, with the local server's clock moved from visit to visit.</summary>
internal static class DaysCommand
{
    private const int SECONDS_PER_HOUR = 3600, SECONDS_PER_DAY = 24 * SECONDS_PER_HOUR;

    /// <summary>He comes a little later each day: what takes a whole day must never miss his visit by a second.</summary>
    private const int DELAY_PER_DAY = 60;

    private const int FRAMES_PER_SECOND = 1000;

    // What a player should have by each day.
    private static readonly LinearTableFunction s_level =
        new() { list = [new(1, 10), new(3, 16), new(7, 23), new(14, 30), new(30, 42), new(60, 57), new(90, 68)] };
    private static readonly LinearTableFunction s_episode =
        new() { list = [new(1, 2), new(3, 3), new(7, 4), new(14, 5), new(30, 6), new(60, 8), new(90, 8)] };

    private static LogicSession Session => GameCore.Instance!.Session!;

    /// <summary>
    /// <c>days COUNT [evening|diligent|clumsy]</c>: a row for each day, then what each week had, what lay idle, and each main mission that
    /// was met.
    /// </summary>
    [DevCommand("days")]
    public static IEnumerator Run(string[] words)
    {
        const string USAGE = "days COUNT [evening|diligent|clumsy]";
        PlayerHabits habits =
            PlayerHabits.All.GetValueOrDefault(words.ElementAtOrDefault(1) ?? "diligent") ?? throw new ScriptException(USAGE);
        int days = RecordCommands.ReadNumber(words[..Math.Min(words.Length, 1)], USAGE);
        InitKzLog.UserLogsEnabled = false;

        // Nobody watches: a frame is only a look whether the server has answered.
        App.targetFrameRate = FRAMES_PER_SECOND;
        int seed = Switches.Number("seed", 1);
        SeededRandom.SeedAll(seed);
        var player = new PlainPlayer(seed, habits);
        player.Begin();
        Session.InboxManager.SetCheckCycle(float.PositiveInfinity, float.PositiveInfinity);
        LeaderboardsManager.s_defaultCheckCycle = LeaderboardsManager.s_shortCheckCycle = 0;
        yield return "day  level (plan)  mission (plan)  hard  veteran  power  " +
            "first wins  repeats fought  raided  defeats  fuel  silver  gold  blueprints";
        int midnight = TimeManager.CurrentTime - TimeManager.CurrentTimeSeconds;
        for (int day = 1; day <= days; day++)
        {
            foreach (int hour in habits.Hours)
            {
                int visit = midnight + day * SECONDS_PER_DAY + hour * SECONDS_PER_HOUR + day * DELAY_PER_DAY;
                yield return NetCommands.Clock([$"+{visit - TimeManager.CurrentTime}"]);
                yield return FetchMail();
                if (hour == habits.Hours[0])
                    player.StartDay(day);
                TimerManager.ForceNotifications();
                yield return player.Visit();
                yield return NetCommands.Until(() => !Session.LeaderboardsManager.IsBehind, "the boards");
            }

            player.Weeks.EndDay(player.Today.FirstWins);
            yield return Describe(day, player.Today);
        }

        yield return $"{player.Weeks}\nfirst victories left: {PlainPlayer.UnwonCount}";
        yield return string.Join('\n', player.MetMissions);
    }

    /// <summary>All that has come since the last visit. If it came at any moment, the same seed would bring other days.</summary>
    internal static IEnumerator FetchMail()
    {
        InboxManager inbox = Session.InboxManager;
        int answers = inbox.AnswerCount;
        inbox.ForceSync();
        yield return NetCommands.Until(() => inbox.AnswerCount > answers, "the mail");
    }

    private static string Describe(int day, PlainPlayer.DayResult today)
    {
        PlayerData me = PlayerData.Current;
        int[] reached = [.. MissionData.Difficulties.Select(me.GetLastMissionEMM)];
        float power = HeroPower.GetPower(me.HeroCollection.GetHeroesForDeck(HeroDeckType.Campaign));
        return string.Join(
            "  ",
            Invariant($"{day,3}  {me.Level,5} ({s_level.Evaluate(day),4:F0})  {reached[0],7} ({s_episode.Evaluate(day),4:F1})"),
            Invariant($"{reached[1],4}  {reached[2],7}  {power,5:F0}  {today.FirstWins,10}  {today.Repeats,14}"),
            Invariant($"{today.Raided,6}  {today.Defeats,7}  {today.Fuel,4}  {today.Silver,6}  {today.Gold,4}  {today.Blueprints,10}"));
    }
}
