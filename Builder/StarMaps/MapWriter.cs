using System.Text;

namespace Builder;

/// <summary>Writes the tags that a star map's recipe leaves out; their defines stand in the kit of the maps.</summary>
public sealed class MapWriter(MapRecipe recipe, EpisodePlan plan, MapLayout layout, Func<int, (string Hull, float Length)> findShip)
{
    /// <summary>The length of a ship that waits at a mission, and of one that leads its kind.</summary>
    private const float SHIP = 9, BOSS = 17;

    private const float LOOT_ROOM = 9, SPOT_ROOM = 7, MINE_ROOM = 16;
    private const int SPOTS = 3, PIRATE_SPOTS = 6;
    private const float SHORE_GAP = 42, BEYOND_SHORE = 20;

    private readonly StringBuilder m_tags = new();

    public string Write(bool hasNext, bool hasPrevious)
    {
        foreach (MissionPlan mission in plan.Missions.Where(mission => layout.Missions.ContainsKey(mission.Id)))
            WriteMission(mission);
        if (hasPrevious)
            Tag("portal-node", $"forward=\"false\" pos=\"{At(layout.Start)}\"");
        if (hasNext)
            Tag("portal-node", $"forward=\"true\" pos=\"{At(layout.End)}\"");

        Tag("mine-node", $"pos=\"{At(layout.FindBeside(MINE_ROOM))}\"");
        foreach (int loot in recipe.ReadIds("loot"))
            TagWithSpots("loot-node", $"loot=\"{loot}\"", SPOTS, LOOT_ROOM);
        foreach (int pirate in recipe.ReadIds("pirates"))
            TagWithSpots("pirate-spawner", $"entity=\"{pirate}\"", PIRATE_SPOTS, SPOT_ROOM);
        foreach (int transport in recipe.ReadIds("transports"))
            TagWithSpots("transport-spawner", $"entity=\"{transport}\"", SPOTS, LOOT_ROOM);
        foreach (int dreadnought in recipe.ReadIds("dreadnoughts"))
            Tag("dreadnought-route", $"dreadnought=\"{dreadnought}\" points=\"{string.Join(", ", WriteRoute())}\"");
        WriteShore();

        Vector2 first = layout.Missions.Values.First();
        return recipe.Complete(
            Invariant($"start=\"{At(layout.Start)}\" heading=\"0 {Toward(layout.Start, first):F0} 0\""),
            $"{m_tags}<EpisodeMap m_episodeId=\"{plan.Id}\"><m_areas><item m_vertices=\"{string.Join(", ", layout.Shore.Select(Write))}\"/></m_areas></EpisodeMap>");
    }

    private static string Invariant(FormattableString text) => FormattableString.Invariant(text);

    private static string Write(Vector2 point) => Invariant($"{point.x:F1} {point.y:F1}");

    private static string At(Vector2 point, float height = 0) => Invariant($"{point.x:F1} {height:F1} {point.y:F1}");

    /// <summary>The heading from one point to another.</summary>
    private static float Toward(Vector2 from, Vector2 to) => MathF.Atan2(to.x - from.x, to.y - from.y) * Mathf.RAD_TO_DEG;

    private void Tag(string name, string attributes) => m_tags.Append($"<{name} {attributes}/>");

    private void TagWithSpots(string name, string attributes, int count, float room)
    {
        Vector2[] spots = [.. Enumerable.Range(0, count).Select(_ => layout.FindBeside(room))];
        m_tags.Append($"<{name} {attributes} pos=\"{At(spots[0])}\">");
        foreach (Vector2 spot in spots)
            Tag("spot", $"pos=\"{At(spot - spots[0])}\"");
        m_tags.Append($"</{name}>");
    }

    private void WriteMission(MissionPlan mission)
    {
        bool isBoss = mission.Task == MissionTask.Boss;
        (string hull, float length) = findShip(mission.Waves[^1].First(ship => ship != -1));
        MissionPlan? previous = mission.IsSide
            ? plan.Missions.Find(other => other.Id == mission.After)
            : plan.Missions.TakeWhile(other => other != mission).LastOrDefault(other => !other.IsSide);
        string kind = isBoss ? "boss-node" : mission.IsSide ? "side-node" : "mission-node";
        string beam = previous == null ? "" : $" previous=\"#mission{previous.Id}\"";
        Tag(kind, Invariant($"id=\"mission{mission.Id}\" mission=\"{mission.Id}\" enemy=\"{hull}\" size=\"{(isBoss ? BOSS : SHIP) / length:F2}\"")
            + $"{beam} pos=\"{At(layout.Missions[mission.Id])}\"");
    }

    /// <summary>A round through the bay, between the missions and the shore.</summary>
    private IEnumerable<string> WriteRoute()
    {
        Vector2 middle = layout.Shore.Aggregate(default(Vector2), (sum, point) => sum + point) / layout.Shore.Length;
        return layout.Shore.Where((_, index) => index % 3 == 0).Select(point => At(Vector2.Lerp(point, middle, 0.16f)));
    }

    private void WriteShore()
    {
        foreach ((Vector2 place, float chance) in layout.AlongShore(SHORE_GAP, BEYOND_SHORE))
        {
            string size = Invariant($"{1.5f + chance:F2}");
            Tag("shore", Invariant($"turn=\"{chance * 97 % 1 * 360:F0}\" size=\"{size} {size} {size}\" pos=\"{At(place, -6 - chance * 9)}\""));
        }
    }
}
