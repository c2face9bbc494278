namespace Game.Worlds;

/// <summary>
/// Flies the space adventure for scripts: it tries in thought what each key would lead to in the next second, and takes the best.
/// </summary>
internal sealed class DriftPilot(SpaceAdventureWorldMap map, Vector2[] way, DriftPilot.Manner manner)
{
    // One course is held for the first steps, perhaps another one for the rest.
    private const float STEP = 0.1f;
    private const int FIRST_STEPS = 3, STEPS = 11;

    // So near, a place of the way counts as passed, a mine as rammed, the exit as reached, and a lantern as taken.
    private const float PASSED = 9, RAMMED = 2, ARRIVED = 5, PRIZE_REACH = 4.8f;

    // How far it looks, and how much room it likes to leave round a mine.
    private const float SIGHT = 70, SIGHT_STEP = 3, MINE_RADIUS = 2.2f, TOO_NEAR = 0.4f, NEAR = 3;

    /// <summary>After so many seconds without getting on, it gives things up; after the second number it dares more.</summary>
    private const float PATIENCE = 1.8f, LONG_WAIT = 4;

    // What things are worth, as units of the way.
    private const float MINE_COST = 130, NEAR_MINE_COST = 8, ICE_COST = 4, PRIZE_WORTH = 32;

    private static readonly Vector2[] s_courses =
        [new(1, 0), new(1, 1), new(0, 1), new(-1, 1), new(-1, 0), new(-1, -1), new(0, -1), new(1, -1)];

    private readonly float[] m_rest = GetRest(way);
    private readonly Dictionary<WorldObjectBase, Vector2> m_seen = [];
    private readonly List<(Vector2 Place, Vector2 Velocity)> m_mines = [];
    private readonly List<Vector2> m_prizes = [];
    private int m_next;
    private float m_leastRest = float.MaxValue;
    private double m_leastRestAt;
    private double m_waited;

    public enum Manner { Hurries, Collects, Rams }

    /// <summary>Which keys to hold, as a direction.</summary>
    public Vector2 Choose(NodeMapShip ship)
    {
        NoteProgress(ship.Position.XZ());
        Look(ship.Position.XZ());
        var here = new Flight(ship.Position.XZ(), ship.transform.forward.XZ(), m_next, 0, false);
        m_next = Pass(here.Place, m_next);
        Vector2 course = Vector2.zero;
        float best = float.MaxValue;
        foreach (Vector2 first in s_courses)
        {
            Flight begun = Fly(here, ship, first, 0, FIRST_STEPS);
            foreach (Vector2 second in s_courses)
            {
                Flight end = Fly(begun, ship, second, FIRST_STEPS, STEPS);
                float cost = end.Cost + Vector2.Distance(end.Place, way[end.Next]) + m_rest[end.Next];
                if (cost < best)
                {
                    course = first;
                    best = cost;
                }
            }
        }

        return course;
    }

    /// <summary>For each place, how long the way behind it is.</summary>
    private static float[] GetRest(Vector2[] way)
    {
        float[] rest = new float[way.Length];
        for (int i = way.Length - 2; i >= 0; i--)
            rest[i] = rest[i + 1] + Vector2.Distance(way[i], way[i + 1]);
        return rest;
    }

    /// <summary>
    /// Whoever circles before a mine gives up what it guards: first the lantern, then the place itself if the next one is in view.
    /// Whoever rams begins his way anew at its end, since he may have turned too wide for some of the mines.
    /// </summary>
    private void NoteProgress(Vector2 ship)
    {
        float rest = Vector2.Distance(ship, way[m_next]) + m_rest[m_next];
        if (rest < m_leastRest - 1)
        {
            m_leastRest = rest;
            m_leastRestAt = Time.real;
        }
        m_waited = Time.real - m_leastRestAt;
        if (m_waited > PATIENCE && m_next + 1 < way.Length && Sees(ship, way[m_next + 1]))
        {
            m_next++;
        }
        else if (manner == Manner.Rams && m_next == way.Length - 1 && (rest < RAMMED || m_waited > PATIENCE))
        {
            m_next = 0;
            m_leastRest = float.MaxValue;
        }
    }

