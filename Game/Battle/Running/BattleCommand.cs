namespace Game.Battle;

/// <summary>
/// <c>--battle FLEET WAVES --headless [--seed N] [--repeat COUNT] [--condition KIND|all] [--aimed] [--verbose]</c>:
/// battles on the bare rules.
/// </summary>
public static class BattleCommand
{
    /// <summary>
    /// With <c>--staged</c> the scene fights the battle, although there is no window. With <c>--mode</c> that sets up its own.
    /// </summary>
    public static bool IsRequested =>
        Switches.Has("battle") && Switches.Has("headless") && !Switches.Has("staged") && !Switches.Has("mode");

    /// <summary>The whole run of the program: it needs tables and texts, but no server, window or player record.</summary>
    /// <exception cref="FormatException">A switch needs more than the rules.</exception>
    public static int RunInConsole()
    {
        if (Switches.Has("record"))
            throw new FormatException("The bare rules make no sound to record: add --staged, or leave out --headless.");

        // The log of every hit would drown the story, and it costs more than the battle.
        InitKzLog.UserLogsEnabled = Switches.Has("verbose");
        KzLog.Set(KzLog.Type.Error, Console.Error.WriteLine);
        GameContent.Load();

        // From here on a warning is about the battle: a broken formula.
        KzLog.Set(KzLog.Type.Warning, Console.Error.WriteLine);
        return Run(Console.Out);
    }

    /// <summary>Answers the exit code: 1 when an ability has thrown.</summary>
    public static int Run(TextWriter output)
    {
        if (Switches.Value("condition") == "all")
            return TryConditions(output);

        AimingHost.StartIfWanted();
        int seed = Switches.Number("seed", Random.Shared.Next(1_000_000));
        (string text, int failures) = Switches.Has("repeat") ? PlayMany(seed, Switches.Number("repeat", 0)) : PlayOne(seed);
        output.Write($"seed {seed}\n{text}");
        return failures == 0 ? 0 : 1;
    }

    private static int TryConditions(TextWriter output)
    {
        (string text, int failures) = ConditionCommand.TryAll();
        output.Write(text);
        return failures == 0 ? 0 : 1;
    }

    private static (string Text, int Failures) PlayOne(int seed)
    {
        BattleStory story = Switches.Has("condition") ? ConditionCommand.CreateStory(Switches.Value("condition")) : new BattleStory();
        return (story.Tell(SetUp(seed)), story.FailureCount);
    }

    /// <summary>Each battle has the next seed, so any of them can be told alone.</summary>
    private static (string Text, int Failures) PlayMany(int firstSeed, int count)
    {
        if (count < 1)
            throw new FormatException("--repeat needs the number of battles");

        var sheet = new BalanceSheet();
        List<int> oddSeeds = [];
        for (int seed = firstSeed; sheet.Battles < count; seed++)
        {
            int odd = sheet.Timeouts + sheet.FailureCount;
            sheet.Play(SetUp(seed));
            if (sheet.Timeouts + sheet.FailureCount > odd)
                oddSeeds.Add(seed);
        }

        string hint = oddSeeds.Count == 0 ? "" : $"First seeds with a time-out or a failure: {string.Join(", ", oddSeeds.Take(10))}\n";
        return (sheet + hint, sheet.FailureCount);
    }

    private static BattleSetup SetUp(int seed)
    {
        SeededRandom.SeedAll(seed);
        return BattleSetup.Parse(Switches.Values("battle"));
    }
}
