/*
 * Casts effects that fill an area or stand in the field, such as walls, gravity blasts, radars and
 * zones, in a battle on the test range. Open sets up the fleets, Cast or Begin fires a sequence,
 * and Hit lists the positions struck, in order and separated by spaces. Fleets and templates must
 * be ready before the cast that uses them.
 */
namespace Tests;

public sealed class FieldTests : RangeTest
{
    [Test]
    public void AWallStopsEnemyBulletsUntilItDies()
    {
        Open();
        FxWall wall = RaiseEnemyWall();
        Assert.That(Cast(Shot("kit_bullet"), Enemy()), Is.EqualTo("Front"), "its own side shoots through it");
        // One blow beyond the wall's health removes it, so the next ordinary bullet reaches the
        // front ship again.
        Assert.That(Cast(Records.Fill(Shot("kit_bullet"), new { m_actions = new[] { Fleets.Damage("1000000") } })), Is.EqualTo("wall"));
        Assert.That((wall.Unit!.IsDead, wall.exists), Is.EqualTo((true, false)));
        Assert.That(Cast(Shot("kit_bullet")), Is.EqualTo("Front"));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void AScimitarWallLetsBulletsPassAndShootsBackWhenItFalls(bool isKilled)
    {
        Open();
        Give(ConditionType.ScimitarShield, Enemy());
        FxWall wall = RaiseEnemyWall();
        Assert.That(Cast(Records.Fill(Shot("kit_bullet"), new { m_actions = new[] { Fleets.Damage("500") } })), Is.EqualTo("Front"));
        Assert.That(Own().ShieldDamageReceived, Is.Zero);

        // Being killed and running out of time must both release the shot back; until then the
        // caster's shield has taken nothing.
        if (isKilled)
            Kill(wall.Unit!);
        else
            wall.SetLifeTime(0);
        Seconds(0.6f);
        Assert.That(Own().ShieldDamageReceived, Is.Positive);
    }

    [Test]
    public void AfterAGravityBlastEveryShipStandsInItsRowAndDodges()
    {
        Open();
        List<Ship> ships = [.. Player.Positions.Select(Enemy)];
        List<Vector3> places = ships.ConvertAll(ship => ship.GetWorldPosition());
        // A local function, so each call measures the ships anew against the places saved before
        // the blast.
        IEnumerable<float> Offsets() => ships.Zip(places, (ship, place) => Vector3.Distance(ship.GetWorldPosition(), place));

        // Dodging is made possible first, so that a refusal during the blast is due to the blast.
        ships.ForEach(LetDodge);
        Begin(OverSide("kit_gravity"));
        Seconds(1.5f);
        Assert.That(Offsets().Max(), Is.GreaterThan(1));
        Assert.That(ships.Select(ship => ship.TryDodge()), Is.All.False);

        Seconds(1.5f);
        Assert.That(Hit.Split(' '), Is.EquivalentTo("Front Left Right Back".Split(' ')));
        Assert.That(Offsets(), Is.All.LessThan(0.01f));
        Assert.That(ships.Select(ship => Quaternion.Angle(ship.View!.transform.localRotation, Quaternion.identity)), Is.All.LessThan(0.5f));
        Assert.That(ships.Select(ship => ship.TryDodge()), Is.All.True);
    }

    [Test]
    public void ARadarDropsTheDeadAndIgnoresWhoCameUnseen()
    {
        Open(enemies: "Windlass,Windlass,Windlass");
        Give(ConditionType.Invisibility, Enemy(LEFT));
        UseActionSequenceView view = Begin(Shot("kit_radar"));
        Await(() => Hit != "");
        // The unseen left ship gets neither a hit nor a link.
        Assert.That((Hit, InScene<FxLink>().Count), Is.EqualTo(("Front Right", 2)));

        Kill(Enemy(RIGHT));
        Await(() => !view.WaitCursorTargets);
        Frames();
        // Two more pulses follow and strike only the front ship, as the right one is dead. The
        // extra frame lets the links disappear.
        Assert.That((Hit, InScene<FxLink>().Count), Is.EqualTo(("Front Right Front Front", 0)));
    }

    /// <summary>
    /// With a single enemy, the number of hits equals the number of pulses.
    /// </summary>
    [TestCase("kit_blast", 1)]
    [TestCase("kit_launcher", 3)]
    [TestCase("kit_pulsar", 3)]
    public void AZoneHitsOnceForEachOfItsPulses(string effect, int pulses)
    {
        Open(enemies: "Windlass");
        Assert.That(Cast(effect == "kit_pulsar" ? Shot(effect) : OverSide(effect)).Split(' '),
            Is.EqualTo(Enumerable.Repeat("Front", pulses)));
    }
}
