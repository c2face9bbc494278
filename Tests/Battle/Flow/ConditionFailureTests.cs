/*
 * Plants a condition that throws, either in its tick or at its end, and plays the battle out to
 * show that the failure is counted and logged once while the fight goes on to a victory.
 */
namespace Tests;

public sealed class ConditionFailureTests : BattleTest
{
    [TestCase(true, TestName = "a condition that throws in its tick costs only itself")]
    [TestCase(false, TestName = "a condition that throws at its end costs only itself")]
    public void ABrokenConditionIsDroppedAndTheBattleGoesOn(bool failsInTick)
    {
        BattleSetup teams = Teams("Striker,Striker", "Dummy");
        using BattleRunner runner = BattleRunner.Start(teams.Aggressors, teams.Defenders)!;
        Unit ship = runner.Battle.Agressor.Units[0];
        // Added after the broken condition, so it would miss a step if the exception broke off the
        // loop over the ship's conditions. Its time left must therefore be 60 minus the whole
        // length of the battle.
        var later = new Might(1, 60, AbilityType.Active, 0);
        ship.Conditions.Add(new Broken(failsInTick), ship, UnitActionCause.Debuff);
        ship.Conditions.Add(later, ship, UnitActionCause.Buff);

        BattleResult result = runner.Finish();

        Assert.That((result.EndType, runner.Battle.FailureCount), Is.EqualTo((BattleEndType.Victory, 1)));
        Assert.That((ship.Conditions.Has(ConditionType.Provocation), ship.Conditions.Ticking), Is.EqualTo((false, (ConditionBase?)null)));
        Assert.That(later.TimeLeft, Is.EqualTo(60 - result.Duration).Within(0.005), "the conditions behind it lose no step");
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("Provocation on Striker"));
    }

    private sealed class Broken(bool failsInTick) : ConditionBase(1, AbilityType.Active, 0)
    {
        public override ConditionType Type => ConditionType.Provocation;

        /// <summary>
        /// The two overrides test opposite values of the flag, so a run can throw in one of them
        /// only and a failure count of 1 is exact.
        /// </summary>
        public override void OnEnd() => FailIf(!failsInTick);

        protected override void OnTick(Unit unit, float deltaTime) => FailIf(failsInTick);

        protected override ConditionBase Recreate() => new Broken(failsInTick);

        private static void FailIf(bool fails)
        {
            if (fails)
                throw new InvalidOperationException("planted");
        }
    }
}
