/*
 * Turns a recipe, an episode's plan and a finished layout into the text of a scene. Write goes
 * through the contents group by group; each group appends its tags to m_tags, and at the end
 * MapRecipe.Complete sets them into the recipe's own text. Places beside the way come from the
 * layout, which draws from one seeded Random and marks each place as taken, so the order of the
 * groups decides where things lie: move one and those after it may shift. Nothing empties m_tags,
 * so a writer serves for one call of Write.
 */
using System.Text;

namespace Builder;

/// <summary>Writes the tags that a star map's recipe leaves out; their defines stand in the kit of the maps.</summary>
public sealed class MapWriter(MapRecipe recipe, EpisodePlan? plan, MapLayout layout, Func<int, (string Hull, float Length)> findShip)
{
    /// <summary>The length of a ship that waits at a mission, and of one that leads its kind.</summary>
    private const float SHIP = 9, BOSS = 17;

    private const float LOOT_ROOM = 9, SPOT_ROOM = 7, SIDE_ROOM = 14;
    /// <summary>
    /// ROUTE stays under the 40 that MapLayout uses for the shore. Both lines are drawn by
    /// DrawRound from the same corners, so a larger number would take flagships outside the shore.
    /// </summary>
    private const float ROUTE = 34, BELOW = -14;
    private const int SPOTS = 3, PIRATE_SPOTS = 6;
    private const int RIBBON_PARTS = 160, RIBBON_WAVE = 17;
    private const float RIBBON_SWING = 7, RIBBON_DEPTH = 6;
    private const float SHORE_GAP = 42, BEYOND_SHORE = 20, HAZE_BEYOND_SHORE = 44, ABOVE = 0.6f;

    private readonly StringBuilder m_tags = new();

    public string Write()
    {
        if (plan == null)
            Tag("portal-back", $"pos=\"{At(layout.End)}\"");
        else
            WriteEpisode(plan);

        // A word that is no number is reported by ReadIds and comes back as 0, so the loops still
        // run for it.
        foreach (int loot in recipe.ReadIds("loot"))
        {
            (string hull, string ring) = GetLook(loot);
            // MapStep fills the counters table through the same method, which keeps scene and
            // table in agreement.
            string counter = MapRecipe.GetLootCounter(loot);
            TagWithSpots(
                "loot-node", $"loot=\"{loot}\" counter=\"{counter}\" hull=\"{hull}\" ring=\"{ring}\"", SPOTS, LOOT_ROOM);
        }

        foreach (int pirate in recipe.ReadIds("pirates"))
            TagWithSpots(HasFixedFleet(pirate) ? "fleet-spawner" : "pirate-spawner", $"entity=\"{pirate}\"", PIRATE_SPOTS, SPOT_ROOM);
        foreach (int pirate in recipe.ReadIds("furnace"))
        {
            // An unknown entity, or one that is no pirate, gives an empty list of fleets instead
            // of failing.
            string fleets = string.Join(' ', GetPirate(pirate)?.PrefabId ?? []);
            TagWithSpots("furnace-spawner", $"entity=\"{pirate}\" fleets=\"{fleets}\"", PIRATE_SPOTS, SPOT_ROOM);
        }

        foreach (int encounter in recipe.ReadIds("encounters"))
            TagWithSpots("encounter-portal", $"entity=\"{encounter}\"", SPOTS, SIDE_ROOM);
        foreach (int transport in recipe.ReadIds("transports"))
            TagWithSpots("transport-spawner", $"entity=\"{transport}\"", SPOTS, LOOT_ROOM);
        foreach (int dreadnought in recipe.ReadIds("dreadnoughts"))
            Tag("dreadnought-route", $"dreadnought=\"{dreadnought}\" points=\"{string.Join(", ", WriteRoute())}\"");
        WriteRibbons();
        WriteShore();

        string shore = string.Join(", ", layout.Shore.Select(Write));
        // The attributes go right behind "<map", the tags just before "</map>". The player faces
        // the first stop after the start, which is the end of the way where there are no missions;
        // heading 0 looks along Z and 90 along X. Without a plan the episode's id is -1.
        return recipe.Complete(
            Invariant($"start=\"{At(layout.Start)}\" heading=\"0 {Toward(layout.Start, layout.Stops[1]):F0} 0\""),
            $"{m_tags}<EpisodeMap m_episodeId=\"{plan?.Id ?? -1}\"><m_areas><item m_vertices=\"{shore}\"/></m_areas></EpisodeMap>");
    }

