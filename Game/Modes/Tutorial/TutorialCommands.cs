namespace Game.Modes;

/// <summary>Commands that show and steer the tutorials.</summary>
public static class TutorialCommands
{
    private static TutorialLogic Lessons => PlayerData.Current.Tutorial;

    /// <summary><c>tutorial</c>: what each running lesson does, and what it waits for.</summary>
    [DevCommand("tutorial")]
    public static string Describe()
    {
        IEnumerable<string> waiting = TutorialLogic.Types.Where(type => Lessons.IsActivated(type) && !Lessons.IsStarted(type))
            .Select(type => $"{type} is to start");
        return string.Join('\n', TutorialView.Running.Select(Describe).Concat(waiting).DefaultIfEmpty("No tutorial is running."));
    }

    /// <summary><c>tutorial skip</c>: completes all of them, and wins no mission.</summary>
    [DevCommand("tutorial skip")]
    public static void Skip() => Lessons.CompleteEverything();

    /// <summary><c>tutorial reset TYPE</c>: the lesson can be taken anew.</summary>
    [DevCommand("tutorial reset")]
    public static void Reset(string[] words) => Lessons.Reset(Parse(words.FirstOrDefault(), "tutorial reset TYPE"));

    internal static TutorialType Parse(string? word, string usage) =>
        Enum.TryParse(word, ignoreCase: true, out TutorialType type) && Enum.IsDefined(type)
        ? type
        : throw new ScriptException($"{usage}, with TYPE one of {string.Join(", ", TutorialLogic.Types)}");

    private static string Describe(TutorialView.Instance script)
    {
        string place = $"{script.Type} stage {Lessons.GetStage(script.Type)}";
        if (script.IsWaiting)
            return $"{place} waits for the screen to be free";
        return script.Stage is { } stage
            ? $"{place}, state {stage.state}, waits for {string.Join(", ", stage.waiting.DefaultIfEmpty("nothing"))}"
            : $"{place} is between two stages";
    }
}
