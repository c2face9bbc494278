/*
 * Watches ship models fly, burn, roll, bite and go back to the pool. Most tests stage a battle,
 * set something off with Kill, ShiftRow or Attack, and run frames until the result can be seen;
 * the last few build a model or controller without any fight. Own and Foe look up whoever holds a
 * place at the time of the call, so a test keeps the view in a variable before its ship dies or
 * moves.
 */
using Builder;

namespace Tests;

public sealed class ShipViewTests : SceneTest
{
    [Test]
    public void WhenTheFrontFallsTheShipsBehindMoveUpWithBoostsLit()
    {
        Stage("Windlass", "Snag,Shears,Slubber,Plumbline");
        ShipView left = Foe(BattlePos.Left).View!;
        ShipView back = Foe(BattlePos.Back).View!;
        Kill(Foe());
        // No frame has run since the kill, so the hull and its collider must go at once.
        Assert.That((Foe().View!.Behaviour.obj.active, Foe().GetCollider()!.enabled), Is.EqualTo((false, false)));

        // After 0.4 seconds the left ship is under way while the back one still stands at 10.6.
        // Two seconds later both are at rest, the back one at 8.6, which is 2 nearer.
        Seconds(0.4f);
        Assert.That((left.BoostsActive, left.WorldPosition.z < 8.4f, back.WorldPosition.z), Is.EqualTo((true, true, 10.6f)),
            "the back ship waits");
        Seconds(2);
        Assert.That((left.BoostsActive, back.BoostsActive), Is.EqualTo((false, false)));
        Assert.That((left.WorldPosition.z, back.WorldPosition.z), Is.EqualTo((6.4f, 8.6f)).Within(1e-3f));
    }

    [Test]
    public void AWreckDoesNotKeepTheFlashOfTheLastHit()
    {
        Stage("Windlass", "Snag");
        ShipBehaviour ship = Foe().View!.Behaviour;
        // Kept from before the death, so the same material is read on both sides of it.
        Material paint = ship.ShipRenderer.sharedMaterial!;
        ship.Flash();
        ship.Jolt(1);
        Frames();
        // Shows that the hit did leave a mark, so the zeros after the kill mean something.
        Assert.That((paint.GetColor("_Flash").a, paint.GetFloat("_Jolt")), Is.Not.EqualTo((0f, 0f)));

        Kill(Foe());
        Assert.That((paint.GetColor("_Flash").a, paint.GetFloat("_Jolt")), Is.EqualTo((0f, 0f)));
    }

    [Test]
    public void AShipThatMovesWithinItsRowKeepsItsBoostsLitWhileTheRowFlies()
    {
        Stage("Windlass@60", "Snag/Shears");
        Kill(Foe());
        // The slash in the fleet text parts two waves, so the death of the first leads to the
        // preload of the next, when the row flies.
        SecondsUntil(() => Fight.State == BattleInstanceState.RoundPreload);
        Frames();
        ShipView view = Own().View!;
        // Puts the ship off its place at once and then sends it back, which makes a move within
        // the row during the flight. Neither the move nor its end may put the boosts out before
        // the round is active.
        view.ShiftRowNow(1);
        view.ShiftRow(0, 0);
        Assert.That(view.BoostsActive, Is.True, "as it falls back");

        SecondsUntil(() => view.transform.localPosition.z == 0);
        Frames();
        Assert.That(view.BoostsActive, Is.True, "once it has arrived");
        SecondsUntil(() => Fight.State == BattleInstanceState.RoundActive);
        Assert.That(view.BoostsActive, Is.False);
    }

    [Test]
    public void EveryBossWhomDamageMakesStrongerHasTheShellThatShowsIt()
    {
        // Picks the bosses with a passive ability that adds the aura growing with damage. Mobs may
        // share a prefab, so names are made distinct, and comparing with an empty list makes a
        // failure name the prefabs without a shell.
        IEnumerable<MobData> angry = MobStorage.Instance.Items.Where(
            mob => mob.TagsEnum.Has(UnitTags.Type.Boss) && mob.PassiveAbilities.Any(GrowsWithDamage));

        Assert.That(angry.Select(mob => mob.Prefab).Distinct().Where(name => !DataLoader.LoadUnit(name)!.InChildren<BossShipShell>()),
            Is.Empty);

        // Parameters are stored as floats, and the first one of an AuraAdd action is compared with
        // the aura's number.
        static bool GrowsWithDamage(int passive) =>
            PassiveAbilityData.Get(passive)!.ActionSequences.SelectMany(sequence => sequence.Actions)
                .Any(action => action.Type == ActionType.AuraAdd && action.GetFloatParams()[0] == (int)AuraType.OnDamageIncreaseParam);
    }

