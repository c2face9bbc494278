namespace Game.Scene;

/// <summary>
/// A path through points, and a mover that carries an object along it at a speed in world units. The path begins wherever the object
/// stands and is laid out in the frame <see cref="Rotation"/>.
/// </summary>
public sealed class CatmullRomSpline : Component
{
    // The usual acceleration is 0 at the very beginning, where nothing would ever start.
    private const float FIRST_TIME = 0.01f;

    [Serialize] private Mode m_mode;
    [Serialize] private Transform? m_object;
    [Serialize] private float m_maxSpeed = 3;
    [Serialize] private Curve m_accelerationCurve = Curve.Linear(0, 0, 1, 1);
    [Serialize] private int m_totalPoints = 4;
    [Serialize] private Vector2 m_maxAmplitude = Vector2.one;
    [Serialize] private Vector2 m_minAmplitude = new(float.NaN, float.NaN);
    [Serialize] private bool m_randomize;
    [Serialize] private Vector3 m_randEnd = new(0, 2, 10);
    [Serialize] private List<Vector3> m_points = [];
    [Serialize] private bool m_noRandom;

    private List<Vector3>? m_originalNoRandomPoints;
    private Action? m_onMoveComplete;
    private Vector3 m_prevPosition;
    private float m_moveTime;

    public enum Mode { Smooth = 0, Sharp = 1 }

    public float MaxSpeed { get => m_maxSpeed; set => m_maxSpeed = value; }
    public Vector3 RandEnd => m_randEnd;
    public int PointsCount => m_points.Count;
    public bool IsMoving { get; private set; }

    /// <summary>How many times longer than at full speed a flight takes: 4.6 with the usual ramp.</summary>
    public float Slowness =>
        Enumerable.Range(1, 99).Sum(step => FIRST_TIME / Math.Min(1, m_accelerationCurve.Evaluate((step + 0.5f) * FIRST_TIME)));

    /// <summary>Taken from the object whenever it is enabled.</summary>
    public Quaternion Rotation { get; set; } = Quaternion.identity;

    /// <summary>While set, the last point follows its position.</summary>
    public Transform? EndPoint { get; set; }

    /// <summary>The inner points stray along x and y, less so in the second half. A minimum with a NaN lets them stray both ways.</summary>
    public static List<Vector3> GetRandomPath(Vector3 startPoint, Vector3 endPoint, int totalPoints, Vector2 maxAmplitude,
        Vector2 minAmplitude)
    {
        if (totalPoints < 2)
            return [];

        Vector2 least = float.IsNaN(minAmplitude.x) || float.IsNaN(minAmplitude.y) ? -maxAmplitude : minAmplitude;
        int half = totalPoints / 2;
        var points = new List<Vector3>(totalPoints) { startPoint };
        for (int k = 1; k < totalPoints - 1; k++)
        {
            float falloff = k < half ? 1 : half / (k + 1f);
            float x = Mathf.Lerp(least.x, maxAmplitude.x, Fx.HitRandom.NextSingle());
            float y = Mathf.Lerp(least.y, maxAmplitude.y, Fx.HitRandom.NextSingle());
            points.Add(Vector3.Lerp(startPoint, endPoint, k / (totalPoints - 1f)) + new Vector3(x, y, 0) * falloff);
        }

        points.Add(endPoint);
        return points;
    }

