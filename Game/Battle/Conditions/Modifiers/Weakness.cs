namespace Game.Battle;

/// <summary>Flat damage taken off every hit of the ship.</summary>
public class Weakness(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(Weakness), value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.Weakness;

    protected override ConditionBase Recreate() => new Weakness(m_value, Duration, AbilityType, AbilityIndex);
}
