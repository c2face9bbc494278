namespace Game.Data;

/// <summary>Prepares ability records for the destroyer mode.</summary>
public static class AbilityEnumerableExtensions
{
    /// <summary>Pairs each ability with an empty set of modifiers of its own.</summary>
    public static IEnumerable<AbilityModifiersHandle> CastToAbilityModifiersHandles(this IEnumerable<IAbilityData> abilities) =>
        abilities.Select(ability => new AbilityModifiersHandle { AbilityData = ability, Modifiers = new AbilityModifiers() });
}
