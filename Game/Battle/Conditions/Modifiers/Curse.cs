namespace Game.Battle;

/// <summary>Flat damage added to every ability hit that the ship takes.</summary>
public sealed class Curse(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(Curse), value, duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.Curse;

    protected override ConditionBase Recreate() => new Curse(m_value, Duration, AbilityType, AbilityIndex);
}
