using System.Globalization;

namespace Game.Core;

/// <summary>Commands that bring the player's record into a known state, for scripts that need more than a new player.</summary>
public static class RecordCommands
{
    /// <summary>
    /// In seconds of the game, which runs ahead when nobody watches. A day that ended in the middle of a script would open its pop-ups
    /// there, so the script begins with the next one.
    /// </summary>
    private const int LONGEST_SCRIPT = 3600;

    private static GameCore Core => GameCore.Instance ?? throw new ArgumentException("This needs the whole game");

    private static string? RecipeFolder => App.projectPath is { } project ? Path.Combine(project, "Tests", "Saves") : null;

    /// <summary><c>start-as NAME</c>: begins anew, plays the recipe of that name in <c>Tests/Saves</c>, and opens the lobby.</summary>
    [DevCommand("start-as")]
    public static IEnumerator StartAs(string[] words)
    {
        string name = words.Length == 1 ? words[0] : throw new ArgumentException("start-as NAME");
        string recipe = Path.Combine(RecipeFolder ?? "", name + ".play");
        if (!File.Exists(recipe))
            throw new ArgumentException($"There is no recipe {name}.play in {RecipeFolder ?? "this installation"}");
        if (App.isOwnProfile)
            throw new ArgumentException("start-as would replace your own progress: name another player with --profile");

        yield return End(Core.Restart(opensFirstScreen: false), "the restart");
        PlayerData player = PlayerData.Current;

        // Far from Greenwich the player's day may end shortly after the server's.
        while (Connection.LocalServer is not null && Periods.Next - TimeManager.CurrentTimeGMT0 < LONGEST_SCRIPT)
            yield return NetCommands.Clock([$"+{LONGEST_SCRIPT}"]);
        yield return Dev.PlayFile(recipe);

        // What has happened to the record on its way here is no news.
        ModalWindowManager.OnRestart();
        PopupLogic.MarkNewsAsSeen(player);

        // Others are judged by what the server has, such as the league in which he will stand.
        yield return DataSync.CommitAndWait();
        yield return State(["Lobby"]);
    }

    /// <summary><c>level N</c></summary>
    [DevCommand("level")]
    public static string Level(string[] words)
    {
        PlayerData player = PlayerData.Current;
        int target = ReadNumber(words, "level N");
        if (target > player.MaxLevel)
            throw new ArgumentException($"The highest level is {player.MaxLevel}");

        // All at once, like a large reward: that is told in one go.
        int missing = Enumerable.Range(player.Level + 1, Math.Max(target - player.Level, 0)).Sum(GameParamsStorage.Player.GetExpForLevel);
        player.AddExperience(missing - player.Experience);
        return $"level {player.Level}";
    }

    /// <summary><c>progress MISSION DIFFICULTY</c>: wins all that lies before the mission, and opens the first screen again.</summary>
    [DevCommand("progress")]
    public static IEnumerator Progress(string[] words)
    {
        if (words is not [var id, var name] || !Enum.TryParse(name, ignoreCase: true, out MissionDifficulty difficulty) ||
            !int.TryParse(id, CultureInfo.InvariantCulture, out int number) || MissionData.Get(number) is not { } mission)
            throw new ArgumentException("progress MISSION Normal|Hard|Veteran");

        if (Core.GameState == GameState.None)
        {
            GameCore.WinUpTo(mission, difficulty);
            yield break;
        }

        TutorialLogic tutorial = PlayerData.Current.Tutorial;
        bool isTaught = tutorial.Enabled;
        yield return End(Core.RestartWithProgress(mission, difficulty), "the new progress");
        tutorial.Enabled = isTaught;
        yield return Arrived();
    }

    /// <summary><c>state NAME</c>: goes to a state of the game and waits until its screen is uncovered.</summary>
    [DevCommand("state")]
    public static IEnumerator State(string[] words)
    {
        if (words is not [var name] || !Enum.TryParse(name, ignoreCase: true, out GameState state) || !Enum.IsDefined(state))
            throw new ArgumentException($"state {string.Join('|', Enum.GetNames<GameState>())}");

        yield return Arrived();
        GameStateTransitionTask.Start(state);
        yield return Arrived();
    }

    /// <summary>For scripts that move the clock, and may so begin a new day with all its pop-ups.</summary>
    [DevCommand("news seen")]
    private static void SeeNews() => PopupLogic.MarkNewsAsSeen(PlayerData.Current);

    /// <summary>Takes the server's copy of the record, as after a conflict.</summary>
    [DevCommand("resync")]
    public static IEnumerator Resync()
    {
        // The answer to a commit would be lost with the session, and its record taken for another device's.
        yield return NetCommands.Until(static () => !DataSync.IsAnyLock, "the commit");
        yield return End(Core.Resync(), "the restart");
        yield return Arrived();
    }

    internal static int ReadNumber(string[] words, string usage) =>
        words is [var word] && int.TryParse(word, CultureInfo.InvariantCulture, out int number) && number > 0
            ? number
            : throw new ArgumentException(usage);

    private static IEnumerator End(TaskBase task, string what) => NetCommands.Until(() => task.HasFinished, what);

    private static IEnumerator Arrived() => NetCommands.Until(() => GameStateTransitionTask.Started == 0, "the next screen");
}