    private bool Sees(Vector2 from, Vector2 to)
    {
        float distance = Vector2.Distance(from, to);
        for (float passed = 0; passed < distance; passed += SIGHT_STEP)
        {
            if (IsIce(Vector2.Lerp(from, to, passed / distance)))
                return false;
        }

        return true;
    }

    /// <summary>Notes what is near, and how fast the mines move.</summary>
    private void Look(Vector2 ship)
    {
        m_mines.Clear();
        m_prizes.Clear();
        foreach (WorldObjectBase found in map.WorldObjects)
        {
            if (!found.obj.active)
                continue;

            Vector2 place = found.transform.position.XZ();
            if (found is MineObject && manner != Manner.Rams)
            {
                Vector2 velocity = Time.delta > 0 ? (place - m_seen.GetValueOrDefault(found, place)) / Time.delta : Vector2.zero;
                m_seen[found] = place;
                if (Vector2.Distance(place, ship) < SIGHT)
                    m_mines.Add((place, velocity));
            }
            else if (found is Coin or Stone && manner == Manner.Collects && m_waited < PATIENCE && Vector2.Distance(place, ship) < SIGHT)
            {
                m_prizes.Add(place);
            }
        }
    }

    private int Pass(Vector2 place, int next)
    {
        float passed = manner == Manner.Rams ? RAMMED : PASSED;
        return next + 1 < way.Length && Vector2.Distance(place, way[next]) < passed ? next + 1 : next;
    }

    private Flight Fly(Flight flight, NodeMapShip ship, Vector2 course, int from, int to)
    {
        float turn = 1 - MathF.Exp(-ship.AngleLerpStrength * STEP);
        for (int step = from; step < to && !flight.IsStopped; step++)
        {
            float angle = Vector2.SignedAngle(flight.Heading, course) * turn;
            Vector2 heading = Quaternion.Euler(0, 0, angle) * (Vector3)flight.Heading;
            Vector2 place = flight.Place + heading * (ship.MaxSpeed * STEP);
            float cost = flight.Cost;
            if (IsIce(place))
            {
                flight = flight with { Cost = cost + ICE_COST, IsStopped = true };
                continue;
            }

            float weight = 1 - 0.5f * step / STEPS, fear = m_waited < LONG_WAIT ? weight : weight / 4;
            foreach ((Vector2 mine, Vector2 velocity) in m_mines)
                cost += fear * JudgeMine(mine + velocity * ((step + 1) * STEP) - place, heading);
            foreach (Vector2 prize in m_prizes)
            {
                if (Vector2.Distance(prize, place) < PRIZE_REACH && Vector2.Distance(prize, flight.Place) >= PRIZE_REACH)
                    cost -= weight * PRIZE_WORTH;
            }

            // Whoever arrives early would have got further in the time that is left.
            bool hasArrived = Vector2.Distance(place, way[^1]) < ARRIVED;
            flight = new Flight(place, heading, Pass(place, flight.Next), hasArrived ? cost - (STEPS - step) * ship.MaxSpeed * STEP
                : cost, hasArrived);
        }

        return flight;
    }

    /// <summary>The ship is a box, so a mine may come nearer at its side than before its bow.</summary>
    private float JudgeMine(Vector2 gap, Vector2 heading)
    {
        float along = MathF.Abs(Vector2.Dot(gap, heading)) - map.SelectedShip.ShipColliderSizeY / 2;
        float aside = MathF.Abs(heading.x * gap.y - heading.y * gap.x) - map.SelectedShip.ShipColliderSizeX / 2;
        float room = new Vector2(MathF.Max(along, 0), MathF.Max(aside, 0)).length - MINE_RADIUS;
        return room < TOO_NEAR ? MINE_COST : room < NEAR ? NEAR_MINE_COST * (NEAR - room) : 0;
    }

    private bool IsIce(Vector2 place) =>
        !map.OpenAreas.Any(area => area.IsInside(place)) || map.ClosedAreas.Any(area => area.IsInside(place));

    private readonly record struct Flight(Vector2 Place, Vector2 Heading, int Next, float Cost, bool IsStopped);
}
