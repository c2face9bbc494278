/*
 * Fires the weapon effects on the test range and compares whom they strike, in which order, and
 * when they end. Tests alter a template with Change, or plant a new one, before Shot makes a
 * sequence from it, because a cast spawns copies of the template. Cast runs a sequence and returns
 * the hits as text, while Begin returns the running view for tests that look at the scene in
 * between.
 */
using Mode = Game.Scene.FxMachineGun2.TargetMode;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Tests;

public sealed class WeaponTests : RangeTest
{
    /// <summary>
    /// Four waves of one bullet show the order and its return to the start. Fleets are listed as
    /// front, left, right, back: with ",Windlass,,Windlass" the shots meant for front and right
    /// both go to the back.
    /// </summary>
    [TestCase(Mode.LeftFrontRight, FLEET, ExpectedResult = "Left Front Right Left")]
    [TestCase(Mode.LeftRightFront, FLEET, ExpectedResult = "Left Right Front Left")]
    [TestCase(Mode.LeftBackRight, FLEET, ExpectedResult = "Left Back Right Left")]
    [TestCase(Mode.CursorTarget, FLEET, ExpectedResult = "Front Front Front Front")]
    [TestCase(Mode.FrontLeftRightBack, ",Windlass,,Windlass", ExpectedResult = "Back Left Back Back",
        TestName = "an empty front means the back")]
    [TestCase(Mode.Boremys, FLEET, ExpectedResult = "Front", TestName = "a hunter without prey fires one wave")]
    [TestCase(Mode.Boremys, "Windlass,Windlass,15841", ExpectedResult = "Right", TestName = "a hunter spends its other waves")]
    public string GunsFireInTheOrderOfTheirMode(Mode mode, string enemies)
    {
        Open(enemies: enemies);
        Change(Template("kit_guns").Get<FxMachineGun2>()!, new { m_targetMode = mode, m_waves = 4, m_bulletsPerWave = 1 });
        return Cast(Shot("kit_guns").With(SequenceParam.LifeTime, "2.5"));
    }

    [Test]
    public void ARandomGunStartsAnywhereAndGoesRound()
    {
        Open();
        Change(Template("kit_guns").Get<FxMachineGun2>()!, new { m_targetMode = Mode.Random, m_waves = 2, m_bulletsPerWave = 1 });
        // The round is front, left, right, back. Starting at the right gives "Right Front" and
        // starting at the back gives "Front Front", so four starts allow just these four texts.
        var casts = Enumerable.Range(0, 8).Select(_ => Cast(Shot("kit_guns").With(SequenceParam.LifeTime, "1.5"))).ToHashSet();

        // From the front, a shot at the back ship meets the front one.
        Assert.That(casts, Has.Count.GreaterThan(2).And.SubsetOf((string[])["Front Left", "Left Right", "Right Front", "Front Front"]));
    }

    [Test]
    public void ASingularityBurstsBelowItsCasterWhateverTheAim()
    {
        Open();
        SceneObject template = Plant("kit_aura");
        template.Add<SphereCollider>();
        ColliderEventListener listener = Records.Fill(template.Add<ColliderEventListener>(), new { m_collisionProfileId = 4 });
        Records.Fill(template.Add<FxSingularityMissile>(), new
        {
            m_defaultSpeed = 6, m_explosionPrefab = Template("kit_blast").Get<FxExplosion>(), m_colliderEventListener = listener,
        });

        // The shot is aimed at the enemy as usual, but the burst is expected three units under the
        // caster.
        UseActionSequenceView view = Begin(Shot("kit_aura"));
        Await(() => InScene<FxExplosion>().Count > 0);
        Assert.That(Vector3.Distance(InScene<FxExplosion>()[0].transform.position, Own().GetWorldPosition() + Vector3.down * 3),
            Is.LessThan(0.2f));
        // The view must also stop waiting for its targets, or the action would stay open.
        Await(() => !view.WaitCursorTargets);
    }

    [TestCase("kit_missile")]
    [TestCase("kit_lightning")]
    [TestCase("kit_stealing")]
    public void AFlightForTrialsGoesToTheEndOfItsSplineAndStrikesNobody(string effect)
    {
        Open();
        SceneObject shot = Fx.Spawn(Template(effect))!;
        // The effect is spawned without a cast, so there is no target. Each template carries a
        // different one of these components, and the others give null.
        shot.Get<FxMissile>()?.DebugSplineAction();
        shot.Get<FxLighting>()?.DebugSplineAction();
        shot.Get<FxStealing>()?.DebugSplineAction();
        float nearest = float.MaxValue;
        Await(() =>
        {
            // A destroyed object counts as false and its position can't be read any more, so the
            // nearest distance is kept from the frames before.
            nearest = MathF.Min(nearest, shot ? Vector3.Distance(shot.transform.position, new Vector3(0, 2, 10)) : nearest);
            return !shot;
        });
        Assert.That((nearest < 0.5f, Hit), Is.EqualTo((true, "")));
    }

