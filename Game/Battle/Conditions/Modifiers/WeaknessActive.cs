namespace Game.Battle;

/// <summary><see cref="Weakness"/> for active abilities only.</summary>
public sealed class WeaknessActive(int value, float duration, int abilityIndex)
    : Weakness(value, duration, AbilityType.Active, abilityIndex)
{
    public override ConditionType Type => ConditionType.WeaknessActive;

    protected override ConditionBase Recreate() => new WeaknessActive(m_value, Duration, AbilityIndex);
}
