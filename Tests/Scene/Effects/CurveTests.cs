/*
 * Checks the spline that effects fly along and the strip meshes drawn between two points. Expected
 * values are worked out by hand and compared within a thousandth by AssertNear. Make builds a
 * component whose fields are set before it wakes, and Generate uses it to read the mesh that a
 * strip has built by then.
 */
namespace Tests;

public sealed class CurveTests : EngineTest
{
    private static readonly Vector3[] s_bend = [Vector3.zero, new(0, 0, 4), new(4, 0, 4), new(4, 0, 8)];

    /// <summary>
    /// Four points make three equal stretches, so 1/6 is the middle of the first. With the start
    /// doubled as its own neighbour, Smooth gives x = (9 * 0 + 9 * 0 - 4) / 16 = -0.25 and z = (9 *
    /// 4 - 4) / 16 = 2. Sharp takes the straight midpoint, and a time past 1 stays at the last
    /// point.
    /// </summary>
    [TestCase(CatmullRomSpline.Mode.Smooth, 0f, 0f, 0f)]
    [TestCase(CatmullRomSpline.Mode.Smooth, 1 / 6f, -0.25f, 2f)]
    [TestCase(CatmullRomSpline.Mode.Smooth, 1 / 3f, 0f, 4f)]
    [TestCase(CatmullRomSpline.Mode.Smooth, 0.5f, 2f, 4f)]
    [TestCase(CatmullRomSpline.Mode.Smooth, 7f, 4f, 8f)]
    [TestCase(CatmullRomSpline.Mode.Sharp, 1 / 6f, 0f, 2f)]
    public void APathRunsThroughItsPoints(CatmullRomSpline.Mode mode, float time, float x, float z) =>
        AssertNear(Make<CatmullRomSpline>(new { m_mode = mode, m_points = s_bend }).GetPoint(time), new Vector3(x, 0, z));

    [Test]
    public void APathOfAnUnknownModeIsRefused()
    {
        CatmullRomSpline spline = Make<CatmullRomSpline>(new { m_mode = (CatmullRomSpline.Mode)2, m_points = s_bend });
        Assert.That(() => spline.GetPoint(0.5f),
            Throws.TypeOf<NotImplementedException>().With.Message.EqualTo("Case for 2 not implemented"));
    }

    [Test]
    public void ARandomPathStraysLessInItsSecondHalf()
    {
        // Equal bounds leave nothing to chance: the first inner point strays by the full (3, 6),
        // the second by two thirds of it, (2, 4).
        List<Vector3> path = CatmullRomSpline.GetRandomPath(Vector3.zero, new Vector3(0, 0, 9), 4, new Vector2(3, 6), new Vector2(3, 6));
        Assert.That(path, Has.Count.EqualTo(4));
        AssertNear(path[1], new Vector3(3, 6, 3));
        AssertNear(path[2], new Vector3(2, 4, 6));

        IEnumerable<List<Vector3>> free = Enumerable.Range(0, 50).Select(_ =>
            CatmullRomSpline.GetRandomPath(default, Vector3.forward, 4, Vector2.one, new Vector2(0.5f, float.NaN)));
        // A minimum of 0.5 in force would keep x away from the range around zero. If x is drawn
        // evenly from -1 to 1, all 50 paths miss the lowest quarter with a chance of 0.75^50,
        // below one in a million.
        Assert.That(free.Min(points => points[1].x), Is.InRange(-1, -0.5f), "one NaN sets both minimums aside");
    }

    [Test]
    public void AuthoredPointsAreFittedAnewEachTime()
    {
        CatmullRomSpline spline = Make<CatmullRomSpline>(
            new { m_noRandom = true, m_points = new[] { Vector3.zero, new(0, 1, 1), new(0, 0, 2) } });
        spline.GenerateRandomPath(Vector3.zero, new Vector3(0, 0, 20));
        spline.GenerateRandomPath(Vector3.zero, new Vector3(6, 0, 0));
        // The authored path is 2 long and the second target 6 away, so it grows threefold and
        // turns from z onto x: the middle point (0, 1, 1) becomes (3, 3, 0). Nothing of the
        // 20-long fit may remain.
        AssertNear(spline.GetPoint(1), new Vector3(3, 3, 0));
    }