    /// <summary>
    /// The hull of a pick-up and the colour of its ring. What an event's hunters are after must not look like a crate, nor what shows an
    /// advertisement: its ring has the colour of the buttons that show one.
    /// </summary>
    private static (string Hull, string Ring) GetLook(int loot) => LootData.Get(loot)?.Type switch
    {
        LootData.LootType.AdsGold => ("crier_buoy", "#A048D8"),
        LootData.LootType.Halloween => ("ember_seed", "#C8501A"),
        LootData.LootType.Cyberpunk => ("beacon_bug", "#3FB84E"),
        LootData.LootType.Spring => ("honeylight", "#D89A2A"),
        _ => ("crate", "#2E7FA8"),
    };

    private static PirateData? GetPirate(int entity) => SpaceEntityData.Get(entity)?.SpecificData as PirateData;

    private static bool HasFixedFleet(int entity) => GetPirate(entity) is { PrefabId.Count: > 0 };

    /// <summary>
    /// Numbers must have a decimal point whatever the machine's culture, because commas separate
    /// points in these attributes.
    /// </summary>
    private static string Invariant(FormattableString text) => FormattableString.Invariant(text);

    private static string Write(Vector2 point) => Invariant($"{point.x:F1} {point.y:F1}");

    /// <summary>
    /// A layout's y is the scene's Z, and the height goes between: (12.34, -5) at height -14
    /// becomes "12.3 -14.0 -5.0".
    /// </summary>
    private static string At(Vector2 point, float height = 0) => Invariant($"{point.x:F1} {height:F1} {point.y:F1}");

    private static string Attribute(string name, string? value) => value == null ? "" : $" {name}=\"{value}\"";

    /// <summary>The heading from one point to another.</summary>
    private static float Toward(Vector2 from, Vector2 to) => MathF.Atan2(to.x - from.x, to.y - from.y) * Mathf.RAD_TO_DEG;

    private void Tag(string name, string attributes) => m_tags.Append($"<{name} {attributes}/>");

    private void TagWithSpots(string name, string attributes, int count, float room)
    {
        // The array matters: FindBeside takes a place at each call, so going through a lazy
        // sequence twice would take other places the second time.
        Vector2[] spots = [.. Enumerable.Range(0, count).Select(_ => layout.FindBeside(room))];
        m_tags.Append($"<{name} {attributes} pos=\"{At(spots[0])}\">");
        // Spots are written relative to the first, where the tag itself stands. With places (100,
        // 50) and (110, 45) they are "0.0 0.0 0.0" and "10.0 0.0 -5.0".
        foreach (Vector2 spot in spots)
            Tag("spot", $"pos=\"{At(spot - spots[0])}\"");
        m_tags.Append($"</{name}>");
    }

    private void WriteEpisode(EpisodePlan episode)
    {
        var data = EpisodeData.Get(episode.Id);
        // The layout leaves out a side mission when the one it follows has no place; WriteMission
        // would fail on looking it up.
        foreach (MissionPlan mission in episode.Missions.Where(mission => layout.Missions.ContainsKey(mission.Id)))
            WriteMission(mission);
        if (EpisodeStorage.Instance.GetPrev(data) != null)
            Tag("portal-node", $"forward=\"false\" pos=\"{At(layout.Start)}\"");
        if (EpisodeStorage.Instance.GetNext(data) != null)
            Tag("portal-node", $"forward=\"true\" pos=\"{At(layout.End)}\"");
        WriteGates();
        // This comes before loot and pirates, so a mine without a place in the recipe still
        // chooses among more free places.
        Tag("mine-node", $"pos=\"{At(layout.FindMine())}\"");
    }

    /// <summary>One over every third stretch of the way, where the recipe names a hull for them.</summary>
    private void WriteGates()
    {
        // Starts at the first mission, not at the player's arrival. Eight stops give gates after
        // stops 1 and 4; at 7 no further stop is left to fly to.
        for (int i = 1; recipe.Gate is { } hull && i + 1 < layout.Stops.Length; i += 3)
        {
            (Vector2 from, Vector2 to) = (layout.Stops[i], layout.Stops[i + 1]);
            Tag("gate", Invariant($"hull=\"{hull}\" rot=\"0 {Toward(from, to):F0} 0\" pos=\"{At((from + to) / 2)}\""));
        }
    }

