/*
 * Checks the evaluator of ability formulas against numbers worked out by hand. The evaluation
 * tests stage a quiet battle through BattleTest, change the front ships and then ask GetResult for
 * a number, with the attacker as caster and the defender as target. The validity test needs no
 * battle and asks only whether a formula suits a kind of action.
 */
using static Tests.Fleets;
using static Tests.Records;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Tests;

public sealed class FormulaTests : BattleTest
{
    // The caster has 100 active attack, scaled by 2, and a health bonus of 300; the target has 600 health and an attack bonus of -5.
    [TestCase("[atk]*2", 400)]
    [TestCase("[aa_atk]+[p_atk]", 200, TestName = "only the active attack is scaled")]
    [TestCase("[aim_hp]/[aim_maxhp]", 0.6f)]
    [TestCase("[maxhp]", 1300)]
    [TestCase("[maxhp^]", 300, TestName = "a bonus reads the caster")]
    [TestCase("10-[aim_atk^]*2", 20, TestName = "a negative value fits behind an operator")]
    [TestCase("[charge]+[level]+[rank]", 9)]
    [TestCase("[dead_ally]*10+[dead_enemy]", 1)]
    [TestCase("[deck_hp_and_shield]-[deck_hp]", 1000)]
    [TestCase("[nothing]+3", 3, TestName = "an unknown name counts as 0")]
    [TestCase("max([hp],[aim_hp])*10000000", 1.3e10f, TestName = "numbers beyond 32 bits")]
    [TestCase("[atk]/0", 0, TestName = "a result that is not finite counts as 0")]
    [TestCase("[atk]**2", 0)]
    public void AFormulaGives(string formula, float expected)
    {
        // The coefficient goes onto the setup before Stage starts the battle from it. It doubles
        // [atk] to 200, so [atk]*2 gives 400, while [aa_atk] and [p_atk] stay at 100 each.
        BattleSetup teams = Teams("Dummy,Dummy", "Dummy,Dummy");
        ((UnitInstanceBase)teams.Aggressors[0].Units[0].Instance).PowerScaleInfo = new ScaleInfo { ActiveAbilityPowerCoefficient = 2 };
        Stage(teams);
        Own.MaxHealthBonus = 300;
        Foe.SetHealth(600);
        Foe.SetActiveAttackBonus(-5, 0);
        // One dead enemy and no dead ally make [dead_ally]*10+[dead_enemy] equal 1; mixed-up sides
        // would give 10.
        Kill(Enemy(BattlePos.Left));

        Assert.That(AbilityProcessor.GetResult(formula, Own, Foe, Own.ActiveAbility), Is.EqualTo(expected));
    }

    [Test]
    public void BaseParametersAndShipsOutsideABattleKnowNoBonuses()
    {
        Stage("Dummy", "Dummy");
        Own.SetActiveAttackBonus(50, 0);
        ActiveAbility? ability = Own.ActiveAbility;

        Assert.That(AbilityProcessor.GetResult("[atk]", Own, Foe, ability), Is.EqualTo(150));
        Assert.That(AbilityProcessor.GetResult("[atk]", Own, Foe, ability, useBaseParameters: true), Is.EqualTo(100));
        // With the bare instance there is neither a battle nor a target, so the bonus of 50 is
        // missing from the 113.
        Assert.That(AbilityProcessor.GetResult("[atk]+[atk^]+[aim_hp]+[charge]", Own.Instance, ability), Is.EqualTo(113));
    }

    [Test]
    public void ModifiersSupplyNamesAddShotsAndScaleEverything()
    {
        Stage("Dummy", "Dummy");
        var modifiers = new AbilityModifiers();
        void Modify(object fields) => modifiers.AddModifier(new AbilityModifier(Make<AbilityModifierData>(fields)));
        AbilityData data = AddAbility(0, 1, Shot().With(SequenceParam.Count, "3").With(SequenceParam.CountModifier));
        // Each call builds a new ability around the same modifiers object, so a modifier added
        // between two calls counts in the second.
        float Evaluate(string formula) => AbilityProcessor.GetResult(formula, Own, Foe, new ActiveAbility(data.Id, null, 0, modifiers));

        Modify(new { m_type = AbilityModifierType.Count, m_values = new[] { 2 } });
        Modify(new { m_type = AbilityModifierType.Parameter, m_parameter = "[d_heat]", m_expressions = new[] { "[atk]/4" } });
        // The shot count of 3 plus the modifier's 2 makes [hit_count] 5, and [d_heat] is 100/4 =
        // 25.
        Assert.That(Evaluate("[hit_count]*[d_heat]"), Is.EqualTo(125));

        // Added last because it scales the whole result by 1.5: the 125 above would have become
        // 187.5.
        Modify(new { m_type = AbilityModifierType.DamageBonus, m_values = new[] { 50 } });
        Assert.That(Evaluate("10"), Is.EqualTo(15));
    }

    /// <summary>
    /// An unknown name such as [attack] is refused here, although GetResult counts unknown names as
    /// 0.
    /// </summary>
    [TestCase("[atk_new]*2+[aim_maxhp^]", ActionType.Damage, ExpectedResult = true)]
    [TestCase("[d_heat]*[pa_rank]", ActionType.Heal, ExpectedResult = true)]
    [TestCase("[attack]*2", ActionType.Damage, ExpectedResult = false)]
    [TestCase("2[atk]", ActionType.Damage, ExpectedResult = false)]
    [TestCase("", ActionType.Damage, ExpectedResult = false)]
    [TestCase("", ActionType.Kill, ExpectedResult = true)]
    [TestCase("1", ActionType.Kill, ExpectedResult = false)]
    [TestCase("[atk]", ActionType.Wait, ExpectedResult = false)]
    public bool IsValid(string formula, ActionType type) => AbilityProcessor.IsValid(formula, type);
}
