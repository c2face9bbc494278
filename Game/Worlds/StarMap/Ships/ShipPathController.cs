namespace Game.Worlds;

/// <summary>Flies a ship along a smooth path that a scene lays out, for a story that wants it to.</summary>
public sealed class ShipPathController : Component
{
    private const float REST_BEFORE = 2;
    private const int STEPS_PER_SEGMENT = 20, SEARCH_STEPS = 999;

    private static readonly Vector3 s_farAway = new(9999, 9999, 9999);

    [Serialize] private int m_samples = 9;

    /// <summary>Relative to the controller.</summary>
    [Serialize] private Vector3[] m_path = [];

    private TaskBase? m_routine;

    /// <summary>The one that woke last.</summary>
    public static ShipPathController? Instance { get => field.Alive(); private set; }

    public void StartMovement(NodeMapShip ship)
    {
        if (m_path.Length < 2 || m_routine is { HasFinished: false })
            return;

        Vector3[] points = Array.ConvertAll(m_path, point => (transform.position + point) with { y = ship.Position.y });
        m_routine = DelegateTask.Run(Fly(ship, EvenOut(points, m_samples)));
    }

    /// <summary>As many points, about equally far from each other, on the curve through the given ones.</summary>
    public static Vector3[] EvenOut(Vector3[] path, int count)
    {
        List<Vector3> points = [path[0]];
        float segment = Length(path) / (count - 1), travelled = 0;
        Vector3 before = path[0];
        for (int i = 1; i <= SEARCH_STEPS && points.Count < count - 1; i++)
        {
            Vector3 point = PointAt(path, i / (float)SEARCH_STEPS);
            travelled += Vector3.Distance(before, point);
            before = point;
            if (travelled > segment * points.Count)
                points.Add(point);
        }

        return [.. points, path[^1]];
    }

    protected override void OnWake() => Instance = this;

    private static IEnumerator Fly(NodeMapShip ship, Vector3[] path)
    {
        // An order to fly far away lights the boosts.
        ship.SetDestination(s_farAway, turnInPlace: false);
        ship.enabled = false;
        ship.Speed = ship.MaxSpeed;
        ship.Position = path[0];
        yield return Wait.Seconds(REST_BEFORE);

        double start = Time.now;
        float duration = Length(path) / ship.MaxSpeed;
        for (float share = 0; share < 1 && ship;)
        {
            share = Mathf.Clamp01((float)(Time.now - start) / duration);
            Vector3 from = ship.Position;
            ship.CachedTransform.position = PointAt(path, share);
            if (ship.Position != from)
                ship.CachedTransform.LookAt(ship.Position + ship.Position - from);
            yield return null;
        }

        if (!ship)
            yield break;

        ship.Speed = 0;
        ship.ResetDestination();
        ship.enabled = true;
    }

    private static float Length(Vector3[] path)
    {
        float length = 0;
        Vector3 before = path[0];
        int steps = path.Length * STEPS_PER_SEGMENT;
        for (int i = 1; i <= steps; i++)
        {
            Vector3 point = PointAt(path, i / (float)steps);
            length += Vector3.Distance(before, point);
            before = point;
        }

        return length;
    }

    private static Vector3 PointAt(Vector3[] path, float share)
    {
        bool isClosed = path[0] == path[^1];
        float place = Mathf.Clamp01(share) * (path.Length - 1);
        int segment = Math.Min((int)place, path.Length - 2);
        return CatmullRomSpline.GetPoint(Control(segment - 1), path[segment], path[segment + 1], Control(segment + 2), place - segment);

        // Beyond the ends of an open path lie the mirror images of its second and its last but one point.
        Vector3 Control(int index) => index < 0 ? isClosed ? path[^2] : path[0] * 2 - path[1]
            : index < path.Length ? path[index]
            : isClosed ? path[1] : path[^1] * 2 - path[^2];
    }
}
