/*
 * Checks how battle modifiers come back from serialization and how a player's buff becomes a
 * factor for one parameter.
 */
namespace Tests;

public sealed class BattleModifiersTests
{
    /// <summary>
    /// A zero in the long field counts as unset, so 5000 takes its place.
    /// </summary>
    [TestCase(0L, ExpectedResult = 5000L)]
    [TestCase(7000L, ExpectedResult = 7000L, TestName = "the 64-bit value wins")]
    public long AnOlderRecordStillOverridesHealth(long wide)
    {
        var written = new BattleModifiers { MaxHealthValue = 5000, MaxHealthValueLong = wide };
        return Rududa.Deserialize<BattleModifiers>(Rududa.Serialize(written))!.MaxHealthValueLong;
    }

    /// <summary>
    /// Three steps of 5 percent give 1 + 3 * 5 / 100 = 1.15, and health also takes HealthBuff: 2 *
    /// 1.15 = 2.3.
    /// </summary>
    [TestCase(UnitParam.MaxHealth, 2.3f)]
    [TestCase(UnitParam.CritChance, 0f)]
    [TestCase(UnitParam.ChargePerRound, 1.15f)]
    public void StackedStepsScaleEveryBuff(UnitParam param, float expected) =>
        Assert.That(new PlayerBuff { Multiplier = 3, Percent = 5, HealthBuff = 2 }.GetParamBuff(param), Is.EqualTo(expected).Within(1e-6));
}
