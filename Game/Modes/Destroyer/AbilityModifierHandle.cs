namespace Game.Modes;

/// <summary>One modifier, and the ability of the destroyer that it is meant for.</summary>
public sealed class AbilityModifierHandle
{
    public IAbilityData? AbilityData { get; set; }
    public AbilityModifier? Modifier { get; set; }
}
