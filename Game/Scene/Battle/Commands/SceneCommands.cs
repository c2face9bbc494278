/*
 * Gives developers switches and commands to start, steer and inspect battles. Battle parses the
 * fleets, writes the options, enters the battle and leaves the waiting and the exit code to Tell.
 * The battle commands act on the current ArenaMain: some need it and throw without one, while
 * round features are skipped silently if no round is there. Sounds and Scene only read the scene
 * and return text.
 */
using System.Text;

namespace Game.Scene;

/// <summary>What a developer asks of the battle scene from the command line or a script.</summary>
public static class SceneCommands
{
    /// <summary>
    /// Asked anew at each use, so a command reaches the battle that is open now.
    /// </summary>
    private static ArenaMain Driver => ArenaMain.Current ?? throw new ArgumentException("No battle is open");

    /// <summary>
    /// <c>--battle FLEET WAVES [--auto] [--fast]</c>. Without a window, which needs <c>--staged</c>, it tells the battle.
    /// </summary>
    [DevSwitch("battle")]
    public static IEnumerator Battle(string[] sides)
    {
        // With --mode given as well, this switch starts nothing.
        if (Switches.Has("mode"))
            yield break;

        // Parsed before the settings are touched, so fleets that can't be parsed leave them as
        // they were.
        var teams = BattleSetup.Parse(sides);
        SettingsForBattleType options = LocalSettings.Instance.GetSettings(BattleType.Custom);
        // Without a window the battle plays itself unless --play is given; with one, only --auto
        // does that.
        options.AutoBattle = Switches.Has("auto") || (App.headless && !Switches.Has("play"));
        options.FastBattle = Switches.Has("fast");

        using var story = new StagedStory();
        BattleCore.Enter(teams.Aggressors, teams.Defenders, BattleType.Custom);
        GameStateTransitionTask.Start(GameState.Battle);
        yield return Tell(story);
    }

    /// <summary>
    /// Waits for the end of the battle that has been started. A run that nobody watches prints it, and fails with its abilities.
    /// </summary>
    public static IEnumerator Tell(StagedStory story)
    {
        yield return Wait.While(() => !story.IsOver);
        if (App.headless || Switches.Has("fps"))
            Console.Write(story);

        // Only an automated run quits; otherwise the game stays open despite failures.
        if (story.FailureCount > 0 && App.automated)
            App.Quit(1);
    }

    [DevCommand("battle restart")]
    public static void Restart() => Driver.Restart(cheat: false);

    [DevCommand("battle set")]
    public static void Set(string[] words)
    {
        // Exactly two words are taken and the second must be on or off in lower case; anything
        // else gets the usage text.
        if (words is not [var what, ("on" or "off") and var position])
            throw new ArgumentException("battle set attacks|passives|enemy|crits|dodges|auto|fast on|off");

        bool isOn = position == "on";
        switch (what)
        {
            case "attacks":
                // The assignment sets the static flag and passes the same value on to the round
                // that is running, if any.
                SetFeature(RoundFeatures.AutoAttacks, ArenaMain.AutoAttackEnabled = isOn);
                break;
            case "passives":
                SetFeature(RoundFeatures.PassiveAbilities, ArenaMain.PassiveAttackEnabled = isOn);
                break;
            case "enemy":
                SetFeature(RoundFeatures.DefenderAi, ArenaMain.DefenderAiEnabled = isOn);
                break;
            case "crits":
                ArenaMain.CritsEnabled = isOn;
                break;
            case "dodges":
                // Has no static flag beside it, so it reaches only the current round and does
                // nothing without one.
                SetFeature(RoundFeatures.Dodge, isOn);
                break;
            case "auto":
                // Goes through Driver, so unlike the cases above it throws when no battle is open.
                Driver.AgressorAiEnabled = isOn;
                break;
            case "fast":
                Driver.FastBattleEnabled = isOn;
                break;
            default:
                throw new ArgumentException($"There is no battle switch \"{what}\"");
        }
    }

    [DevCommand("quality")]
    public static void SetQuality(string[] words) =>
        GraphicSettings.CurrentMode = Enum.Parse<GraphicSettings.Mode>(words.FirstOrDefault() ?? "", ignoreCase: true);

    /// <summary>The sounds that are playing, music aside.</summary>
    [DevCommand("sounds")]
    public static string Sounds()
    {
        List<AudioSource> sources = [];
        SceneObject.FindAll(sources);
        return string.Join('\n', sources.Where(source => source.isPlaying && source.rank != SoundRank.Music).Select(source =>
            $"{source.clip?.name} on {source.name}, volume {source.volume:0.00}" +
            $"{(source.loop ? ", loop" : "")}{(source.mute ? ", mute" : "")}"));
    }

    /// <summary>The objects by folder and pool, the time scale and the field of view.</summary>
    [DevCommand("scene")]
    public static string Scene()
    {
        var text = new StringBuilder();
        // Roots of the same name share a line with their summed counts: two roots of 3 and 4
        // objects show as 7.
        foreach (IGrouping<string, Transform> roots in SceneObject.roots.GroupBy(root => root.name)
            .OrderBy(roots => roots.Key, StringComparer.Ordinal))
            text.AppendLine($"{roots.Sum(CountObjects),6}  {roots.Key}");

        foreach ((string id, int count) in StaticPool.Instance.Sizes)
            text.AppendLine($"{count,6}  waiting in {id}");

        // The total is summed over the roots again and doesn't add the waiting counts of the pool.
        return $"{text}{SceneObject.roots.Sum(CountObjects)} objects, time scale {Time.scale}, field of view {Camera.main?.fieldOfView}";
    }

    /// <summary>
    /// Inactive objects are included, so hidden ones show up in the numbers too.
    /// </summary>
    private static int CountObjects(Transform root) => root.All<Transform>(inactive: true).Count;

    private static void SetFeature(RoundFeatures feature, bool isOn) => ArenaMain.Current?.Instance?.Round.SetEnabled(feature, isOn);
}