    [Test]
    public void NoShipJumpsInAFight([Values] bool isFast)
    {
        Enter("Windlass,Plumbline,Sleetfox,Descant", "Snag,Fray,Slubber,Shears");
        SecondsUntil(() => Driver.IsInit);
        Driver.AgressorAiEnabled = true;
        Driver.FastBattleEnabled = isFast;
        var hulls = Driver.Ships.Select(ship => ship.View!.Behaviour.Root.transform).ToList();
        // Ends after 20 seconds of the round or when it is over, whichever comes first.
        while (Fight.Round.Duration < 20 && !Fight.Round.IsOver())
        {
            List<(Vector3 position, Quaternion rotation)> before = hulls.ConvertAll(hull => (hull.position, hull.rotation));
            Frames();
            // Leaves out hulls that are hidden after the frame, such as those of ships that have
            // died.
            foreach ((Transform hull, (Vector3 position, Quaternion rotation) old) in hulls.Zip(before)
                .Where(pair => pair.First.obj.active))
            {
                // The limits grow with the time scale, because a frame then covers more game time:
                // at scale 2 a hull may move 0.5 and turn 60 degrees.
                Assert.That(Vector3.Distance(hull.position, old.position), Is.LessThan(0.25 * Time.scale), hull.parent!.parent!.name);
                Assert.That(Quaternion.Angle(hull.rotation, old.rotation), Is.LessThan(30 * Time.scale), hull.parent.parent.name);
            }
        }
    }

    [Test]
    public void ABarGivesWayToTheWingsOfAShipThatRolls()
    {
        Stage("Sleetfox,Glissade,Plumbline,Hailboar", "Snag,Shears,Bodkin,Fray");
        // Makes each ship dodge, which is what sets it rolling.
        foreach (Ship ship in Driver.Ships)
            ship.DodgeCheat();

        float furthest = 0;
        for (int frame = 0; frame < 80; frame++)
        {
            Frames();
            foreach (UI_HpBar bar in UI_HpBar.Shown)
            {
                ShipBehaviour body = bar.InParents<ShipBehaviour>()!;
                Rect area = bar.GetArea(Camera.main!);
                Transform hull = body.ShipRenderer.transform;
                // Projects each corner of the hull's mesh to the screen and counts those inside
                // the bar's area; a single one fails the test.
                Assert.That(body.ShipRenderer.sharedMesh!.vertices.Count(corner =>
                    area.Contains(CombatTextRoom.Project(Camera.main!, hull.PointToWorld(corner), Vector2.zero).min)), Is.Zero,
                    $"{body.name}, frame {frame}");
                // DeltaAngle folds the roll into the range of -180 to 180, so 350 degrees count as
                // 10 and not as a large roll.
                furthest = MathF.Max(furthest, MathF.Abs(Mathf.DeltaAngle(0, body.Root.transform.localEulerAngles.z)));
            }
        }

        // Without a real roll the check of the bars would pass for nothing.
        Assert.That(furthest, Is.GreaterThan(90), "nobody has rolled");
    }

    [Test]
    public void APhantomTakesTheWrecksPlaceAndRowButNotItsTilt()
    {
        Stage("Windlass,Plumbline", "Snag");
        Ship wreck = Own(BattlePos.Left);
        // Shift and tilt are both set away from zero, so the test can tell what the phantom takes
        // over from what it drops.
        wreck.View!.ShiftRowNow(2);
        wreck.View.transform.localRotation = Quaternion.Euler(20, 0, 30);
        Kill(wreck);
        // Read while the wreck still holds the place; after the replacement Own answers the
        // phantom.
        Vector3 place = wreck.GetWorldPosition();
        Fight.Battlefield.ReplaceUnit(
            wreck.Instance.CloneWithId(wreck.Instance.Id, wreck.Instance.OriginalId), wreck.Player, BattlePos.Left);

        ShipView phantom = Own(BattlePos.Left).View!;
        Assert.That((phantom.WorldPosition, phantom.RowShift), Is.EqualTo((place, 2f)));
        Assert.That(Quaternion.Angle(phantom.transform.localRotation, Quaternion.identity), Is.LessThan(0.1f));
    }

    [Test]
    public void ADyingTitanCatchesNoShotsAndIsGoneBeforeTheResult()
    {
        Stage("Windlass", "9100");
        ShipView titan = Foe().View!;
        Kill(Foe());

        Assert.That(titan.Collider!.enabled, Is.False);
        // The model must burn for at least a second, but be hidden before the battle's result is
        // due.
        Assert.That(SecondsUntil(() => !titan.Behaviour.obj.active), Is.InRange(1, BattleSettings.Instance.BattleDebriefingDelay));
    }

    [Test]
    public void ABossOfAnEarlierWaveBurnsToItsEndWhileTheNextOneComes()
    {
        Stage("Windlass", "9100/Snag");
        ShipView boss = Foe().View!;
        Kill(Foe());

        // The view may be destroyed while this waits, so it is tested before its hull is touched.
        Assert.That(SecondsUntil(() => !boss || !boss.Behaviour.obj.active), Is.GreaterThan(1));
        Assert.That(Fight.DefenderIndex, Is.EqualTo(1));
        // Counted from the moment the hull vanished: the view itself must last more than 2 seconds
        // longer.
        Assert.That(SecondsUntil(() => !boss), Is.GreaterThan(2), "its last explosion goes on");
    }

