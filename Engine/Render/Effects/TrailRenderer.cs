namespace Engine;

/// <summary>A band along the way its object went. Colour and width run from the object to the oldest point.</summary>
public sealed class TrailRenderer : StripRenderer
{
    private const int USUAL_MARKS = 64, USUAL_TRAILS = 256;

    private static readonly List<TrailRenderer> s_live = [];

    /// <summary>The lists of trails that have ended, so that a new shot need not grow one while it flies.</summary>
    private static readonly Stack<List<(Vector3, double)>> s_spareMarks = new(USUAL_TRAILS);

    private List<(Vector3 Position, double Time)>? m_marks;

    /// <summary>Seconds that a point lasts.</summary>
    [Serialize] public float time { get; set; } = 1;

    [Serialize] public float width { get; set; } = 1;

    /// <summary>The least distance between two points.</summary>
    [Serialize] public float step { get; set; } = 0.1f;

    private protected override int pointCount => (m_marks?.Count ?? 0) + 1;

    /// <summary>Oldest first.</summary>
    private List<(Vector3 Position, double Time)> marks =>
        m_marks ??= s_spareMarks.TryPop(out List<(Vector3, double)>? spare) ? spare : new(USUAL_MARKS);

    /// <summary>Forgets the way so far, as after a jump.</summary>
    public void Clear() => m_marks?.Clear();

    /// <summary>Makes the present place a point of the way, which a fast object would have left before the next frame.</summary>
    public void Mark() => marks.Add((transform.position, Time.now));

    internal static void FollowAll()
    {
        foreach (TrailRenderer trail in s_live)
            trail.Follow();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        s_live.Add(this);
    }

    protected override void OnDisable()
    {
        s_live.Remove(this);
        Clear();
        if (m_marks is not null)
            s_spareMarks.Push(m_marks);
        m_marks = null;
    }

    private protected override Point PointAt(int index)
    {
        (Vector3 position, float age) = index == 0 ? (transform.position, 0) : (marks[^index].Position, Age(marks[^index].Time));
        if (age <= 1)
            return new Point(position, age, width);

        // The end slides towards the next point instead of dropping a whole piece at once.
        Point younger = PointAt(index - 1);
        float kept = (1 - younger.share) / (age - younger.share);
        return new Point(Vector3.Lerp(younger.position, position, kept), 1, width);
    }

    private float Age(double since) => (float)(Time.now - since) / MathF.Max(time, 1e-4f);

    private void Follow()
    {
        Vector3 position = transform.position;
        if (marks.Count == 0 || Vector3.Distance(marks[^1].Position, position) >= step)
            marks.Add((position, Time.now));
        while (marks.Count > 1 && Age(marks[1].Time) > 1)
            marks.RemoveAt(0);
        if (marks.Count == 1 && Age(marks[0].Time) > 1)
            marks[0] = (position, Time.now);
    }
}
