namespace Game.Modes;

/// <summary>An ability of the destroyer with the modifiers that it has been given.</summary>
public sealed class AbilityModifiersHandle
{
    public IAbilityData? AbilityData { get; set; }
    public AbilityModifiers? Modifiers { get; set; }
}
