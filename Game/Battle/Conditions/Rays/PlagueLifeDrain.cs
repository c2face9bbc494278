/*
 * Drains like LifeDrain, but lets its value grow from tick to tick with the number of other
 * plagued enemies. The count made at the end of one tick multiplies the value at the start of the
 * next, and counting starts only after a first successful drain.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>A drain whose value is multiplied in every tick by one more than the number of other enemies that carry the plague.</summary>
public sealed class PlagueLifeDrain(
    int value, int healPercent, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability, int raysQuantity)
    : Drain(nameof(PlagueLifeDrain), value, healPercent, caster, target, duration, fixedTickTime, ability)
{
    public static readonly ConditionKind Kind = new(ConditionType.PlagueLifeDrain)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new PlagueLifeDrain(from.Whole, from.Count(Key.LifeDrainHpPercent), from.Caster, from.Target, from.Duration, from.TickTime,
                from.Ability, 1),
        Sample = new(SampleAim.Enemy, 4, "[atk]*2", 1)
        {
            Parameters = [(Key.LifeDrainHpPercent, "50")],
        },
    };

    /// <summary>
    /// Once set it stays set, so the count is renewed even in ticks that fail to drain.
    /// </summary>
    private bool m_hasDrained;
    private int m_damageMultiplier;

    public override ConditionType Type => ConditionType.PlagueLifeDrain;
    public int RaysQuantity { get; set; } = raysQuantity;

    protected override ConditionBase Recreate() =>
        new PlagueLifeDrain(m_value, HealPercent, Caster, Target, Duration, FixedTickTime, Ability, 1);

    protected override void OnTick(Unit unit, float deltaTime)
    {
        // The growth compounds: with 100 and two plagued neighbours the value runs 100, 300, 900.
        // The 1L makes the product a long, and the saturating conversion holds it at the int
        // maximum instead of wrapping.
        m_value = int.CreateSaturating(m_value * (1L + m_damageMultiplier));
        m_hasDrained |= TryDrain(unit, deltaTime);
        if (m_hasDrained)
            m_damageMultiplier = CountPlaguedNeighbours();
    }

    private int CountPlaguedNeighbours()
    {
        int count = 0;
        foreach (Unit enemy in Caster.GetEnemyFleet())
        {
            if (enemy != Target && !enemy.IsDead && enemy.Conditions.Has(ConditionType.PlagueVirus))
                count++;
        }

        return count;
    }
}