    [Test]
    public void TheMoverKeepsItsSpeedInItsFrameAndArrivesOnce()
    {
        CatmullRomSpline spline =
            Make<CatmullRomSpline>(new { m_maxSpeed = 10, m_accelerationCurve = Curve.Constant(1), m_maxAmplitude = Vector2.zero });
        List<double> arrivals = [];
        double start = Time.now;
        spline.transform.position = Vector3.up;
        spline.Rotation = Quaternion.Euler(0, 90, 0);
        spline.GenerateRandomPath(Vector3.zero, new Vector3(0, 0, 10));
        // The spline moves its own transform, yet the path must stay laid out from where it stood:
        // (0, 1, 0) plus ten units of z, turned by 90 degrees onto x, is (10, 1, 0). Ten units at
        // speed 10 take one second.
        spline.Move(spline.transform, () => arrivals.Add(Time.now - start));
        Seconds(1.5f);
        // The expected array holds the single value 1, so a second arrival would fail here too.
        Assert.That(arrivals, Is.EqualTo((double[])[1]).Within(0.05));
        AssertNear(spline.transform.position, new Vector3(10, 1, 0));
        AssertNear(spline.transform.forward, Vector3.right);
    }

    /// <summary>
    /// Each row has four vertices: a pair that closes the segment before it and a pair that opens
    /// the next. That lets a repeated texture end at 1 and start again at 0 in the same place.
    /// </summary>
    [TestCase(true, false, "1,0 0,0 1,0 0,0 1,1 0,1 1,1 0,1")]
    [TestCase(true, true, "1,1 0,1 1,0 0,0 1,1 0,1 1,0 0,0")]
    [TestCase(false, false, "0,0 0,1 0,0 0,1 1,0 1,1 1,0 1,1")]
    [TestCase(false, true, "1,0 1,1 0,0 0,1 1,0 1,1 0,0 0,1")]
    public void AStripOfOneSegmentHasTwoRows(bool bottomToTop, bool repeats, string uvs)
    {
        Mesh mesh = Generate(new { m_segments = 1, m_uvBottomToTop = bottomToTop, m_uvRepeatSegment = repeats });
        Assert.That(string.Join(' ', mesh.uvs.Select(uv => $"{uv.x},{uv.y}")), Is.EqualTo(uvs));
        // The segment joins the opening pair 2, 3 of the first row to the closing pair 4, 5 of the
        // second. The six zeros form triangles without area.
        Assert.That(mesh.GetTriangles(0), Is.EqualTo((int[])[2, 3, 4, 4, 3, 5, 0, 0, 0, 0, 0, 0]));
        AssertNear(mesh.vertices[2], new Vector3(0, 0.5f, -1));
        AssertNear(mesh.vertices[5], new Vector3(0, -0.5f, 1));
    }

    [Test]
    public void AStripBendsByItsLengthAndRolls()
    {
        // The curves are scaled by the strip's length of 2: up is 0.25 * 2 plus half the width,
        // which makes 1, and forward 1 * 2 shows as x = -2.
        AssertNear(Generate(new { m_segments = 2, m_upPath = Curve.Constant(0.25f), m_forwardPath = Curve.Constant(1) }).vertices[4],
            new Vector3(-2, 1, 0));
        AssertNear(Generate(new { m_localRotation = new Vector3(0, 0, 90) }).vertices[0], new Vector3(-0.5f, 0, -1));
        // Vertex 43 is the last of eleven rows of four. It lies on the centre line, so a negative
        // width counts as zero.
        AssertNear(Generate(new { m_width = -3 }).vertices[43], Vector3.forward);
        // This end equals the default start, and a strip without length gets no vertices.
        Assert.That(Generate(new { m_endPoint = Vector3.back }).vertices, Is.Empty);
    }

    [Test]
    public void AStretchedLineRepeatsWholeSegments()
    {
        CurveToMesh Piece() => Make<CurveToMesh>(new { m_startPoint = Vector3.zero });

        CurveToMesh middle = Piece();
        CurveToMesh end = Piece();
        Make<StretchableLine>(new { m_begin = Piece(), m_middle = middle, m_end = end }).SetEndPoint(Vector3.right * 3.5f);
        // The middle covers 1 to 3 with two whole segments. The end piece lies the other way
        // round: its EndPoint meets the middle at 3 and its StartPoint is at 4.5.
        Assert.That((middle.Segments, middle.StartPoint.x, middle.EndPoint.x, end.EndPoint.x, end.StartPoint.x),
            Is.EqualTo((2, 1f, 3f, 3f, 4.5f)));
    }

    /// <summary>A component that wakes with these values.</summary>
    internal static T Make<T>(object fields) where T : Component
    {
        var holder = new SceneObject(typeof(T).Name);
        // The holder is off while the fields are filled; on an active object the component would
        // wake with its defaults.
        holder.SetActive(false);
        T component = Records.Fill(holder.Add<T>(), fields);
        holder.SetActive(true);
        return component;
    }

    private static Mesh Generate(object fields) => Make<CurveToMesh>(fields).Renderer.sharedMesh!;

    private static void AssertNear(Vector3 actual, Vector3 expected) =>
        Assert.That(Vector3.Distance(actual, expected), Is.LessThan(1e-3f), $"{actual}");
}
