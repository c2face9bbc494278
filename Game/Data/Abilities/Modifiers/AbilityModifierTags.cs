/*
 * Names the tags for ability modifiers, and clones a set into a collection of its own.
 */
namespace Game.Data;

/// <summary>Which abilities a modifier suits.</summary>
public sealed class AbilityModifierTags : Tags<AbilityModifierTags.Type>
{
    public enum Type { None = 0, Internal = 1, SingleTarget = 2, AOE = 3, ForRepeat = 4, ForCount = 5 }

    public AbilityModifierTags Clone() => new() { m_values = [.. m_values] };
}
