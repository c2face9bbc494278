/*
 * Checks interpolation in tables of points, the rounding of its results, and the inverse of a
 * table. Table builds the points from text such as "1 10, 3 30", each a parameter and its value,
 * and an empty text gives no points.
 */
namespace Tests;

public sealed class TableFunctionTests
{
    /// <summary>
    /// Halfway between 1 and 3 the value is 10 + 20 / 2 = 20. Outside the points the nearest two
    /// are extended, so 1 10 and 3 30 give 0 at 0 and 50 at 5. Two points with the same parameter
    /// divide zero by zero, hence NaN.
    /// </summary>
    [TestCase("1 10, 3 30", 2, ExpectedResult = 20)]
    [TestCase("1 10, 3 30, 4 0", 0, ExpectedResult = 0, TestName = "goes on below the first point")]
    [TestCase("0 5, 1 10, 3 30", 5, ExpectedResult = 50, TestName = "goes on beyond the last point")]
    [TestCase("3 30, 4 0, 1 10", 2, ExpectedResult = 20, TestName = "stored order doesn't matter")]
    [TestCase("4 7", 100, ExpectedResult = 7)]
    [TestCase("", 1, ExpectedResult = 0)]
    [TestCase("1 10, 1 20, 3 30", 1, ExpectedResult = float.NaN)]
    public float Evaluates(string points, float at) => Table(points).Evaluate(at);

    /// <summary>
    /// The first rule adds 0.5 and then truncates, so -0.7 becomes -0.2 and then 0. Only -2.5 and
    /// -0.7 tell flooring from truncation.
    /// </summary>
    [TestCase(2.5f, 3, 2, 2, 2)]
    [TestCase(3.5f, 4, 3, 4, 3)]
    [TestCase(2.9f, 3, 2, 3, 2)]
    [TestCase(-0.7f, 0, 0, -1, -1)]
    [TestCase(-2.5f, -2, -2, -2, -3)]
    [TestCase(float.NaN, 0, 0, 0, 0)]
    [TestCase(float.PositiveInfinity, int.MaxValue, int.MaxValue, int.MaxValue, int.MaxValue)]
    public void EachRoundingHasItsOwnRule(float value, int halfAdded, int truncated, int halfToEven, int floored)
    {
        // Both tables map a number to itself, so only the rounding can change it.
        LinearTableFunction line = Table("0 0, 1 1");
        LerpableTable<LerpableItem> rows =
            Records.Make<LerpableTable<LerpableItem>>(new { m_items = new[] { new { m_parameter = 1f }, new { m_parameter = 0f } } });
        Assert.That(
            (line.EvaluateAndRoundToInt(value), line.EvaluateAndTruncate(value), rows.GetAndRoundValue(value, row => row.Parameter),
                rows.GetAndFloorValue(value, row => row.Parameter)),
            Is.EqualTo((halfAdded, truncated, halfToEven, floored)));
    }

    /// <summary>
    /// An inverse exists only if the values strictly rise or strictly fall; a repeated value, a
    /// turn or a repeated parameter leaves null.
    /// </summary>
    [TestCase("1 1, 2 2, 3 2", ExpectedResult = false)]
    [TestCase("1 1, 2 3, 3 2", ExpectedResult = false)]
    [TestCase("1 1, 1 2", ExpectedResult = false)]
    [TestCase("1 5, 2 3, 3 1", ExpectedResult = true)]
    public bool HasAnInverse(string points) => Table(points).CachedInverse is not null;

    [Test]
    public void TheInverseFollowsNewPoints()
    {
        LinearTableFunction table = Table("1 100, 2 300");
        Assert.That((table.CachedInverse!.Evaluate(200), table.CachedInverse.paramName), Is.EqualTo((1.5f, "y")));
        table.Add(3, 1300);
        // 800 lies halfway between 300 and 1300, hence 2.5. An inverse kept from before the new
        // point would extend its old line and give 4.5.
        Assert.That(table.CachedInverse!.Evaluate(800), Is.EqualTo(2.5f));
    }

    [Test]
    public void RowsWithoutTwoParametersAreInvalid() =>
        Assert.That(() => new LerpableTable<LerpableItem>().GetValue(0, row => 0), Throws.Exception.With.Message.EqualTo("Invalid table"));

    private static LinearTableFunction Table(string points) => new()
    {
        list = [.. points.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(point => point.Split(' '))
            .Select(point => new ParameterValuePair(int.Parse(point[0]), int.Parse(point[1])))],
    };
}
