/*
 * Gives access to the table of auto and active abilities and to the constants stored beside it.
 * Ability records and battle code reach both through the static properties, which ask for the
 * current instance each time instead of keeping one, so the storage must be loaded before either
 * is used.
 */
namespace Game.Data;

/// <summary>The auto and active abilities.</summary>
[StoragePath("data/ability_data")]
public sealed class AbilityStorage : StorageBase<AbilityData>
{
    [Member(1)] private Constants m_constants = new();

    /// <summary>
    /// The null-forgiving mark checks nothing: without an instance this yields null, and Const then
    /// throws.
    /// </summary>
    public static AbilityStorage Instance => (AbilityStorage)GetInstance<AbilityStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Abilities;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Charge speeds, and the small tables that abilities refer to.</summary>
    public sealed class Constants : IStorageConstants
    {
        [Member(1)] private float m_speedRandomizerDelta = 0.5f; // each auto charge runs at 1 ± this
        [Member(2)] private AbilityAnimationSetContainer m_animations = new();
        [Member(3)] private float m_activeChargeSpeedMult = 1;
        [Member(4)] private float m_reflectedDamageToAtk = 0.5f;
        [Member(5)] private ActionGroupContainer m_actionGroups = new();
        [Member(100)] private int m_nextConditionDataId = 1;
        [Member(101)] private List<EnergyRechargeData> m_energyRechargeData = [];

        public float SpeedRandomizerDelta => m_speedRandomizerDelta;
        public AbilityAnimationSetContainer AnimationSets => m_animations;
        public float ActiveChargeSpeedMult => m_activeChargeSpeedMult;
        public float ReflectedDamageToAtk => m_reflectedDamageToAtk;
        public ActionGroupContainer ActionGroups => m_actionGroups;
        public int NextConditionDataId => m_nextConditionDataId;

        /// <summary>
        /// A linear search that returns the first entry with the id, or null; it looks only among
        /// the energy recharge data.
        /// </summary>
        public ConditionData? GetConditionData(int id) => m_energyRechargeData.Find(data => data.Id == id);
    }
}
