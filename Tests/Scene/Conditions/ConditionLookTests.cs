/*
 * Gives conditions to ships on a test range and checks what can be seen of them while they last
 * and after they end. Open sets up the two sides, Give adds a condition with an optional length
 * and caster, and time is advanced around its end. The tests count flames, shells, effects or
 * drawn renderers in the scene. The last two go through all condition samples and compare the
 * renderers before and after, so a new kind is covered once it has a sample.
 */
namespace Tests;

public sealed class ConditionLookTests : RangeTest
{
    [Test]
    public void AStunPutsOutEnginesAndChargeAndOnlyTheEnginesReturn()
    {
        Open();
        // The number of flames depends on the ship, so it is measured before the boosts double it.
        int engines = Flames(Own());
        Own().View!.SetBoostsActive(true);
        TrialCast.Fire(Own(), Own().ActiveAbility!);
        Frames();
        Assert.That((Flames(Own()), InScene<FxAbilityCharge>().Count), Is.EqualTo((engines * 2, 1)));

        Give(ConditionType.Stun, Own(), 1.5f);
        // The stun lasts 1.5 s: at 1.2 s all is out, and at 1.7 s it has ended.
        Seconds(1.2f);
        Assert.That((Flames(Own()), InScene<FxAbilityCharge>().Count), Is.EqualTo((0, 0)));
        Seconds(0.5f);
        // The plain number returns and not the doubled one, so the boosts stay off after a stun.
        Assert.That(Flames(Own()), Is.EqualTo(engines).And.Positive);
    }

    [Test]
    public void ACleanseRestartsTheEngines()
    {
        Open();
        Give(ConditionType.Stun, Own());
        // A second debuff is removed along with the stun, and the engines must be lit straight
        // after that, without a frame in between.
        Give(ConditionType.DamageDebuff, Own());
        Own().Conditions.RemoveAll(UnitActionCause.ActiveAbility);
        Assert.That(Flames(Own()), Is.Positive);
    }

    [Test]
    public void AVirusFromTwoShipsShowsUntilTheSecondEnds()
    {
        Open("14479,14479", "Windlass@60");
        Give(ConditionType.LynxVirus, Enemy(), 1, Own());
        Give(ConditionType.LynxVirus, Enemy(), 3, Own(LEFT));
        // At 2 s the virus of 1 s has ended and the one of 3 s still holds the shell. At 4 s both
        // are over.
        Seconds(2);
        Assert.That((Enemy().Conditions.GetCount(ConditionType.LynxVirus), Enemy().View!.Behaviour.Shell!.IsActive), Is.EqualTo((1, true)));
        Seconds(2);
        Assert.That((Enemy().View!.Behaviour.Shell!.IsActive, InScene<FxShipShell>().Count), Is.EqualTo((false, 0)));
    }

    /// <summary>
    /// The hidden condition either shares only the look with the seen one or is of the same kind
    /// from another caster. In neither case may it hold the look.
    /// </summary>
    [TestCase(ConditionType.ActiveSpeedBuff, ConditionType.AutoSpeedBuff, TestName = "another kind that has the same look")]
    [TestCase(ConditionType.DamageResistDebuff, ConditionType.DamageResistDebuff, TestName = "the same kind, from another ship")]
    public void AnUnseenConditionKeepsNoLookAlive(ConditionType seen, ConditionType unseen)
    {
        Open();
        void Add(ConditionType kind, bool noVisualEffect, Ship caster)
        {
            ConditionBase condition = kind switch
            {
                ConditionType.ActiveSpeedBuff => new ActiveSpeedBuff(1, 60, AbilityType.Active, 0),
                ConditionType.AutoSpeedBuff => new AutoSpeedBuff(1, 60, AbilityType.Auto, 0),
                _ => new DamageResistDebuff(1, 60, AbilityType.Active, 0),
            };
            condition.NoVisualEffect = noVisualEffect;
            Enemy().Conditions.Add(condition, caster, UnitActionCause.ActiveAbility);
        }

        // The effect is looked up by the seen kind, and one that is inactive counts as not shown.
        bool IsShown() => ((ConditionManagerView)Enemy().Conditions.View).GetEffect(seen) is { active: true };

        Add(seen, false, Own());
        Add(unseen, true, Own(LEFT));
        Assert.That(IsShown());
        Enemy().Conditions.Remove(seen);
        // The look may take a while to go, so this waits for it.
        Await(() => !IsShown());
    }

    [Test]
    public void AShipThatAnswersAFreezeCanItselfBeBurntInReturn()
    {
        Open();
        int before = Fx.Spawned;
        foreach (BattleEffect flames in (BattleEffect[])[BattleEffect.FireShield, BattleEffect.FireShieldDamageReturn])
        {
            // Each effect is asked for twice in a row. The repeat makes nothing new, yet the first
            // kind must not block the second, which leaves two in all.
            BattleHost.Current.ShowEffect(Enemy(), flames);
            BattleHost.Current.ShowEffect(Enemy(), flames);
        }

        Assert.That(Fx.Spawned - before, Is.EqualTo(2), "one of each");
    }

