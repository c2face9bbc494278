/*
 * Checks two plain calculations without any window: the gain between two values of a parameter,
 * and the sign and unit put around it.
 */
namespace Tests;

public sealed class ShipUpgradeTextTests
{
    /// <summary>
    /// Both values are cut to what is shown before they are subtracted: 1234.9 and 1236.2 become
    /// 1234 and 1236, a gain of 2 and not 1.3. Charge is cut as a percentage, so 0.1 to 0.125 is 10
    /// to 12.
    /// </summary>
    [TestCase(UnitParam.MaxHealth, 1234.9f, 1236.2f, ExpectedResult = "2")]
    [TestCase(UnitParam.MaxShield, 10.2f, 10.6f, ExpectedResult = "")]
    [TestCase(UnitParam.MaxHealth, 900, 800, ExpectedResult = "", TestName = "A loss is no gain")]
    [TestCase(UnitParam.CritChance, 5.121f, 5.128f, ExpectedResult = "", TestName = "Both values show as 5.12")]
    [TestCase(UnitParam.CritChance, 5.129f, 5.131f, ExpectedResult = "0.01")]
    [TestCase(UnitParam.ChargePerRound, 0.1f, 0.105f, ExpectedResult = "", TestName = "Half a percent of charge is cut")]
    [TestCase(UnitParam.ChargePerRound, 0.1f, 0.125f, ExpectedResult = "2")]
    [TestCase(UnitParam.ChargePerRound, 0.40000004f, 0.5f, ExpectedResult = "10", TestName = "The third rank to the fourth")]
    public string GainsAreThoseOfTheShownValues(UnitParam param, float before, float after)
    {
        float gain = ShipUpgradeText.GainOf(param, before, after);
        return gain > 0 ? new ShipUpgradeText.Upgrade(param, gain, ForceFloat: false).ValueString : "";
    }

    /// <summary>
    /// A resistance carries its percent sign by itself, health gets one only as a bonus.
    /// </summary>
    [TestCase(UnitParam.MaxHealth, false, ExpectedResult = "+0.16")]
    [TestCase(UnitParam.MaxHealth, true, ExpectedResult = "+0.16%", TestName = "An officer's bonus is a share")]
    [TestCase(UnitParam.DamageResist, false, ExpectedResult = "+0.16%")]
    public string AGainNamesItsUnit(UnitParam param, bool isBonus) => new ShipUpgradeText.Upgrade(param, 0.16f, isBonus).Sign("0.16");
}
