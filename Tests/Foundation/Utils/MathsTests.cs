/*
 * Checks number helpers and polygon geometry against values worked out by hand. Scalar results go
 * through the Results table, where Row labels a case with the text of its expression. Polygon
 * tests write points as "x,y" pairs separated by spaces: Shape parses them, and Text turns
 * vertices back into that form for comparison.
 */
namespace Tests;

public sealed class MathsTests : EngineTest
{
    private const string SQUARE = "0,0 0,10 10,10 10,0";

    /// <summary>
    /// Float Lerp rounds to two decimals, except at the end, where 7.125 stays whole; int Lerp
    /// rounds halves up, so 2.5 gives 3 and -2.5 gives -2. The converters round halves to even,
    /// clamp on overflow and turn NaN into 0. Hermite isn't clamped: 1.5² × (3 - 2 × 1.5) is 0.
    /// Damp keeps 0.25^0.5 = half of the distance. The path's repeated point makes a segment of
    /// zero length. The fast normal is an approximation, hence 0.59907 and not 0.6.
    /// </summary>
    private static IEnumerable<TestCaseData> Results() =>
    [
        Row(MathMisc.Lerp(0f, 1f, 0.125f), 0.12),
        Row(MathMisc.Lerp(0f, 1f, 0.135f), 0.14),
        Row(MathMisc.Lerp(2f, 7.125f, 1), 7.125),
        Row(MathMisc.Lerp(0, 10, 0.25f), 3),
        Row(MathMisc.Lerp(0, -10, 0.25f), -2),
        Row(Convertx.ToInt32(2.5f), 2),
        Row(Convertx.ToInt32(3.5), 4),
        Row(Convertx.ToInt32(3e9f), int.MaxValue),
        Row(Convertx.ToInt32(float.NaN), 0),
        Row(Convertx.ToInt64(-1e30), long.MinValue),
        Row(Mathfx.Clerp(350, 10, 0.5f), 360),
        Row(Mathfx.Clerp(10, 350, 0.5f), 0),
        Row(Mathfx.Hermite(0, 10, 1.5f), 0),
        Row(Mathfx.Berp(0, 10, 1), 10),
        Row(Mathfx.easeOutCirc(0, 10, 0.4f), 8),
        Row(Mathfx.Damp(0, 8, 0.25f, 0.5f), 4),
        Row(Mathfx.LinearToDecibel(0), -144),
        Row(Mathfx.NearestPointPath([Vector3.zero, Vector3.zero, Vector3.right, Vector3.one], Vector3.down, out _), 1),
        Row(new Vector3(3, 0, 4).GetFastNormalized().x, 0.59907),
    ];

    [TestCaseSource(nameof(Results))]
    public void Computes(double actual, double expected) => Assert.That(actual, Is.EqualTo(expected).Within(1e-5));

    /// <summary>
    /// The inner point is dropped and the walk runs counter-clockwise from 0,0. A limit cuts the
    /// walk short, but a limit of 1 still yields two points.
    /// </summary>
    [TestCase(10, ExpectedResult = "0,0 1,0 1,1 0,1")]
    [TestCase(3, ExpectedResult = "0,0 1,0 1,1")]
    [TestCase(1, ExpectedResult = "0,0 1,0")]
    public string ConvexHull(int maxPoints)
    {
        var hull = new List<Vector3>();
        Mathfx.ConvexHull([.. Shape("0.5,0.5 0,1 0,0 1,0 1,1").Vertices.Select(Polygon.ConvertToWorldPoint)], hull, maxPoints);
        return Text(hull.Select(point => point.XZ()));
    }

    /// <summary>
    /// The borders differ: a point on the left edge is outside, one on the right edge inside.
    /// </summary>
    [TestCase(5, ExpectedResult = true)]
    [TestCase(15, ExpectedResult = false)]
    [TestCase(0, ExpectedResult = false)]
    [TestCase(10, ExpectedResult = true)]
    public bool Inside(float x) => Shape(SQUARE).IsInside(new Vector2(x, 5));

    [Test]
    public void TheOutlineIsFoundFromBothSides()
    {
        Polygon square = Shape(SQUARE);
        Assert.That(Text([square.GetClosestPoint(new Vector2(20, 5)), square.GetClosestPoint(new Vector2(5, 9))]), Is.EqualTo("10,5 5,10"));

        Vector3 cross = Vector3.up;
        // This segment lies wholly within the square, so nothing is crossed and the ref argument
        // must keep its value.
        Assert.That((square.GetIntersectWorldPoint(ref cross, Vector3.one, Vector3.one * 2), cross), Is.EqualTo((false, Vector3.up)));
        // The segment crosses the outline at x = 10 and x = 0; the crossing nearer to its first
        // end is returned, on the ground at y = 0.
        square.GetIntersectWorldPoint(ref cross, new Vector3(20, 3, 5), new Vector3(-20, 3, 5));
        Assert.That(cross, Is.EqualTo(new Vector3(10, 0, 5)));
    }

    /// <summary>
    /// The result starts at the second vertex of the outline. Reversing the winding of one shape
    /// changes nothing, and a shape inside another vanishes. In the small square 0,0 and 0,1 come
    /// back as their midpoint 0,0.5. Shapes that touch at just one corner give null and an error,
    /// which then stands in as the result.
    /// </summary>
    [TestCase(SQUARE, ExpectedResult = "0,10 10,10 10,0 0,0")]
    [TestCase(SQUARE + "|5,5 5,15 15,15 15,5", ExpectedResult = "0,10 5,10 5,15 15,15 15,5 10,5 10,0 0,0")]
    [TestCase(SQUARE + "|15,5 15,15 5,15 5,5", ExpectedResult = "0,10 5,10 5,15 15,15 15,5 10,5 10,0 0,0")]
    [TestCase("2,2 2,4 4,4|" + SQUARE, ExpectedResult = "0,10 10,10 10,0 0,0")]
    [TestCase("0,0 0,5 0,10 10,5", ExpectedResult = "0,5 0,10 10,5 0,0", TestName = "a vertex on a straight edge doesn't break the walk")]
    [TestCase("1,0 0,0 0,1 1,1", ExpectedResult = "0,0.5 1,1 1,0")]
    [TestCase(SQUARE + "|10,10 10,20 20,20", ExpectedResult = "Polygons are invalid to merge")]
    public string Merge(string shapes) =>
        Polygon.Merge([.. shapes.Split('|').Select(Shape)]) is { } union ? Text(union.Vertices) : TakeLogged(LogKind.Error).Single();

    private static TestCaseData Row(double actual, double expected,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(actual))] string call = "") =>
        new TestCaseData(actual, expected).SetArgDisplayNames(call);

    private static Polygon Shape(string points) => new([.. points.Split(' ').Select(point => point.ParseStringToVector2())]);

    private static string Text(IEnumerable<Vector2> points) => string.Join(' ', points.Select(point => $"{point.x},{point.y}"));
}
