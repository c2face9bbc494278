namespace Builder;

/// <summary>Finds a place for everything on a star map: the missions along the way, the rest in the free places beside it.</summary>
public sealed class MapLayout
{
    /// <summary>A shorter way lets plates cover each other, a longer one makes flights dull.</summary>
    private const float LEAST_STEP = 34, MOST_STEP = 52;

    private const float MISSION_ROOM = 17, SIDE_ROOM = 14, MINE_ROOM = 16;
    private const float SHORE = 40;

    /// <summary>What stands behind the place to which ships fly: a portal, and an episode's Lamp at its last mission.</summary>
    private const float PORTAL_ROOM = 17, LAMP_ROOM = 24;

    private const int STEPS_PER_SEGMENT = 64, DIRECTIONS = 24, RINGS = 5;

    private static readonly Vector2 s_toPortal = new(0, 9), s_toLamp = new(0, 34);

    private readonly MapRecipe m_recipe;
    private readonly Random m_random;
    private readonly List<Disc> m_taken;
    private readonly List<Vector2> m_lamps = [];
    private readonly Polygon? m_shore;

    public MapLayout(MapRecipe recipe, EpisodePlan? plan, ContentReport report)
    {
        m_recipe = recipe;
        m_random = new Random(recipe.Seed);
        m_taken = recipe.Obstacles.ConvertAll(obstacle => obstacle.Disc);

        List<MissionPlan> missions = plan?.Missions ?? [], mains = missions.FindAll(mission => !mission.IsSide);
        Vector2[] stops = Divide(recipe.Way, mains.Count + 1, out float step);
        if (plan != null && step is < LEAST_STEP or > MOST_STEP)
        {
            report.Error(
                recipe.WayPlace, $"{mains.Count} missions lie {step:F0} units apart on this way; it takes {LEAST_STEP} to {MOST_STEP}");
        }

        Stops = stops;
        Start = stops[0];
        End = stops[^1];
        foreach ((int number, MissionPlan mission) in mains.Index())
        {
            Vector2 place = stops[number + 1];
            if (recipe.Obstacles.FirstOrDefault(obstacle => obstacle.Disc.Room(place) < 0) is { Tag: { } obstacle })
            {
                string where = $"mission {mission.Id} at {place.x:F0} {place.y:F0}";
                report.Error(obstacle.place, $"{where} lies inside this <{obstacle.name}>: move it, or the way");
            }

            Missions[mission.Id] = Take(place, MISSION_ROOM);
            if (mission.Task == MissionTask.Boss)
                m_lamps.Add(Take(place + s_toLamp, LAMP_ROOM));
        }

        foreach (Vector2 end in (Vector2[])[Start, End])
        {
            Take(end, SIDE_ROOM);
            Take(end + s_toPortal, PORTAL_ROOM);
        }

        foreach (MissionPlan side in missions.Where(mission => mission.IsSide && Missions.ContainsKey(mission.After)))
            Missions[side.Id] = Find(Missions[side.After], 30, 42, SIDE_ROOM);
        Shore = DrawRound(SHORE);
        m_shore = new Polygon(Shore);
        if (recipe.Mine is { } mine && (!m_shore.IsInside(mine) || m_taken.Exists(disc => disc.Room(mine) < MINE_ROOM)))
            report.Error(recipe.WayPlace, $"a mine at {mine.x:F0} {mine.y:F0} lies beyond the shore, or too near to something else");
    }

    /// <summary>Where the missions lie, and both ends of the way.</summary>
    public Vector2[] Stops { get; }

    public Vector2 Start { get; }
    public Vector2 End { get; }
    public Dictionary<int, Vector2> Missions { get; } = [];

    /// <summary>The edge of what ships can reach.</summary>
    public Vector2[] Shore { get; }

    /// <summary>A free place beside the way, and no longer free.</summary>
    public Vector2 FindBeside(float room) => Find(Stops[m_random.Next(Stops.Length)], 20, 46, room);

    /// <summary>The place that the recipe names, or one beside the way.</summary>
    public Vector2 FindMine() => m_recipe.Mine is { } place ? Take(place, MINE_ROOM) : FindBeside(MINE_ROOM);

