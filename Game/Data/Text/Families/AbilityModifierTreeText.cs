namespace Game.Data;

/// <summary>The texts of a modifier tree, which shows none.</summary>
public sealed class AbilityModifierTreeText : IntKeyText<AbilityModifierTreeText>;

/// <summary>The family of lines <c>abilityModifierTree_ID_FIELD_INDEX</c>.</summary>
public sealed class AbilityModifierTreeTextStorage()
    : IntKeyTextStorage<AbilityModifierTreeText>(StorageType.AbilityModifierTrees,
        "abilityModifierTrees.txt", "abilityModifierTree", "AbilityModifierTrees/");
