/*
 * Gives access to the ability modifier records and to four modifier ids stored beside them. Const
 * goes through Instance to the constants object, and each of its properties passes its id to
 * AbilityModifierData.Get. The constants therefore hold ids only, and the record is looked up
 * again on each read.
 */
namespace Game.Data;

/// <summary>The ability modifiers.</summary>
[StoragePath("data/ability_modifier_data")]
public sealed class AbilityModifierStorage : StorageBase<AbilityModifierData>
{
    [Member(1)] private Constants m_constants = new();

    public static AbilityModifierStorage Instance => (AbilityModifierStorage)GetInstance<AbilityModifierStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.AbilityModifiers;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>The modifiers that the destroyer mode gives out by itself.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>
        /// An id that the data leaves out stays 0 here, not the -1 that unset ids have in the
        /// records, and 0 is then what gets looked up.
        /// </summary>
        [Member(1)] private int m_sequenceTargetModifierFrontCellId;
        [Member(2)] private int m_sequenceTargetModifierLeftCellId;
        [Member(3)] private int m_sequenceTargetModifierRightCellId;
        [Member(4)] private int m_activePassiveSingleTargetDamageBonusId;

        /// <summary>
        /// Null is a possible result, so callers have to cope with a missing record.
        /// </summary>
        public AbilityModifierData? SequenceTargetModifierFrontCell => AbilityModifierData.Get(m_sequenceTargetModifierFrontCellId);
        public AbilityModifierData? SequenceTargetModifierLeftCell => AbilityModifierData.Get(m_sequenceTargetModifierLeftCellId);
        public AbilityModifierData? SequenceTargetModifierRightCell => AbilityModifierData.Get(m_sequenceTargetModifierRightCellId);
        public AbilityModifierData? ActivePassiveSingleTargetDamageBonus =>
            AbilityModifierData.Get(m_activePassiveSingleTargetDamageBonusId);
    }
}
