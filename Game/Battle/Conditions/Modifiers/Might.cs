namespace Game.Battle;

/// <summary>Flat damage added to every hit of the ship.</summary>
public class Might(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(Might), value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.Might;

    protected override ConditionBase Recreate() => new Might(m_value, Duration, AbilityType, AbilityIndex);
}
