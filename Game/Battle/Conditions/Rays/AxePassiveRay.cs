using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>A life drain with another look. It reports the type of its parent; its own is only what ability data asks for.</summary>
public sealed class AxePassiveRay(
    int value, int healPercent, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : LifeDrain(value, healPercent, caster, target, duration, fixedTickTime, ability)
{
    public static new readonly ConditionKind Kind = new(ConditionType.AxePassiveRay)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new AxePassiveRay(from.Whole, from.Count(Key.LifeDrainHpPercent), from.Caster, from.Target, from.Duration, from.TickTime,
                from.Ability),
        Sample = new(SampleAim.Enemy, 5, "[atk]*3", 0.5f) { Parameters = [(Key.LifeDrainHpPercent, "50")] },
    };
}