    /// <summary>The way itself, as that many equal parts.</summary>
    public Vector2[] AlongWay(int parts) => Divide(m_recipe.Way, parts, out _);

    /// <summary>A place just outside the shore for each piece of scenery, with its direction from the middle in degrees.</summary>
    public IEnumerable<(Vector2 Place, float Chance)> AlongShore(float gap, float beyond)
    {
        Vector2 middle = Middle(Shore);
        Vector2[] stops = Divide([.. Shore, Shore[0]], (int)(Length([.. Shore, Shore[0]]) / gap), out _);
        return stops.Skip(1).Select(stop => (stop + (stop - middle).normalized * beyond, m_random.NextSingle()));
    }

    /// <summary>A convex line, so far outside of all missions, with rounded corners.</summary>
    public Vector2[] DrawRound(float distance)
    {
        Vector2[] corners = [.. Missions.Values, .. Stops, .. m_lamps];

        // Clockwise: for each direction the corner that lies furthest that way, moved outwards.
        return
        [..
            from i in Enumerable.Range(0, DIRECTIONS)
            let angle = i * MathF.Tau / DIRECTIONS
            let direction = new Vector2(MathF.Sin(angle), MathF.Cos(angle))
            select corners.MaxBy(corner => Vector2.Dot(corner, direction)) + direction * distance,
        ];
    }

    /// <summary>Points on the smooth curve through the given ones, equally far apart.</summary>
    private static Vector2[] Divide(Vector2[] path, int parts, out float step)
    {
        Vector2[] curve = Smooth(path);
        step = Length(curve) / parts;
        List<Vector2> stops = [curve[0]];
        float travelled = 0;
        for (int i = 1; i < curve.Length && stops.Count < parts; i++)
        {
            travelled += Vector2.Distance(curve[i - 1], curve[i]);
            if (travelled >= step * stops.Count)
                stops.Add(curve[i]);
        }

        return [.. stops, curve[^1]];
    }

    private static Vector2[] Smooth(Vector2[] path)
    {
        List<Vector2> curve = [];
        for (int i = 0; i < (path.Length - 1) * STEPS_PER_SEGMENT; i++)
        {
            (int segment, int step) = Math.DivRem(i, STEPS_PER_SEGMENT);
            float share = step / (float)STEPS_PER_SEGMENT;
            curve.Add(CatmullRomSpline.GetPoint(At(segment - 1), At(segment), At(segment + 1), At(segment + 2), share));
        }

        return [.. curve, path[^1]];

        Vector3 At(int index) => path[Math.Clamp(index, 0, path.Length - 1)];
    }

    private static float Length(Vector2[] path) => path.Zip(path.Skip(1), Vector2.Distance).Sum();

    private static Vector2 Middle(Vector2[] points) => points.Aggregate(default(Vector2), (sum, point) => sum + point) / points.Length;

    private Vector2 Take(Vector2 place, float room)
    {
        m_taken.Add(new Disc(place, room));
        return place;
    }

    /// <param name="most">It may be further away where nothing nearer has enough room.</param>
    private Vector2 Find(Vector2 near, float least, float most, float room)
    {
        float turn = m_random.NextSingle();
        IEnumerable<Vector2> candidates =
            from ring in Enumerable.Range(0, 2 * RINGS)
            from direction in Enumerable.Range(0, DIRECTIONS)
            let angle = (direction + turn) / DIRECTIONS * MathF.Tau
            select near + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (least + (most - least) * ring / (RINGS - 1f));

        // Enough room is enough; beyond that the nearest wins, so that the map stays together.
        return Take(candidates.Where(IsInside).DefaultIfEmpty(near).MinBy(place =>
            MathF.Max(0, room - m_taken.Min(disc => disc.Room(place))) * 10 + Vector2.Distance(place, near)), room);

        bool IsInside(Vector2 place) =>
            m_shore is not { } shore || (shore.IsInside(place) && Vector2.Distance(shore.GetClosestPoint(place), place) > room);
    }
}
