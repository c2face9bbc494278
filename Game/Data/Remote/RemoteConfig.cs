namespace Game.Data;

/// <summary>Switches and values of the client that the server can change.</summary>
public sealed class RemoteConfig
{
    // The defaults are made before any table is loaded.
    private const int GOLD_ITEM_ID = 11456;
    private const int MONOCRYSTAL_ITEM_ID = 16283;

    private List<string>? m_oneTimePromotedProducts;
    private List<string>? m_otherPromotedProducts;

    [Member(1)] public int FlappyLives { get; set; } = 20;

    /// <summary>Seconds until the next question for the grand arena while none runs.</summary>
    [Member(2)] public int GrandArenaDefaultDelay { get; set; } = 20;

    [Member(3)] public int GrandArenaFailureDelay { get; set; } = 15;
    [Member(4)] public int TA_ShipSnapshotEventPeriod { get; set; } = 3600;
    [Member(5)] public bool MergeNonRussianChats { get; set; }
    [Member(6)] public bool UpdatePromotedProductVisibility { get; set; } = true;
    [Member(7)] public string OneTimePromotedProducts { get; set; } = "incredible_starter_pack mega_starter_pack small_starter_pack";
    [Member(8)] public string OtherPromotedProducts { get; set; } = "smallgoldpack";
    [Member(9)] public int ClanNameMaxLength { get; set; } = 16;
    [Member(10)] public int ClanMessageMaxLength { get; set; } = 60;
    [Member(12)] public int BattlePassRewardServerRequestMaxCount { get; set; } = 10;
    [Member(13)] public string EnableRadarInSpaceForIcons { get; set; } = "";
    [Member(14)] public int[] StandaloneDailySpecialPackSlotIDs { get; set; } = [1465, 1466, 1467, 1468];
    [Member(15)] public int StandaloneDailySpecialPackMassPurchaseSlotID { get; set; } = 1469;

    /// <summary>The gifts after the first purchase of gold, one bundle for each day.</summary>
    [Member(16)] public int[] FirstGoldPurchaseRewardBundleItemIDs { get; set; } = [1001687, 1001688, 1001689];

    [Member(18)]
    public DailyQuestActivityRewardData[] DailyQuestsDailyActivityRewards { get; set; } =
        [new(50, GOLD_ITEM_ID, 40), new(100, GOLD_ITEM_ID, 60), new(150, GOLD_ITEM_ID, 100)];

    [Member(19)]
    public DailyQuestActivityRewardData[] DailyQuestsWeeklyActivityRewards { get; set; } =
    [
        new(200, MONOCRYSTAL_ITEM_ID, 5), new(400, MONOCRYSTAL_ITEM_ID, 5), new(600, MONOCRYSTAL_ITEM_ID, 5),
        new(800, MONOCRYSTAL_ITEM_ID, 5), new(1000, MONOCRYSTAL_ITEM_ID, 10),
    ];

    [Member(20)] public float FirstBattleOpponentsBattlePowerReductionPercent { get; set; } = 50;

    /// <summary>Whoever buys this slot of the real-money store gets <see cref="FirstGoldPurchaseRewardBundleItemIDs"/>.</summary>
    [Member(21)] public int FirstGoldPurchaseSlotID { get; set; } = 1650;

    public List<string> GetOneTimePromotedProducts() => m_oneTimePromotedProducts ??= Split(OneTimePromotedProducts);

    public List<string> GetOtherPromotedProducts() => m_otherPromotedProducts ??= Split(OtherPromotedProducts);

    private static List<string> Split(string products) => [.. products.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)];
}

/// <summary>What a number of activity points from daily quests is worth.</summary>
public sealed class DailyQuestActivityRewardData(int points, int itemId, int count)
{
    public DailyQuestActivityRewardData() : this(0, ItemStorage.INVALID_ID, 0)
    {
    }

    [Member(1), Key("acPoints")] public int AcitivityPoints { get; set; } = points;
    [Member(2), Key("item")] public SecureItemPack Item { get; set; } = new(itemId, count);
}