    /// <summary>The curve between <paramref name="p1"/> and <paramref name="p2"/>.</summary>
    public static Vector3 GetPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float time) =>
        0.5f * (2 * p1 + ((p2 - p0) + ((2 * p0 - 5 * p1 + 4 * p2 - p3) + (3 * (p1 - p2) + p3 - p0) * time) * time) * time);

    public static Vector3 GetPointDerivative(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float time) =>
        0.5f * ((p2 - p0) + (2 * (2 * p0 - 5 * p1 + 4 * p2 - p3) + 3 * time * (3 * (p1 - p2) + p3 - p0)) * time);

    public Vector3 GetPoint(int index) => m_points[index];

    /// <summary>The point at a share of the whole path.</summary>
    public Vector3 GetPoint(float time)
    {
        (int s, float u) = Locate(time);
        return m_mode switch
        {
            Mode.Smooth => GetPoint(At(s - 1), At(s), At(s + 1), At(s + 2), u),
            Mode.Sharp => Vector3.Lerp(At(s), At(s + 1), u),
            _ => throw BattleErrors.UnknownCase(m_mode),
        };
    }

    /// <summary>The tangent, in units per segment.</summary>
    public Vector3 GetPointDerivative(float time)
    {
        (int s, float u) = Locate(time);
        return GetPointDerivative(At(s - 1), At(s), At(s + 1), At(s + 2), u);
    }

    /// <summary>Draws a new path, or fits the template's own points between the ends.</summary>
    public void GenerateRandomPath(Vector3 start, Vector3 end)
    {
        m_totalPoints = Math.Max(2, m_totalPoints);
        m_points = m_noRandom ? Fit(m_originalNoRandomPoints ??= m_points, start, end)
            : GetRandomPath(start, end, m_totalPoints, m_maxAmplitude, m_minAmplitude);
    }

    /// <summary>The callback comes one update after the last point is reached, and may start the next leg.</summary>
    public void Move(Transform? anObject, Action? onComplete)
    {
        if (!anObject || m_points.Count < 2)
            return;

        // Each leg's trail begins exactly where the leg does.
        using var trails = new Borrowed<TrailRenderer>();
        anObject.All(trails.list);
        trails.list.ForEach(static trail => trail.Mark());

        IsMoving = true;
        m_moveTime = FIRST_TIME;
        m_prevPosition = Vector3.zero;
        m_object = anObject;
        m_onMoveComplete = onComplete;
        Update(CollisionSettings.IsFixedUpdate ? Time.fixedDelta : Time.delta);
    }

    /// <summary>Halts where it is; the callback never comes.</summary>
    public void Stop()
    {
        IsMoving = false;
        m_onMoveComplete = null;
    }

    protected override void OnEnable() => Rotation = transform.rotation;

    protected override void OnFrame()
    {
        if (!CollisionSettings.IsFixedUpdate)
            Update(Time.delta);
    }

    protected override void OnFixedStep()
    {
        if (CollisionSettings.IsFixedUpdate)
            Update(Time.fixedDelta);
    }

    private static List<Vector3> Fit(List<Vector3> shape, Vector3 start, Vector3 end)
    {
        float length = shape.Count < 2 ? 0 : Vector3.Distance(shape[0], shape[^1]);
        if (length == 0)
            return [.. shape];

        var turn = Quaternion.LookRotation(end - start);
        float scale = Vector3.Distance(start, end) / length;
        return [start, .. shape[1..^1].Select(point => turn * point * scale), end];
    }

    private Vector3 At(int index) => m_points[Math.Clamp(index, 0, m_points.Count - 1)];

    private (int Segment, float Share) Locate(float time)
    {
        float place = Mathf.Clamp01(time) * (m_points.Count - 1);
        int segment = Math.Min((int)place, m_points.Count - 2);
        return (segment, place - segment);
    }

    private void Update(float deltaTime)
    {
        if (m_points.Count > 1 && EndPoint)
            m_points[^1] = EndPoint.position;

        if (IsMoving && m_moveTime is > 0 and < 1)
            Advance(m_object ? m_object : transform, deltaTime);
        else if (IsMoving)
            Arrive();

        if (m_randomize)
        {
            m_points = GetRandomPath(Vector3.zero, m_randEnd, m_totalPoints, m_maxAmplitude, m_minAmplitude);
            m_randomize = false;
        }
    }

    private void Advance(Transform mover, float deltaTime)
    {
        float speed = m_maxSpeed * Math.Min(1, m_accelerationCurve.Evaluate(m_moveTime));
        float pathLength = GetPointDerivative(m_moveTime).length * (m_points.Count - 1);
        m_moveTime = pathLength > 0 ? m_moveTime + speed * deltaTime / pathLength : 1;

        Vector3 point = GetPoint(m_moveTime);
        Vector3 step = Rotation * (point - m_prevPosition);
        m_prevPosition = point;
        mover.position += step;
        if (step != Vector3.zero)
            mover.forward = step;
    }

    private void Arrive()
    {
        Action? onComplete = m_onMoveComplete;
        Stop();
        onComplete?.Invoke();
    }
}
