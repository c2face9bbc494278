/*
 * Pins how an AbilityCharge counts down, becomes available and starts over. The tests build a
 * passive charge with Passive, drive its clock through Update in microseconds and read TimeLeft in
 * seconds. Use stands in for the ability itself: it walks State through Activated to NotAvailable,
 * which spends the charge and starts the next length.
 */
namespace Tests;

public sealed class AbilityChargeTests
{
    private const long SECOND = 1_000_000;

    [Test]
    public void OnlyTheFirstChargeHasItsOwnLength()
    {
        AbilityCharge charge = Passive(first: 2, time: 5);
        charge.Update(2 * SECOND - 1);
        Assert.That(charge.State, Is.EqualTo(AbilityChargeState.NotAvailable));
        charge.Update(1);
        Assert.That(charge.State, Is.EqualTo(AbilityChargeState.Available));

        Use(charge);
        Assert.That(charge.TimeLeft, Is.EqualTo(5));
    }

    [Test]
    public void ALimitStopsChargingUntilItIsReset()
    {
        AbilityCharge charge = Passive(0, 1, maxCharges: 1);
        Use(charge);
        charge.Update(9 * SECOND);
        Assert.That(charge.TimeLeft, Is.EqualTo(1));

        charge.ResetCharges();
        charge.Update(SECOND);
        Assert.That(charge.State, Is.EqualTo(AbilityChargeState.Available));
    }

    [TestCase(1f, ExpectedResult = 7f, TestName = "double speed leaves added time as it is")]
    [TestCase(-5f, ExpectedResult = 8.99f, TestName = "a charge never stands still")]
    public float SpeedScalesOnlyTheClock(float speedChange)
    {
        // Double speed takes 2 s off the 10 and AddTime takes 1 more, unscaled, which leaves 7. A
        // change of -5 would turn the clock back, yet 0.01 s still passes: 10 - 0.01 - 1 = 8.99.
        AbilityCharge charge = Passive(0, 10);
        charge.SpeedChange = speedChange;
        charge.Update(SECOND);
        charge.AddTime(1);
        return MathF.Round(charge.TimeLeft, 3);
    }

    [Test]
    public void TakingAFractionAwayMakesAFullChargeUnavailable()
    {
        AbilityCharge charge = Passive(0, 10);
        // Seven whole lengths merely fill the charge and no surplus is kept, so taking back a
        // quarter of 10 s leaves 2.5 s to wait.
        charge.AddTime01(7);
        charge.AddTime01(-0.25f);
        Assert.That((charge.State, charge.TimeLeft), Is.EqualTo((AbilityChargeState.NotAvailable, 2.5f)));
    }

    [TestCase(0.001f, ExpectedResult = AbilityChargeState.Available)]
    [TestCase(0f, ExpectedResult = AbilityChargeState.NotAvailable)]
    public AbilityChargeState AnImmediateChargeFillsUnlessItsLengthIsZero(float time)
    {
        AbilityCharge charge = Passive(0, time);
        charge.Update(0);
        return charge.State;
    }

    private static AbilityCharge Passive(float first, float time, int maxCharges = 0) =>
        new(null, AbilityType.Passive, null, first, time, maxCharges);

    private static void Use(AbilityCharge charge)
    {
        charge.State = AbilityChargeState.Activated;
        charge.State = AbilityChargeState.NotAvailable;
    }
}