    /// <summary>
    /// Points are filled at 1 s and 1.4 s. A count of 9 still stops at the three points there are,
    /// and the one without a delay of its own is filled by 1.6 s.
    /// </summary>
    [TestCase("2", ExpectedResult = "1 0 0, 1 1 0")]
    [TestCase("9", ExpectedResult = "1 0 0, 1 1 1")]
    public string ASpawnerFillsItsPointsInTurnAndLivesFromTheFirst(string count)
    {
        Open();
        SceneObject template = Plant("kit_aura");
        List<Transform> points = [.. Enumerable.Range(0, 3).Select(_ => new SceneObject("point").transform)];
        points.ForEach(point => point.SetParent(template.transform));
        Records.Fill(template.Get<LifeTime>()!, new { m_time = 0.8f });
        Records.Fill(template.Add<FxSpawners>(), new
        {
            m_positions = points, m_spawnerPrefab = new SceneObject("mine"), m_delay = 1, m_spawnDelays = new[] { 0, 0.4f },
        });

        UseActionSequenceView view = Begin(Shot("kit_aura").With(SequenceParam.Count, count));
        FxSpawners spawner = InScene<FxSpawners>().Single();
        string Filled(float after)
        {
            // Reading also moves time on, so the calls below add up: 0.9 s, 1.2 s, 1.6 s.
            Seconds(after);
            return string.Join(' ', spawner.transform.children.Where(child => child.name == "point").Select(point => point.children.Count));
        }

        // The life of 0.8 s would be over by now if it ran from the spawn. It runs from the first
        // filling at 1 s and ends at 1.8 s, before the check at 1.9 s.
        Assert.That(Filled(0.9f), Is.EqualTo("0 0 0"));
        string stages = $"{Filled(0.3f)}, {Filled(0.4f)}";
        Seconds(0.3f);
        Assert.That((spawner.exists, view.WaitCursorTargets), Is.EqualTo((false, false)));
        return stages;
    }

    [Test]
    public void ABarrageWalksClockwise()
    {
        Open();
        Change(Template("kit_barrage").Get<FxMachineGun3>()!, new { m_shootDelay = 0.6f });
        // The shots go round the fleet, so the back comes before the right, unlike in the fleet's
        // own listing.
        Assert.That(Cast(Shot("kit_barrage", SequenceHitType.NoHit)), Is.EqualTo("Front Left Back Right"));
    }

    /// <summary>
    /// With one enemy left there is no other ship to jump to, and the chain ends after one strike
    /// instead of three.
    /// </summary>
    [TestCase("Windlass", ExpectedResult = "Front")]
    [TestCase(FLEET, ExpectedResult = "Front Left Back")]
    public string AChainOfThreeNeverStrikesAShipTwiceInARow(string enemies)
    {
        Open(enemies: enemies);
        Change(Template("kit_lightning").Get<FxLighting>()!, new { m_isClockWiseOrderedAbility = true });
        return Cast(Shot("kit_lightning").With(SequenceParam.Count, "3"));
    }

    [Test]
    public void MissileDefenceShootsDownAWholeSalvoAndTheSalvoEnds()
    {
        Open();
        Assert.That(Cast(Shot("kit_salvo")), Is.EqualTo("Front Front Front Front Front Front"));

        Give(ConditionType.MissileDefence, Enemy());
        double start = Time.now;
        Assert.That(Cast(Shot("kit_salvo")), Is.Empty);
        Assert.That(Time.now - start, Is.LessThan(2), "it ends with its last missile, not with its life");
        // The battle has to close the action as well, even though no missile arrived.
        Await(() => Range.Battle.ActionCount == 0);
    }

    /// <summary>
    /// The three radii fit 8 / (shots + 1): 8 / 2 = 4, 8 / 4 = 2 and 8 / 6 = 4/3.
    /// </summary>
    [TestCase(1, 4f)]
    [TestCase(3, 2f)]
    [TestCase(5, 4 / 3f)]
    public void GrenadesShareTheirRadiusAndFallInARing(int shots, float blast)
    {
        FxGrenadeLauncher launcher = Change(Template("kit_grenades").Get<FxGrenadeLauncher>()!, new { m_defaultShots = shots });
        List<Vector3> ring = FxGrenadeLauncher.GetEndPositions(shots, Vector3.one, launcher.ExplosionRadius);
        (float sin, float cos) = MathF.SinCos(-MathF.Tau / shots);
        Assert.That(launcher.ExplosionRadius, Is.EqualTo(blast));
        Assert.That(Vector3.Distance(ring[^1], Vector3.one + new Vector3(cos, 0, sin) * (shots > 1 ? blast : 0)), Is.LessThan(1e-4f));

        Open(enemies: "Windlass");
        Assert.That(Cast(Shot("kit_grenades")).Split(' '), Has.Length.EqualTo(shots));
    }

    [Test]
    public void ABladeReachesOnlyWhatIsNear()
    {
        Open();
        Assert.That(Cast(Shot("kit_melee")), Is.Empty);
        // Moving the view is enough to bring the enemy within reach.
        Own().View!.transform.position = Enemy().GetWorldPosition() + Vector3.back * 5;
        Assert.That(Cast(Shot("kit_melee")), Is.EqualTo("Front"));
    }
}
