namespace Game.Data;

/// <summary>The modifier trees.</summary>
[StoragePath("data/ability_modifier_tree_data")]
public sealed class AbilityModifierTreeStorage : StorageBase<AbilityModifierTree>
{
    [Member(1)] private Constants m_constants = new();

    public static AbilityModifierTreeStorage Instance => (AbilityModifierTreeStorage)GetInstance<AbilityModifierTreeStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.AbilityModifierTrees;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>The first tree for this id, whether it belongs to an active or a passive ability.</summary>
    public static AbilityModifierTree? GetForAbility(int abilityId) => Instance.Items.FirstOrDefault(tree => tree?.AbilityId == abilityId);

    /// <summary>Trees share nothing.</summary>
    public sealed class Constants : IStorageConstants;
}
