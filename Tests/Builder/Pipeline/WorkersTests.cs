/*
 * Checks that the number of parallel workers is limited by processors and free memory, and never
 * falls below one.
 */
using Builder;

namespace Tests;

public sealed class WorkersTests
{
    /// <summary>
    /// The cast comes before the shift, as 2 &lt;&lt; 30 would already overflow an int.
    /// </summary>
    [TestCase(64, 8, ExpectedResult = 8, TestName = "as many as there are processors")]
    [TestCase(2, 8, ExpectedResult = 5, TestName = "fewer where memory is short")]
    [TestCase(0, 8, ExpectedResult = 1, TestName = "one where there is none left")]
    public int SoManyThingsAreMadeAtOnce(int freeGigabytes, int processors) => Workers.Count((long)freeGigabytes << 30, processors);
}
