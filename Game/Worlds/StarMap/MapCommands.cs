using System.Globalization;

namespace Game.Worlds;

/// <summary>What scripts and developers call the things on a star map, and how they get there.</summary>
public static class MapCommands
{
    private const float OVERVIEW = 3.4f;

    private static NodeMapBase Map => NodeMapBase.InstanceBase ?? throw new ArgumentException("No star map is open");

    /// <summary>
    /// Knows "mission:1004", "mine", "portal:forward", "portal:back", "loot:1101", "pirate:1101", "transport:1191", "dreadnought" and
    /// "encounter".
    /// </summary>
    public static EngineObject? Find(string path)
    {
        if (NodeMapBase.InstanceBase is not { } map)
            return null;

        string[] words = path.Split(':');
        int id = int.TryParse(words[^1], CultureInfo.InvariantCulture, out int number) ? number : -1;
        return words switch
        {
            ["mission", _] => map.Nodes.OfType<MissionNode>().FirstOrDefault(node => node.MissionData?.Id == id),
            ["mine"] => map.Nodes.OfType<MineNode>().FirstOrDefault(),
            ["portal", var way] => map.Nodes.OfType<PortalNode>().FirstOrDefault(node => node.MoveForward == (way == "forward")),
            ["loot", _] => map.Nodes.OfType<LootNode>().FirstOrDefault(node => node.CounterId == id),
            ["pirate", _] => SceneObject.Find($"Pirate_{id}"),
            ["transport", _] => SceneObject.Find($"Transport_{id}"),
            ["dreadnought"] => SceneObject.Find("Dreadnought"),
            ["encounter"] => FindEncounter(),
            _ => null,
        };
    }

    private static NodeMapTrigger? FindEncounter()
    {
        var portals = new List<EncounterPortal>();
        SceneObject.FindAll(portals);
        return portals.FirstOrDefault()?.InChildren<NodeMapTrigger>();
    }

    /// <summary><c>map NUMBER</c>: opens the star map of that episode, whichever was open last.</summary>
    [DevCommand("map")]
    public static IEnumerator Open(string[] words)
    {
        EpisodeMap.EpisodeToLoad = words is [var word] && int.TryParse(word, CultureInfo.InvariantCulture, out int number)
            ? EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(number - 1)
            ?? throw new ArgumentException($"There is no episode number {number}")
            : throw new ArgumentException("map NUMBER");
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        return RecordCommands.State([nameof(GameState.Campaign_EpisodeMap)]);
    }

    /// <summary><c>fly NAME</c>: sends the ship there, for what is out of view, and waits until it has stopped.</summary>
    [DevCommand("fly")]
    public static IEnumerator Fly(string[] words)
    {
        NodeMapShip ship = Map.Ship ?? throw new ArgumentException("The map has not started yet");
        Transform goal = Find(string.Join(' ', words)) switch
        {
            SceneObject found => found.transform,
            Component found => found.transform,
            _ => throw new ArgumentException(
                "fly mission:ID, mine, portal:forward, portal:back, loot:ID, pirate:ID, transport:ID, dreadnought or encounter"),
        };
        ship.SetDestination(Map.GetPosInPlane(goal.position), turnInPlace: true);
        yield return Wait.While(() => ship && (ship.HasDestination || ship.Speed > 0));
    }

    /// <summary>
    /// <c>calm [PIRATE]</c>: sends the map's pirates away, but for that one, as if they had been let go, for a script that must not be
    /// disturbed.
    /// </summary>
    [DevCommand("calm")]
    public static void Calm(string[] words) =>
        Calm(words is [var pirate] ? SceneObject.Find($"Pirate_{pirate}")?.Get<PirateShip>() : null);

    internal static void Calm(PirateShip? except = null)
    {
        var pirates = new List<PirateShip>();
        SceneObject.FindAll(pirates);
        foreach (PirateShip pirate in pirates.Where(pirate => pirate != except))
        {
            int id = int.Parse(pirate.obj.name.Split('_')[^1], CultureInfo.InvariantCulture);
            (SpaceEntityStates.Instance.Get(id) as PirateState)?.StepOut();
            EngineObject.Destroy(pirate.obj);
        }
    }

    /// <summary><c>overview</c>: shows much of the map at once, to judge how it is laid out.</summary>
    [DevCommand("overview")]
    public static void Overview()
    {
        Transform view = Map.Camera!.transform;
        view.localPosition *= OVERVIEW;
    }
}
