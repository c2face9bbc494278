/*
 * Checks that a titan's health is what is left of the lower half of its durability, rounded down,
 * and the shield what lies above: 7 of 10 gives 5 and 2, 11 of 11 gives 5 and 6.
 */
namespace Tests;

public sealed class TitanDescriptionTests
{
    [TestCase(10, 7, ExpectedResult = new[] { 5, 2, 0.7 }, TestName = "the shield is the upper half")]
    [TestCase(10, 4, ExpectedResult = new[] { 4, 0, 0.4 })]
    [TestCase(11, 11, ExpectedResult = new[] { 5, 6, 1.1 }, TestName = "an odd durability leaves one point over")]
    [TestCase(1, 1, ExpectedResult = new[] { 0, 1, 0d })]
    public double[] Halves(int max, int current)
    {
        // An older server sends only the narrow members.
        var sent = new TitanDescription { MaxDurability = (uint)max, CurrentDurability = (uint)current };
        TitanDescription titan = Rududa.Deserialize<TitanDescription>(Rududa.Serialize(sent))!;
        return [titan.CurrentHealth, titan.CurrentShield, Math.Round(titan.HealthAndShield01, 3)];
    }
}
