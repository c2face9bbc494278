/*
 * Checks that the angle shrinks as the screen widens, starting from 45 at 16:9: 45 × (16/9) /
 * (4/3) = 60.
 */
namespace Tests;

public sealed class HangarCoreTests
{
    [TestCase(4f / 3, ExpectedResult = 60)]
    [TestCase(16f / 9, ExpectedResult = 45)]
    [TestCase(2f, ExpectedResult = 40)]
    public int EveryScreenShowsTheWholePlatform(float aspect) => Mathf.RoundToInt(HangarCore.FieldOfViewFor(45, aspect));
}