    [TestCase(false)]
    [TestCase(true, TestName = "and a death on the way ends the wait for it")]
    public void AJawLeavesItsHullBitesOnlyItsPreyAndReturns(bool dies)
    {
        Stage("Hoarstoat,Windlass", "Snag,Shears");
        var view = (ShipSpiralView)Own().View!;
        List<Unit> bitten = [];
        // Attack answers an object that the caller waits for, and reports each bite through the
        // callback. A second attack while the jaw is out answers null.
        SceneObject? waiting = view.Attack(Foe(BattlePos.Left).Cell, (unit, _) => bitten.Add(unit));
        Assert.That((waiting != null, view.CanUseActiveAbility, view.Attack(Foe().Cell, null) != null), Is.EqualTo((true, false, false)));
        if (dies)
            Kill(Own());

        SecondsUntil(() => view.AttackState == ShipSpiralView.ActiveAbilityState.None);
        Frames();
        // The front enemy is never in the list, though it was the target of the refused second
        // attack. If the attacker dies on the way, nobody is bitten.
        Assert.That(bitten, Is.EqualTo(dies ? [] : new[] { Foe(BattlePos.Left) }));
        // The object must be gone in both cases, or its caller would wait for ever; two views in
        // the hierarchy show that the jaw is back with its ship.
        Assert.That((waiting!.exists, view.All<ShipView>(inactive: true).Count), Is.EqualTo((false, 2)));
    }

    [Test]
    public void AShipThatHasBurstSendsNoJawToBeWaitedFor()
    {
        Stage("Hoarstoat,Windlass", "Snag,Shears");
        var view = (ShipSpiralView)Own().View!;
        Kill(Own());
        // Waits until the hull is hidden, as the death alone comes earlier than the burst.
        SecondsUntil(() => !view.Behaviour.obj.active);

        Assert.That(view.Attack(Foe().Cell, null), Is.Null);
    }

    [Test]
    public void AHitThrowsTheJawBackWithItsHull()
    {
        Stage("Hoarstoat", "Snag");
        Own().View!.Behaviour.Jolt(1);
        Frames();

        float[] jolts = [.. Own().View!.All<ShipBehaviour>().Select(part => part.ShipRenderer.sharedMaterial!.GetFloat("_Jolt"))];
        // Hull and jaw each have a material of their own to read, and both must show the same jolt
        // above zero.
        Assert.That(jolts, Has.Length.EqualTo(2).And.All.EqualTo(jolts[0]).And.All.GreaterThan(0));
    }

    [Test]
    public void FittingsFollowTheHullAndFlamesGoBackToThePool()
    {
        SceneObject model = BattleObjects.Instance.InstantiateUnit("windlass")!;
        ShipBehaviour behaviour = model.Get<ShipView>()!.Behaviour;
        // Counted from the mesh, so the expected number of flames follows the model.
        int nozzles = behaviour.ShipRenderer.sharedMesh!.anchors.Count(anchor => anchor.kind == "nozzle");
        Assert.That(behaviour.Root.GetGun(0)!.position.z, Is.GreaterThan(1));
        // An index past the last gun wraps round: with two guns, index 2 gives gun 0 again.
        Assert.That(behaviour.Root.GetGun(behaviour.Root.Guns.Count), Is.SameAs(behaviour.Root.GetGun(0)));

        EngineObject.Destroy(model);
        // Destroy takes effect only as frames run, and the flames reach the pool with it: one
        // engine and one boost flame for each nozzle.
        Frames();
        Assert.That(StaticPool.Instance.Sizes, Is.EquivalentTo([("ship_engine_1", nozzles), ("ship_boost_1", nozzles)]));
    }

    [Test]
    public void AHighlightReachesBothHalvesOfAMirroredHull()
    {
        var asleep = new SceneObject("asleep");
        // The model is built under an inactive parent, so it does not wake before the half-mesh
        // field is set; only then is the parent switched on.
        asleep.SetActive(false);
        ShipView view = BattleObjects.Instance.InstantiateUnit("snag", asleep.transform)!.Get<ShipView>()!;
        ReflectionHelper.SetField(view.Behaviour, "m_useHalfMesh", true);
        asleep.SetActive(true);
        view.ValidCursorTarget = false;

        // Both halves must be dimmed to 0.3, not just the first renderer.
        Assert.That(view.Behaviour.ShipRenderers.Select(half => half.sharedMaterial!.GetFloat("_Intensity")), Is.EqualTo([0.3f, 0.3f]));
    }

    [Test]
    public void TheCheckFindsWhatAControllerLacks()
    {
        Assert.That(ShipControllerCheck.FindMissing(BattleSettings.Instance.Animations.DefaultController!), Is.Empty);
        // An empty controller must be reported, which shows that the empty answer for the default
        // one does not come from a check that finds nothing.
        Assert.That(ShipControllerCheck.FindMissing(new AnimatorController()),
            Does.Contain("dodge").And.Contain("anim_ship_charge_middle"));
    }
}
