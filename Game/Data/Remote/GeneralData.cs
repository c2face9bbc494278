// Shell: most sections; whoever reads one declares it.
namespace Game.Data;

/// <summary>The root of the configuration that the server sends. A section that it leaves out reads as its defaults.</summary>
public sealed partial class GeneralData : IVersioned
{
    static GeneralData() => App.reset += () => Current = new GeneralData();

    /// <summary>The configuration in force.</summary>
    public static GeneralData Current { get; set; } = new();

    [Member(3), Key("iapProducts")] public IAPProductsData IAPProductsData { get; set; } = new();
    [Member(8), Key("item_storage")] public ItemBundleRemoteStorage ItemStorage { get; set; } = new();
    [Member(11), Key("titan")] public TitanData Titan { get; set; } = new();
    [Member(13), Key("clans")] public ClansData Clans { get; set; } = new();
    [Member(15), Key("upgrade_conf")] public UpgradeConfig UpgradeConfig { get; set; } = new();
    [Member(16), Key("campaign_conf")] public CampaignConfig CampaignConfig { get; set; } = new();
    [Member(21), Key("misc")] public MiscData Misc { get; set; } = new();
    [Member(22), Key("challenges")] public ChallengeStorage ChallengeStorage { get; set; } = new();
    [Member(28), Key("rmtConfig")] public RemoteConfig RemoteConfig { get; set; } = new();
    [Member(29), Key("grndConfig")] public GrandArenaConfig GrandArenaConfig { get; set; } = new();
    [Member(38), Key("dynCur")] public DynamicCurrencyConfig DynamicCurrencyConfig { get; set; } = new();
    [Member(44), Key("battlepass")] public BattlepassData Battlepass { get; set; } = new();
    [Member(46), Key("leaderboards_config")] public LeaderboardsConfig? LeaderboardsConfig { get; set; } = new();
    [Member(1000), Key("revision")] public int Revision { get; set; }
    [Member(1001), Key("ts")] public long Ts { get; set; }

    public bool IsValid => true;
}
