/*
 * Keeps the whole remote configuration in one record, which game code reads through the static
 * Current. Two steps guard against missing sections: the property initializers cover what a source
 * leaves out, and NullCheck replaces the nulls in the sections it names and lets some of them
 * complete themselves. NullCheck works on the instance it is called on, and setting Current
 * doesn't run it, so it has to be called before the record is handed out. Chests are better read
 * through GetContainersData, which swaps in the tutorial's version while the first chest's lesson
 * is under way and player data is initialised.
 */
namespace Game.Data;

/// <summary>The root of the configuration that the server sends. A section that it leaves out reads as its defaults.</summary>
public sealed class GeneralData : IVersioned
{
    /// <summary>
    /// Runs once, at the first use of the type, so the handler is added a single time. A reset puts
    /// a new object in Current and doesn't clear the old one: code that kept a reference to the
    /// record or to one of its sections goes on reading the old values, and should go through
    /// Current again.
    /// </summary>
    static GeneralData() => App.reset += () => Current = new GeneralData();

    /// <summary>The configuration in force.</summary>
    public static GeneralData Current { get; set; } = new();

    [Member(1)] public int Id { get; set; }
    /// <summary>
    /// The chests as configured, without regard to the tutorial. GetContainersData returns this
    /// same object when no lesson applies, so a change made to its result can change the
    /// configuration itself.
    /// </summary>
    [Member(2), Key("containers")] public ContainersData ContainersData { get; set; } = new();
    [Member(3), Key("iapProducts")] public IAPProductsData IAPProductsData { get; set; } = new();
    [Member(4), Key("iapStore")] public IAPStoreData IAPStore { get; set; } = new();
    [Member(5), Key("dailyRewards")] public DailyRewardsData DailyRewards { get; set; } = new();
    [Member(7), Key("exchanger")] public ExchangerData Exchanger { get; set; } = new();
    [Member(8), Key("item_storage")] public ItemBundleRemoteStorage ItemStorage { get; set; } = new();
    [Member(10), Key("quests")] public QuestsData Quests { get; set; } = new();
    [Member(11), Key("titan")] public TitanData Titan { get; set; } = new();
    [Member(12), Key("invite_rewards")] public InviteRewardsData InviteRewards { get; set; } = new();
    [Member(13), Key("clans")] public ClansData Clans { get; set; } = new();
    [Member(14), Key("vip_data")] public VipData VipData { get; set; } = new();
    [Member(15), Key("upgrade_conf")] public UpgradeConfig UpgradeConfig { get; set; } = new();
    [Member(16), Key("campaign_conf")] public CampaignConfig CampaignConfig { get; set; } = new();
    [Member(17), Key("mainStore")] public StoreData MainStore { get; set; } = new();
    [Member(18), Key("crusadeStore")] public StoreData CrusadeStore { get; set; } = new();
    [Member(19), Key("arenaStore")] public StoreData ArenaStore { get; set; } = new();
    [Member(20), Key("blueprintsStore")] public BlueprintsStoreData BlueprintsStore { get; set; } = new();
    [Member(21), Key("misc")] public MiscData Misc { get; set; } = new();
    [Member(22), Key("challenges")] public ChallengeStorage ChallengeStorage { get; set; } = new();
    [Member(23), Key("achievements")] public AchievementConfig Achievements { get; set; } = new();
    [Member(24), Key("pushes")] public PushNotificationSettings NotificationSettings { get; set; } = new();
    [Member(25), Key("dnVendorStore")] public StoreData DreadnoughtVendorStore { get; set; } = new();
    [Member(27), Key("adsStorage")] public GameAds.Storage AdsStorage { get; set; } = new();
    [Member(28), Key("rmtConfig")] public RemoteConfig RemoteConfig { get; set; } = new();
    [Member(29), Key("grndConfig")] public GrandArenaConfig GrandArenaConfig { get; set; } = new();
    [Member(30), Key("grandArenaStore")] public StoreData GrandArenaStore { get; set; } = new();
    [Member(31), Key("eventsData")] public GameplayEventsData GameplayEventsData { get; set; } = new();
    [Member(32), Key("eventStore")] public StoreData EventStore { get; set; } = new();
    [Member(33), Key("crusade")] public CrusadeData Crusade { get; set; } = new();
    [Member(34), Key("mines")] public MinesData Mines { get; set; } = new();
    [Member(35), Key("leaderboard_rewards")] public LeaderboardRewardStorage LeaderboardRewards { get; set; } = new();
    [Member(36), Key("skinPartStore")] public StoreData SkinPartStore { get; set; } = new();
    [Member(37), Key("clanStore")] public StoreData ClanStore { get; set; } = new();
    [Member(38), Key("dynCur")] public DynamicCurrencyConfig DynamicCurrencyConfig { get; set; } = new();
    [Member(39), Key("clanWar")] public ClanWarConfig ClanWar { get; set; } = new();
    [Member(40), Key("dnVendorStore2")] public StoreData DreadnoughtVendorStore2 { get; set; } = new();
    [Member(41), Key("dnVendorStore3")] public StoreData DreadnoughtVendorStore3 { get; set; } = new();
    [Member(42), Key("dnVendorStore4")] public StoreData DreadnoughtVendorStore4 { get; set; } = new();
    [Member(43), Key("dnVendorStore5")] public StoreData DreadnoughtVendorStore5 { get; set; } = new();
    [Member(44), Key("battlepass")] public BattlepassData Battlepass { get; set; } = new();
    [Member(45), Key("invasion")] public InvasionData Invasion { get; set; } = new();
    /// <summary>
    /// The one section declared nullable. NullCheck doesn't fill it, so a reader has to allow for
    /// null although it starts as an object.
    /// </summary>
    [Member(46), Key("leaderboards_config")] public LeaderboardsConfig? LeaderboardsConfig { get; set; } = new();
    [Member(47), Key("immortal_boss_data")] public ImmortalEventBossData ImmortalBossData { get; set; } = new();
    [Member(48), Key("daily_newbies_rewards")] public DailyNewbiesRewardsData DailyNewbiesRewardsData { get; set; } = new();
    [Member(49), Key("space_entities")] public SpaceEntitySpawnData SpaceEntitiesSpawn { get; set; } = new();
    [Member(50), Key("roulette_configs")] public RouletteStorage RouletteConfigsStorage { get; set; } = new();
    [Member(51), Key("dynamic_event_store")] public StoreData DynamicEventStore { get; set; } = new();
    [Member(52), Key("space_adventure_configs")] public List<SpaceAdventureConfig> SpaceAdventureConfigs { get; set; } = [];
    [Member(53), Key("vip_store_config")] public byte[] VipStoreConfig { get; set; } = [];
    [Member(54), Key("leaderboards_window_categories")] public List<LeaderboardsCategory> LeaderboardsCategories { get; set; } = [];
    /// <summary>
    /// Numbers 1000 and 1001 stand well apart from the sections, which end at 54, so a new section
    /// can take 55 without meeting them.
    /// </summary>
    [Member(1000), Key("revision")] public int Revision { get; set; }
    [Member(1001), Key("ts")] public long Ts { get; set; }

