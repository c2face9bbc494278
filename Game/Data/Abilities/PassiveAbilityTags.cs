namespace Game.Data;

/// <summary>Whom a passive ability is meant for.</summary>
public sealed class PassiveAbilityTags : Tags<PassiveAbilityTags.Type>
{
    public enum Type { None = 0, HeroAbility = 1, DestroyerAbility = 2 }

    public PassiveAbilityTags Clone() => new() { m_values = [.. m_values] };
}
