namespace Game.Battle;

/// <summary>A life drain with another look. It reports the type of its parent; its own is only what ability data asks for.</summary>
public sealed class AxePassiveRay(
    int value, int healPercent, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : LifeDrain(value, healPercent, caster, target, duration, fixedTickTime, ability);
