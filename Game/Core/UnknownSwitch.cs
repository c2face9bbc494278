namespace Game.Core;

/// <summary>
/// A start with a word that the game doesn't know. Many chat programs make one long dash of the two before <c>--server</c>, and a friend
/// who has copied such a line would play alone without noticing.
/// </summary>
public static class UnknownSwitch
{
    /// <summary>All that the client asks for, beside those of <see cref="DevSwitchAttribute"/>.</summary>
    private static readonly string[] s_known =
    [
        "after", "aimed", "auto", "beginner", "clock", "condition", "crash-collector", "developer", "distance", "fast", "film", "fps",
        "headless", "home", "http-content", "keep-going", "launch-trigger", "level", "look", "material", "patience", "plain-login",
        "play", "profile", "published", "read-log", "record", "repeat", "report", "round", "run", "screenshot", "second-press", "seed",
        "server", "size", "staged", "start-screens", "stats", "trace", "trials", "unattended", "verbose", "watch",
    ];

    /// <summary>Null when all words are known.</summary>
    public static string? Find() => Switches.any ? Switches.FindUnknown(Known) : null;

    /// <summary>Refuses to start. Whoever sits before the game reads why in his language, also where no console stays open.</summary>
    public static void Tell(string word)
    {
        Console.Error.WriteLine($"The game doesn't know \"{word}\"{ContentReport.Suggest(word, Known.Select(name => $"--{name}"))}");
        if (App.automated || Dev.opensOneThing)
            App.Quit(2);
        else
            GameStart.Refuse("Start_UnknownSwitch", word);
    }

    private static IEnumerable<string> Known => s_known.Concat(Dev.switches);
}
