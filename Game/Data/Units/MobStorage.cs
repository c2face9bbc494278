/*
 * Holds the table of enemy ships and the constants that belong to mobs alone. MobData finds its
 * records through Instance and takes its default critical damage from Const. These constants are
 * separate from those of HeroStorage even where names and starting values agree, so a change to
 * one side leaves the other as it was.
 */
namespace Game.Data;

/// <summary>The enemy ships.</summary>
[StoragePath("data/mob_data")]
public sealed class MobStorage : StorageBase<MobData>
{
    [Member(1)] private Constants m_constants = new();

    public static MobStorage Instance => (MobStorage)GetInstance<MobStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Mobs;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>What all mobs share, and the mobs that modes ask for by role.</summary>
    public sealed class Constants : IStorageConstants
    {
        [Member(5)] private int m_baseCritDamage = 150;
        [Member(6)] private int m_maxDodgeChance = 25;
        [Member(7)] private int m_maxCritChance = 25;
        /// <summary>
        /// The four module ids here are not a fallback for MobData, whose module properties return
        /// INVALID_ID when no hero is referenced.
        /// </summary>
        [Member(8)] private int m_protectionModuleId = -1;
        [Member(9)] private int m_autoModuleId = -1;
        [Member(10)] private int m_activeModuleId = -1;
        [Member(17)] private int m_passiveModuleId = -1;
        [Member(18)] private int m_passiveAvailableLevel = 8;
        [Member(19)] private int m_maxLevel = 300;
        /// <summary>
        /// Ids of particular mobs start at -1, so a caller has to expect that none has been set.
        /// </summary>
        [Member(20)] private int m_titanId = -1;
        [Member(21)] private int m_halloweenTitanId = -1;
        [Member(22)] private int m_destroyerPassiveAvailableLevel = 8;
        [Member(23)] private int m_jollyRodgerId = -1;

        public int CritDamage => m_baseCritDamage;
        public int MaxDodgeChance => m_maxDodgeChance;
        public int MaxCritChance => m_maxCritChance;
        public int ProtectionModuleId => m_protectionModuleId;
        public int AutoModuleId => m_autoModuleId;
        public int ActiveModuleId => m_activeModuleId;
        public int PassiveModuleId => m_passiveModuleId;
        public int PassiveAvailableLevel => m_passiveAvailableLevel;
        public int MaxLevel => m_maxLevel;
        public int TitanId => m_titanId;
        public int HalloweenTitanId => m_halloweenTitanId;
        public int DestroyerPassiveAvailableLevel => m_destroyerPassiveAvailableLevel;
        public int JollyRodgerId => m_jollyRodgerId;
    }
}
