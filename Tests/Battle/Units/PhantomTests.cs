/*
 * Follows a fallen ship that a caster raises again as a phantom: whom it fights for, how strong it
 * is and when it goes. The tests kill the ally on the left, call Raise, and look the ship up again
 * at the same position, because the phantom takes over that place as a new unit.
 */
namespace Tests;

public sealed class PhantomTests : BattleTest
{
    [TestCase("Executor")]
    [TestCase("Frakir")]
    public void ARaisedPhantomFightsForItsCaster(string spawner)
    {
        Stage($"{spawner},Striker", "Dummy,Dummy,Dummy");
        Unit fallen = Ally(BattlePos.Left);
        Kill(fallen);

        Raise();
        Unit phantom = Ally(BattlePos.Left);
        Assert.That((phantom.Instance.IsPhantom, phantom.Instance.DeadOriginalUnit, phantom.CanReceiveDamage),
            Is.EqualTo((true, fallen, false)));

        // With the caster stunned and the enemy down to its last point, the kill must come from
        // the phantom. It is still booked to the caster, not to the fallen ship.
        Give(Own, ConditionType.Stun);
        Enemy(BattlePos.Left).SetHealth(1);
        Enemy(BattlePos.Left).SetShield01(0);
        Fight.Round.SetEnabled(RoundFeatures.AgressorAuto, true);
        StepUntil(() => Enemy(BattlePos.Left).IsDead);

        Assert.That((Own.Stats.Kills, fallen.Stats.Kills), Is.EqualTo((1, 0)));
    }

    [Test]
    public void AnExecutorPhantomIsScaledWithoutTouchingTheFleetsBuff()
    {
        var buff = new PlayerBuff();
        var team = new Player("Buffed", BattleSide.Agressor, buff);
        // The ships are borrowed from an ordinary team so that this one can be built around a buff
        // object the test holds on to. The phantom has half of 1000 health, and the shared buff
        // must still read 1.
        foreach ((Unit ship, BattlePos position) in Teams("Executor,Dummy", "Dummy").Aggressors[0].Units.Zip(Player.Positions))
            team.AddUnit(ship.Instance, position);

        Stage(Teams("Dummy", "Dummy") with { Aggressors = [team] });
        Kill(Ally(BattlePos.Left));
        Raise();

        Assert.That((Ally(BattlePos.Left).MaxHealth, buff.HealthBuff), Is.EqualTo((500L, 1f)));
    }

    [Test]
    public void ExecutorPhantomsDoNotKeepTheirSideAlive()
    {
        Stage("Executor,Dummy", "Dummy");
        Kill(Ally(BattlePos.Left));
        Raise();
        Unit phantom = Ally(BattlePos.Left);
        long before = phantom.Stats.RawDamageReceived;

        Kill(Own);

        Assert.That((Runner.Finish().EndType, phantom.IsDead), Is.EqualTo((BattleEndType.Defeat, true)));
        // Bounds the damage used to remove the phantom: about what it has, not some huge number.
        Assert.That(phantom.Stats.RawDamageReceived - before, Is.LessThanOrEqualTo(phantom.MaxHealth + phantom.MaxShield + 1));
    }

    [TestCase(ConditionType.ReflectionShield, "1000000")]
    [TestCase(ConditionType.TemplarPerk, "1")]
    public void NothingSavesAnExecutorPhantomFromTheRoundsEnd(ConditionType shelter, string value)
    {
        Stage("Executor,Dummy", "Dummy");
        Kill(Ally(BattlePos.Left));
        Raise();
        Unit phantom = Ally(BattlePos.Left);
        Pass(1);
        Give(phantom, shelter, 60, value);
        // Makes sure the shelter really took hold, or the death below would prove nothing.
        Assert.That(phantom.Conditions.Has(shelter));

        Kill(Own);
        Runner.Finish();
        Assert.That(phantom.IsDead);
    }

    /// <summary>
    /// Casts the second sequence of the caster's ability directly, so it needs a caster whose
    /// ability has at least two.
    /// </summary>
    private void Raise() => Cast(Own, Own.ActiveAbility!.Data!.ActionSequences[1]);
}