    [TestCase(ConditionType.Rage)]
    [TestCase(ConditionType.DamageDebuff)]
    [TestCase(ConditionType.DamageOnActiveCast)]
    [TestCase(ConditionType.Invisibility)]
    public void AShellComesAndGoes(ConditionType kind)
    {
        Open("Sleetfox");
        ShipBehaviour ship = Enemy().View!.Behaviour;
        Give(kind, Enemy(), 2, Own());
        // Just short of the 2 s that the condition lasts.
        Seconds(1.9f);
        // Invisibility alone hides the ship's own renderer, while the shell shows for each of the
        // four kinds.
        Assert.That((ship.Shell!.IsActive, ship.ShipRenderer.enabled), Is.EqualTo((true, kind != ConditionType.Invisibility)));
        Seconds(2);
        // At 3.9 s the shell has had time to fade, and the hull must be drawn again.
        Assert.That((ship.Shell.IsActive, ship.ShipRenderer.enabled), Is.EqualTo((false, true)));
    }

    [Test]
    public void ALightThatIsTiedToAPerkOnceFollowsItsShipsWounds()
    {
        Open();
        Give(ConditionType.TemplarPerk, Own());
        // The perk is given before the light is tied to the ship, and the light's scale is set to
        // reach 3.
        FxScaleByCondition light = CurveTests.Make<FxScaleByCondition>(new { m_trScale = new { Enabled = true, Value = 3 } });
        light.Action(Own());
        Assert.That(light.transform.localScale.x, Is.EqualTo(1));

        Own().SetHealth01(0.5f);
        Frames();
        // The scale runs from 1 on a whole ship to 3 at no integrity; an integrity of 0.5 would
        // give 3 - 2 * 0.5 = 2.
        Assert.That(light.transform.localScale.x, Is.EqualTo(3 - 2 * Own().GetIntegrity()).Within(1e-3).And.GreaterThan(1.1));
    }

    [Test]
    public void AFleetShieldRingsItsSide()
    {
        Open();
        Give(ConditionType.HellkernShield, Own());
        Assert.That(InScene<FxBearShield>(), Has.Count.EqualTo(4));
        // The order of the links is compared too: back, left, front, right goes once around the
        // fleet.
        Assert.That(
            InScene<FxLink>().Select(link => link.Target!.InParents<ShipView>()!.Ship!.Cell!.Position),
                Is.EqualTo((BattlePos[])[BACK, LEFT, FRONT, RIGHT]));
    }

    [Test]
    public void EveryKindLeavesNothingToSeeBehind()
    {
        Open(enemies: "Windlass@100,Windlass@100");
        // Combat texts are left out, since numbers that rise from a hit are not the look of a
        // condition.
        List<Renderer> Drawn() => InScene<Renderer>().FindAll(renderer => renderer.live && !renderer.InParents<CombatText>());

        Seconds(0.1f);
        List<Renderer> before = Drawn();
        foreach (ConditionSample sample in ConditionSamples.All)
        {
            Give(sample.Kind, Enemy(), 5, Own());
            Frames(2);
            // A condition may also act on its caster or on neighbours, so all units are stripped
            // and healed before the next kind.
            foreach (Unit unit in Range.Battle.Battlefield.GetAllUnits())
            {
                unit.Conditions.RemoveAll(UnitActionCause.RoundEnd);
                unit.SetHealth01(1);
            }
        }

        // Effects that fade or burn out get three seconds before what is left is compared.
        Seconds(3);
        Assert.That(Drawn().Except(before).Select(renderer => $"{renderer.transform.parent?.name}/{renderer.name}"), Is.Empty);
    }

    [Test]
    public void EveryKindThatLastsShowsOnItsShip()
    {
        // These act once and are gone; what causes them has a look.
        ConditionType[] fleeting = [ConditionType.Stealing, ConditionType.StealingTrigger, ConditionType.ZealotNoDebuff];
        Open("Sleetfox", "Windlass@100,Windlass@100");
        List<Renderer> Drawn() =>
            InScene<Renderer>().FindAll(renderer => renderer is { live: true, enabled: true } && !renderer.InParents<CombatText>());

        List<ConditionType> unseen = [];
        // Kinds that show nothing are gathered in a list, so that one run names all of them.
        foreach (ConditionType kind in ConditionSamples.All.Select(sample => sample.Kind).Except(fleeting))
        {
            Enemy().Conditions.RemoveAll(UnitActionCause.RoundEnd);
            Enemy().SetHealth01(1);
            // Two long steps let the effects of the kind before run out, so they do not blur the
            // comparison.
            App.Step(2);
            App.Step(2);

            // A shell takes off its last dress slowly, and in that one it would be no news in the next.
            for (int i = 0; i < 200 && InScene<ShipShell>().Exists(shell => shell.IsActive); i++)
                Frames(1);
            // Taken anew for each kind, once the shells are off. One renderer that was not drawn
            // before is enough to count as seen.
            List<Renderer> before = Drawn();
            Give(kind, Enemy(), 5);
            Frames(2);
            if (!Drawn().Except(before).Any())
                unseen.Add(kind);
        }

        Assert.That(unseen, Is.Empty,
            "Nobody sees that a ship has these. Give their Kind a Sign, a template of Content/builtin/effects/signs");
    }

    /// <summary>
    /// Flames on inactive objects are searched as well, but only lit ones count.
    /// </summary>
    private static int Flames(Ship ship) => ship.View!.All<ExhaustFlame>(inactive: true).Count(flame => flame.IsLit);
}
