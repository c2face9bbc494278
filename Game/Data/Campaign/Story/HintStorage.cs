/*
 * Holds the rules pages and records which of them belongs to which feature. The constants store
 * only hint ids; each property turns its id into a hint through HintData.Get, which comes back to
 * this storage's instance. A feature's page is therefore found in two steps, from Const to the
 * property and from there to the table.
 */
namespace Game.Data;

/// <summary>The rules pages.</summary>
[StoragePath("data/hint_data")]
public sealed class HintStorage : StorageBase<HintData>
{
    [Member(1)] private Constants m_constants = new();

    /// <summary>
    /// The exclamation mark only silences the compiler: a null instance passes the cast and fails
    /// at the first member used on it, as in Const.
    /// </summary>
    public static HintStorage Instance => (HintStorage)GetInstance<HintStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Hints;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Which hint explains which feature.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>
        /// In these fields -1 is the default and stands for a feature that has been given no hint.
        /// </summary>
        [Member(1)] private int m_crusadeRulesId = -1;
        [Member(3)] private int m_arenaId = -1;
        /// <summary>
        /// Event modes have ids of their own, here and for the quest sets below, so changing the
        /// page of the normal mode leaves the event's page as it was.
        /// </summary>
        [Member(4)] private int m_eventCrusadeRulesId = -1;
        [Member(5)] private int m_titanRulesId = -1;
        [Member(6)] private int m_grandArenaRulesId = -1;
        [Member(7)] private int m_mineRulesId = -1;
        [Member(8)] private int m_inventoryRulesId = -1;
        [Member(9)] private int m_shipsFactoryRulesId = -1;
        [Member(10)] private int m_clanWarRulesId = -1;
        [Member(11)] private int m_halloweenRulesId = -1;
        [Member(12)] private int m_crewRulesId = -1;
        [Member(13)] private int m_destroyerRulesId = -1;
        [Member(14)] private int m_battlepassRulesId = -1;
        [Member(15)] private int m_battleStatisticsRulesId = -1;
        [Member(16)] private int m_generalStoreRulesId = -1;
        [Member(17)] private int m_fleetRulesId = -1;
        [Member(18)] private int m_questSetRulesId = -1;
        [Member(19)] private int m_pirateBossRulesId = -1;
        [Member(20)] private int m_rouletteRulesId = -1;
        [Member(21)] private int m_eventQuestSetRulesId = -1;
        [Member(22)] private int m_spaceLootRulesId = -1;
        [Member(23)] private int m_spaceAdventureRulesId = -1;

        /// <summary>
        /// Looked up again on each read and not cached, so the storage instance must exist by then.
        /// The result may be null, so callers have to cope with a feature that has no page.
        /// </summary>
        public HintData? CrusadeRules => HintData.Get(m_crusadeRulesId);
        public HintData? ArenaRules => HintData.Get(m_arenaId);
        public HintData? EventCrusadeRules => HintData.Get(m_eventCrusadeRulesId);
        public HintData? TitanRules => HintData.Get(m_titanRulesId);
        public HintData? GrandArenaRules => HintData.Get(m_grandArenaRulesId);
        public HintData? MineRules => HintData.Get(m_mineRulesId);
        public HintData? InventoryRules => HintData.Get(m_inventoryRulesId);
        public HintData? ShipsFactoryRules => HintData.Get(m_shipsFactoryRulesId);
        public HintData? ClanWarRules => HintData.Get(m_clanWarRulesId);
        public HintData? HalloweenRules => HintData.Get(m_halloweenRulesId);
        public HintData? CrewRules => HintData.Get(m_crewRulesId);
        public HintData? DestroyerRules => HintData.Get(m_destroyerRulesId);
        public HintData? BattlepassRules => HintData.Get(m_battlepassRulesId);
        public HintData? BattleStatisticsRules => HintData.Get(m_battleStatisticsRulesId);
        public HintData? GeneralStoreRules => HintData.Get(m_generalStoreRulesId);
        public HintData? FleetRules => HintData.Get(m_fleetRulesId);
        public HintData? QuestSetRules => HintData.Get(m_questSetRulesId);
        public HintData? PirateBossRules => HintData.Get(m_pirateBossRulesId);
        public HintData? RouletteRules => HintData.Get(m_rouletteRulesId);
        public HintData? EventQuestSetRules => HintData.Get(m_eventQuestSetRulesId);
        public HintData? SpaceLootRules => HintData.Get(m_spaceLootRulesId);
        /// <summary>
        /// A further feature needs both a field for its id and a property like this one, because
        /// the ids are private.
        /// </summary>
        public HintData? SpaceAdventureRules => HintData.Get(m_spaceAdventureRulesId);
    }
}
