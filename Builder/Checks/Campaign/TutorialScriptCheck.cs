using System.Globalization;

namespace Builder;

/// <summary>
/// The scripts of the tutorials: what they name exists, each state can be reached and left, whoever does something else than he is told
/// finds back, and every lesson that is switched on has one. A script that gets stuck shuts a new player out of the game.
/// </summary>
public sealed class TutorialScriptCheck : IContentCheck
{
    private const string FOLDER = "prefabs/tutorial/", FINISHED = "Finished", LAST_ACTION = "NextTutorialStage", LOOK = "LookAround";

    private static readonly Dictionary<string, (string What, Predicate<int> Exists)> s_ids = new()
    {
        ["missionId"] = ("mission", id => MissionData.Get(id) is not null),
        ["heroId"] = ("ship", HeroData.Exist),
        ["shipId"] = ("ship", HeroData.Exist),
        ["ItemID"] = ("item", ItemData.Exist),
        ["dialogId"] = ("dialog", DialogData.Exist),
    };

    /// <summary>Actions that end by an event of theirs, or not at all. So do all questions.</summary>
    private static readonly string[] s_endless = ["WaitEpisodeMap", "SetPlayerArmy", "IsUICheckbox", "KeepLightInSight", LOOK];

    /// <summary>Actions that end only when the player does something, and he may never do it.</summary>
    private static readonly string[] s_patient =
    [
        "FocusLobbyNode", "FocusMissionNode", "FocusUnit", "SetPredefinedAbility", "WaitBattleState", "WaitBattleRoundState",
        "WaitUnitCharge", "WaitGameState",
    ];

    /// <summary>They notice that he does something else.</summary>
    private static readonly string[] s_watching = [LOOK, "WaitLightOut"];

    /// <summary>What <see cref="LOOK"/> raises besides the names of pages.</summary>
    private static readonly string[] s_places =
    [
        "Elsewhere", "Battle", "OtherMap", "ArenaFleet", "ChestReward",
        .. Enum.GetNames<ContainerPosition>().Select(position => $"{position}Chest"),
    ];

    public void Run(ContentBuild build)
    {
        HashSet<string> scripts = [];
        foreach (PackedEntry entry in build.Entries.Where(entry => entry.Kind == AssetKind.Template && entry.Path.Contains(FOLDER)))
        {
            scripts.Add(Path.GetFileNameWithoutExtension(entry.Path));

            // Faults of the template itself are another check's business.
            Check(Templates.Check(entry.Bytes, entry.Path, new ContentReport()).tag, build.Report);
        }

        if (scripts.Count == 0)
            return;

        foreach (TutorialType type in Enum.GetValues<TutorialType>().Where(type => type != TutorialType.None))
        {
            if (TutorialData.Get(type) is { Enabled: true } data && !scripts.Contains(data.ScriptName))
                build.Error(data, $"{type} is switched on, and has no script \"{data.ScriptName}\"");
        }
    }

    public static void Check(Tag script, ContentReport report)
    {
        foreach (Tag machine in script.Walk().Where(tag => tag.name == nameof(StateMachine)))
        {
            List<Tag> states = machine.children.FindAll(tag => tag.name == "state");
            HashSet<string> reached = Reach(states);
            foreach (Tag state in states)
            {
                if (!reached.Contains(state["name"] ?? ""))
                    report.Error(state.place, $"no transition leads to the state \"{state["name"]}\"");
                if (!CanBeLeft(state))
                    report.Error(state.place, $"the state \"{state["name"]}\" has no way out");
                else if (!HasWayBack(state, states))
                    report.Error(state.place, $"from the state \"{state["name"]}\" a disobedient player never gets to one with {LOOK}");
                if (Has(state, LOOK))
                    CheckPlaces(state, report);
                foreach (TagAttribute attribute in state.children.SelectMany(action => action.attributes))
                    CheckId(attribute, report);
            }
        }
    }

    private static void CheckId(TagAttribute attribute, ContentReport report)
    {
        if (s_ids.TryGetValue(attribute.name, out (string What, Predicate<int> Exists) known)
            && int.TryParse(attribute.value, CultureInfo.InvariantCulture, out int id) && id != -1
            && !known.Exists(id))
            report.Error(attribute.place, $"there is no {known.What} {id}");
    }

    private static void CheckPlaces(Tag state, ContentReport report)
    {
        HashSet<string> known = [FINISHED, .. s_places, .. Raised(state)];
        foreach (Tag way in Ways(state))
        {
            if (way["event"] is { } place && !known.Contains(place) && TypeCatalog.Find(place, typeof(Window)) is null)
                report.Error(way.place, $"there is no page \"{place}\"");
        }
    }

    /// <summary>The events that the state's actions name.</summary>
    private static IEnumerable<string> Raised(Tag state) =>
        state.children.Where(tag => tag.name != "on").SelectMany(action => action.attributes).Select(attribute => attribute.value);

    /// <summary>Whoever is to do something can also do something else, and the lesson finds him again.</summary>
    private static bool HasWayBack(Tag state, List<Tag> states)
    {
        bool wantsSomething = state.children.Exists(action => action.name.StartsWith("Focus", StringComparison.Ordinal));
        bool waits = state.children.Exists(action => s_patient.Contains(action.name));
        if (waits && !s_watching.Any(action => Has(state, action)))
            return false;

        return !(wantsSomething || waits) || Reach(states, state).Any(name => Has(states.Find(other => other["name"] == name), LOOK));
    }

    private static bool Has(Tag? state, string action) => state?.children.Exists(tag => tag.name == action) == true;

    /// <param name="start">The machine's first state when null.</param>
    private static HashSet<string> Reach(List<Tag> states, Tag? start = null)
    {
        HashSet<string> reached = [];
        var ahead = new Stack<string>((start is null ? states.Take(1) : [start]).Select(state => state["name"] ?? ""));
        while (ahead.TryPop(out string? name))
        {
            if (reached.Add(name) && states.Find(state => state["name"] == name) is { } state)
                Ways(state).ForEach(way => ahead.Push(way["to"] ?? ""));
        }

        return reached;
    }

    private static List<Tag> Ways(Tag state) => state.children.FindAll(tag => tag.name == "on");

    /// <summary>By an event that one of its actions raises, or when all have finished.</summary>
    private static bool CanBeLeft(Tag state)
    {
        List<Tag> actions = state.children.FindAll(tag => tag.name != "on");
        if (actions.Exists(action => action.name == LAST_ACTION))
            return true;

        bool finishes = actions.Count > 0 && !actions.Exists(IsEndless);
        return Ways(state).Exists(way => way["event"] is null or FINISHED
            ? finishes
            : Has(state, LOOK) || Raised(state).Contains(way["event"]));
    }

    private static bool IsEndless(Tag action) =>
        s_endless.Contains(action.name) || TypeCatalog.Find(action.name, typeof(StateAction))?.BaseType?.Name == "Question"
        || action["everyFrame"] == "true" || action["onDone"] is not null
        || (action.name == "WaitUIFormState" && action["force"] != "true" && action["state"] != "Inactive");
}
