namespace Game.Data;

/// <summary>The modifiers that one ability has been given, in order.</summary>
public sealed class AbilityModifiers
{
    public List<AbilityModifier> Modifiers { get; } = [];

    public void AddModifier(AbilityModifier modifier) => Modifiers.Add(modifier);

    public AbilityModifier? GetModifier(AbilityModifierType type) => Modifiers.Find(modifier => modifier.Data.Type == type);

    public AbilityModifier? GetModifier(int modifierId) => Modifiers.Find(modifier => modifier.Data.Id == modifierId);

    public List<AbilityModifier> GetModifiers(AbilityModifierType type) => Modifiers.FindAll(modifier => modifier.Data.Type == type);

    /// <summary>The sum of the values of one kind.</summary>
    public float GetValue(AbilityModifierType type)
    {
        float sum = 0;
        foreach (AbilityModifier modifier in Modifiers)
        {
            if (modifier.Data.Type == type)
                sum += modifier.Value;
        }

        return sum;
    }
}