    private void WriteMission(MissionPlan mission)
    {
        // The last wave gives the picture: its first ship that isn't -1. A wave without one makes
        // First throw.
        List<MissionPlan> missions = mission.Episode.Missions;
        bool isBoss = mission.Task == MissionTask.Boss;
        (string hull, float length) = findShip(mission.Waves[^1].First(ship => ship != -1));
        // A side mission hangs on the one it names; a main one follows the last main one before it
        // in the plan. With 1, a side mission 2 and then 3, the beam of 3 comes from 1. The first
        // main mission has none.
        MissionPlan? previous = mission.IsSide
            ? missions.Find(other => other.Id == mission.After)
            : missions.TakeWhile(other => other != mission).LastOrDefault(other => !other.IsSide);
        string kind = isBoss ? "boss-node" : mission.IsSide ? "side-node" : "mission-node";
        string beam = previous == null ? "" : $" previous=\"#mission{previous.Id}\"";
        // Scales hulls of any length to the same size on the map: one that is 4 long gets 2.25, or
        // 4.25 for a boss.
        string size = Invariant($"{(isBoss ? BOSS : SHIP) / length:F2}");
        Tag(kind, $"id=\"mission{mission.Id}\" name=\"mission {mission.Id}\" mission=\"{mission.Id}\" enemy=\"{hull}\" size=\"{size}\""
            + $"{beam} pos=\"{At(layout.Missions[mission.Id])}\"");
    }

    /// <summary>Once round the bay, outside of all missions. Flagships are large, so they stay below whatever can be met there.</summary>
    private IEnumerable<string> WriteRoute() =>
        (recipe.Anchorage is { } anchorage ? [anchorage] : layout.DrawRound(ROUTE)).Select(point => At(point, BELOW));

    /// <summary>
    /// Bands that swing from side to side of the way. Its first half lies above the second, so that crossings look like a knot.
    /// </summary>
    private void WriteRibbons()
    {
        Vector2[] way = layout.AlongWay(RIBBON_PARTS);
        foreach ((int number, string color) in recipe.Ribbons.Index())
        {
            IEnumerable<string> points = way.Select((place, i) =>
            {
                Vector2 along = (way[Math.Min(i + 1, RIBBON_PARTS)] - way[Math.Max(i - 1, 0)]).normalized;
                // Each ribbon starts at its own share of a full turn, so two of them are always on
                // opposite sides of the way.
                float turn = i * MathF.Tau / RIBBON_WAVE + number * MathF.Tau / recipe.Ribbons.Length;
                // The 1.4 keeps ribbons below height 0. The highest middle is 6 * (1 - 1.4) =
                // -2.4, a quarter along, and the cosine adds at most 2; at three quarters the
                // middle is -14.4.
                float height = RIBBON_DEPTH * (MathF.Sin(i * MathF.Tau / RIBBON_PARTS) - 1.4f) + MathF.Cos(turn) * 2;
                return At(place + new Vector2(-along.y, along.x) * (MathF.Sin(turn) * RIBBON_SWING), height);
            });
            Tag("ribbon", $"color=\"{color}\" points=\"{string.Join(", ", points)}\"");
        }
    }

    private void WriteShore()
    {
        (string? hull, string? haze) = recipe.Shore;
        string look = Attribute("hull", hull) + Attribute("haze", haze), color = Attribute("color", haze);
        (Vector2 Place, float Chance)[] stops = [.. layout.AlongShore(SHORE_GAP, BEYOND_SHORE)];
        foreach ((Vector2 place, float chance) in stops)
        {
            // One chance sets everything about a piece, so larger ones also lie deeper: 0.7 gives
            // size 2.20, height -12.3 and above.
            string size = Invariant($"{1.5f + chance:F2}"), above = chance > ABOVE ? " above=\"true\"" : "";
            // Multiplying by 97 and keeping the fraction makes the turn look unrelated to the
            // size: 0.7 gives 67.9, then 0.9, then 324 degrees.
            string turn = Invariant($"turn=\"{chance * 97 % 1 * 360:F0}\"");
            Tag("shore", $"{turn} size=\"{size} {size} {size}\"{above}{look} pos=\"{At(place, -6 - chance * 9)}\"");
        }

        // Lazy, and gone through twice below, which is harmless to the line: only the unused
        // chance is drawn anew, the places stay the same. The first is appended again to close the
        // ring.
        IEnumerable<Vector2> mist = layout.AlongShore(SHORE_GAP / 2, HAZE_BEYOND_SHORE).Select(stop => stop.Place);
        Tag("shore-haze", $"points=\"{string.Join(", ", mist.Append(mist.First()).Select(place => At(place, -14)))}\"{color}");
    }
}
