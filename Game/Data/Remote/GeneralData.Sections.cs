/*
 * Declares sections of the root configuration as plain properties: chests, stores, quests, events,
 * rewards and the like. The member number and the text key are what mark a section for the
 * serializer, so a property can be renamed freely, while a changed or reused number or key would
 * break the match with existing data. Each section starts as a new object or an empty collection,
 * so code can read into one that no source has filled without testing for null. Nothing is
 * computed or checked here.
 */
namespace Game.Data;

public sealed partial class GeneralData
{
    /// <summary>
    /// Carries a member number but no key, unlike the sections after it.
    /// </summary>
    [Member(1)] public int Id { get; set; }
    /// <summary>
    /// Even the default is usable: its initializer fills the old configurations for all four
    /// positions, while the lists for silver, gold, event and skin chests start empty.
    /// </summary>
    [Member(2), Key("containers")] public ContainersData ContainersData { get; set; } = new();
    [Member(4), Key("iapStore")] public IAPStoreData IAPStore { get; set; } = new();
    [Member(5), Key("dailyRewards")] public DailyRewardsData DailyRewards { get; set; } = new();
    [Member(7), Key("exchanger")] public ExchangerData Exchanger { get; set; } = new();
    [Member(10), Key("quests")] public QuestsData Quests { get; set; } = new();
    [Member(12), Key("invite_rewards")] public InviteRewardsData InviteRewards { get; set; } = new();
    [Member(14), Key("vip_data")] public VipData VipData { get; set; } = new();
    /// <summary>
    /// Thirteen stores share the type StoreData, so the type can't tell one from another. Only the
    /// property, with its number and key, says which store it is.
    /// </summary>
    [Member(17), Key("mainStore")] public StoreData MainStore { get; set; } = new();
    [Member(18), Key("crusadeStore")] public StoreData CrusadeStore { get; set; } = new();
    [Member(19), Key("arenaStore")] public StoreData ArenaStore { get; set; } = new();
    [Member(20), Key("blueprintsStore")] public BlueprintsStoreData BlueprintsStore { get; set; } = new();
    [Member(23), Key("achievements")] public AchievementConfig Achievements { get; set; } = new();
    [Member(24), Key("pushes")] public PushNotificationSettings NotificationSettings { get; set; } = new();
    /// <summary>
    /// The first of five vendor stores. It has number 25 and the others 40 to 43, so a store's
    /// number doesn't follow from its place among them.
    /// </summary>
    [Member(25), Key("dnVendorStore")] public StoreData DreadnoughtVendorStore { get; set; } = new();
    [Member(27), Key("adsStorage")] public GameAds.Storage AdsStorage { get; set; } = new();
    [Member(30), Key("grandArenaStore")] public StoreData GrandArenaStore { get; set; } = new();
    [Member(31), Key("eventsData")] public GameplayEventsData GameplayEventsData { get; set; } = new();
    [Member(32), Key("eventStore")] public StoreData EventStore { get; set; } = new();
    [Member(33), Key("crusade")] public CrusadeData Crusade { get; set; } = new();
    [Member(34), Key("mines")] public MinesData Mines { get; set; } = new();
    [Member(35), Key("leaderboard_rewards")] public LeaderboardRewardStorage LeaderboardRewards { get; set; } = new();
    [Member(36), Key("skinPartStore")] public StoreData SkinPartStore { get; set; } = new();
    [Member(37), Key("clanStore")] public StoreData ClanStore { get; set; } = new();
    [Member(39), Key("clanWar")] public ClanWarConfig ClanWar { get; set; } = new();
    [Member(40), Key("dnVendorStore2")] public StoreData DreadnoughtVendorStore2 { get; set; } = new();
    [Member(41), Key("dnVendorStore3")] public StoreData DreadnoughtVendorStore3 { get; set; } = new();
    [Member(42), Key("dnVendorStore4")] public StoreData DreadnoughtVendorStore4 { get; set; } = new();
    [Member(43), Key("dnVendorStore5")] public StoreData DreadnoughtVendorStore5 { get; set; } = new();
    [Member(45), Key("invasion")] public InvasionData Invasion { get; set; } = new();
    [Member(47), Key("immortal_boss_data")] public ImmortalEventBossData ImmortalBossData { get; set; } = new();
    [Member(48), Key("daily_newbies_rewards")] public DailyNewbiesRewardsData DailyNewbiesRewardsData { get; set; } = new();
    [Member(49), Key("space_entities")] public SpaceEntitySpawnData SpaceEntitiesSpawn { get; set; } = new();
    [Member(50), Key("roulette_configs")] public RouletteStorage RouletteConfigsStorage { get; set; } = new();
    [Member(51), Key("dynamic_event_store")] public StoreData DynamicEventStore { get; set; } = new();
    [Member(52), Key("space_adventure_configs")] public List<SpaceAdventureConfig> SpaceAdventureConfigs { get; set; } = [];
    /// <summary>
    /// Kept as raw bytes that this class doesn't interpret. With nothing sent it is an empty array,
    /// so its length can be read at once.
    /// </summary>
    [Member(53), Key("vip_store_config")] public byte[] VipStoreConfig { get; set; } = [];
    [Member(54), Key("leaderboards_window_categories")] public List<LeaderboardsCategory> LeaderboardsCategories { get; set; } = [];
}