    /// <summary>
    /// Holds for any instance, even one just built from defaults, so it says nothing about whether
    /// NullCheck has run or what the sections contain.
    /// </summary>
    public bool IsValid => true;

    /// <summary>
    /// Completes what the sources leave out, before the record is served. The client takes a record as it comes.
    /// The episodes must be loaded, because a quest for each mission is made here.
    /// </summary>
    public void NullCheck()
    {
        // The initializers don't help when a source sets a section to null explicitly, because
        // that overwrites the default. Each ??= here repairs that case and leaves a section that
        // is present untouched.
        ContainersData ??= new ContainersData();
        // Has to follow the line above, which rules out null. It goes one level deeper: a chest
        // list that is null or empty gets one configuration.
        ContainersData.NullCheck();
        IAPProductsData ??= new IAPProductsData();
        IAPStore ??= new IAPStoreData();
        DailyRewards ??= new DailyRewardsData();
        Exchanger ??= new ExchangerData();
        ItemStorage ??= new ItemBundleRemoteStorage();
        Quests ??= new QuestsData();
        Titan ??= new TitanData();
        ImmortalBossData ??= new ImmortalEventBossData();
        Crusade ??= new CrusadeData();
        // Like the chests, the crusade completes its own content, so it must exist by now.
        Crusade.NullCheck();
        InviteRewards ??= new InviteRewardsData();
        Clans ??= new ClansData();
        VipData ??= new VipData();
        UpgradeConfig ??= new UpgradeConfig();
        CampaignConfig ??= new CampaignConfig();
        GameplayEventsData ??= new GameplayEventsData();
        // Makes the quests for the missions, so it needs both the loaded episodes and the
        // replacement of a null Quests further up. Moved above that replacement, it would fail on
        // a null section.
        Quests.Validate();
        AdsStorage ??= new GameAds.Storage();
        AdsStorage.Validate();
        Battlepass ??= new BattlepassData();
        Invasion ??= new InvasionData();
        SpaceEntitiesSpawn ??= new SpaceEntitySpawnData();
        // The pattern fails for null as well as for an empty list, so both get the default
        // categories. A list with even one category is kept as it is, and the defaults aren't
        // merged into it.
        if (LeaderboardsCategories is not { Count: > 0 })
            LeaderboardsCategories = LeaderboardsCategory.DefaultValues;
    }

    /// <summary>The chests as this player has them now: the lesson of the first chest changes them.</summary>
    public ContainersData GetContainersData(bool ignoreTutorial = false) =>
        ignoreTutorial || !DataSync.IsInit || !TutorialLogic.Current.IsStarted(TutorialType.FirstChest)
            ? ContainersData
            : TutorialContainers.Make(ContainersData, TutorialLogic.Current.GetStage(TutorialType.FirstChest));
}
