/*
 * Ties the currency table to the CurrencyType values that code uses. Constants holds one item id
 * per named currency, and its GetId leads from a type to an id. OnEnable runs GetId over the whole
 * enum to fill the opposite map, which GetResourceType reads. The map is therefore only as fresh
 * as the last OnEnable: an id changed afterwards shows in GetResourceId at once, but not in
 * GetResourceType. As the second of the item kinds, currencies have ids from 10000 to 19999.
 */
namespace Game.Core;

/// <summary>The table of currencies, and which of its items each <see cref="CurrencyType"/> is.</summary>
[StoragePath("data/items/currency_data")]
public sealed class CurrencyStorage : ItemStorageBase<CurrencyData>
{
    /// <summary>
    /// The reverse of GetId, so that an item id is resolved without going through the types. Empty
    /// until OnEnable has run.
    /// </summary>
    private readonly Dictionary<int, CurrencyType> m_idToResourceType = [];

    /// <summary>
    /// Replaced or filled with the table's data; until then each id is INVALID_ID.
    /// </summary>
    [Member(1)] private Constants m_constants = new();

    public static CurrencyStorage Instance => (CurrencyStorage)GetInstance<CurrencyStorage>()!;
    public static Constants Const => Instance.m_constants;

    public override StorageType StorageType => StorageType.Items_Currency;

    /// <summary>
    /// Gives INVALID_ID for a type whose constant is unset, and throws for a type that GetId does
    /// not list.
    /// </summary>
    public static int GetResourceId(CurrencyType type) => Const.GetId(type);

    /// <summary>
    /// False for items without a type, such as blueprints of a single ship. The out value is then
    /// just the enum's default and must not be used.
    /// </summary>
    public static bool GetResourceType(int itemId, out CurrencyType currencyType) =>
        Instance.m_idToResourceType.TryGetValue(itemId, out currencyType);

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>
    /// Rebuilds the map from the constants, so these must be in place before it runs.
    /// </summary>
    protected override void OnEnable()
    {
        // Drops pairs from an earlier run, which TryAdd below would otherwise keep in place of
        // changed ids.
        m_idToResourceType.Clear();
        // TryAdd lets the first type keep an id that several share. This happens with unset
        // constants: if two types both have -1, the first in enum order gets it and the second is
        // skipped, where Add would throw.
        foreach (CurrencyType type in Enum.GetValues<CurrencyType>())
            m_idToResourceType.TryAdd(m_constants.GetId(type), type);
        // Called last, so the map is complete before the base class does its part.
        base.OnEnable();
    }

    /// <summary>The ids of the items that code needs by name. Those ending in <c>_Tooltip</c> are only ever shown, never held.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>
        /// INVALID_ID as the default keeps an unset constant from pointing at a real item, since
        /// ItemStorage.Get answers null for negative ids. Zero would not do, as it lies in the id
        /// range of campaign progress.
        /// </summary>
        [Member(1)] public int SilverId { get; set; } = ItemStorage.INVALID_ID;
        [Member(2)] public int GoldId { get; set; } = ItemStorage.INVALID_ID;
        [Member(3)] public int ModuleUpgradePointsId { get; set; } = ItemStorage.INVALID_ID;
        /// <summary>
        /// The Member numbers go from 3 to 6 here. Each is used once in this class, and 57 is the
        /// highest.
        /// </summary>
        [Member(6)] public int TitanLifeId { get; set; } = ItemStorage.INVALID_ID;
        [Member(7)] public int StaminaId { get; set; } = ItemStorage.INVALID_ID;
        [Member(8)] public int CrusadeCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(9)] public int ArenaCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(10)] public int BlueprintsCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(11)] public int RaidTicketCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        /// <summary>
        /// The four tooltip ids have no arm in GetId and so no CurrencyType.
        /// </summary>
        [Member(12)] public int ArenaPointsId_Tooltip { get; set; } = ItemStorage.INVALID_ID;
        [Member(13)] public int XmasCoinId { get; set; } = ItemStorage.INVALID_ID;
        [Member(14)] public int TeamLevelId_Tooltip { get; set; } = ItemStorage.INVALID_ID;
        [Member(15)] public int TeamExpId_Tooltip { get; set; } = ItemStorage.INVALID_ID;
        [Member(16)] public int ArenaBonusPointsId_Tooltip { get; set; } = ItemStorage.INVALID_ID;
        [Member(17)] public int GrandArenaCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(18)] public int PirateTokenId { get; set; } = ItemStorage.INVALID_ID;
        [Member(19)] public int AlienCrystalId { get; set; } = ItemStorage.INVALID_ID;
        [Member(20)] public int MonocrystalId { get; set; } = ItemStorage.INVALID_ID;
        /// <summary>
        /// Belongs to CurrencyType.SpaceEmblem, and the next one to Xenoplates; only GetId shows
        /// the connection.
        /// </summary>
        [Member(21)] public int EventCur01 { get; set; } = ItemStorage.INVALID_ID;
        [Member(22)] public int EventCur02 { get; set; } = ItemStorage.INVALID_ID;
        /// <summary>
        /// An item id like the others, though the name lacks the ending; the same goes for
        /// SkinPart, ClanCur, HalloweenCur, DynamicCurrency and CrewExpCurrency.
        /// </summary>
        [Member(23)] public int MoonStone { get; set; } = ItemStorage.INVALID_ID;
        [Member(24)] public int SkinPart { get; set; } = ItemStorage.INVALID_ID;
        [Member(25)] public int ClanCur { get; set; } = ItemStorage.INVALID_ID;
        [Member(26)] public int ClanBossLifeId { get; set; } = ItemStorage.INVALID_ID;
        [Member(27)] public int HalloweenCur { get; set; } = ItemStorage.INVALID_ID;
        /// <summary>
        /// The placeholder that KindHandlers exchanges for the currency of the current schedule.
        /// </summary>
        [Member(28)] public int DynamicCurrency { get; set; } = ItemStorage.INVALID_ID;
        [Member(29)] public int CrewExpCurrency { get; set; } = ItemStorage.INVALID_ID;
        [Member(30)] public int DestroyerExpCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(31)] public int DestroyerShipsExpCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(32)] public int DestroyerTryCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        /// <summary>
        /// KindHandlers turns gains of this item into battle pass experience, and counts it from
        /// the level and experience there.
        /// </summary>
        [Member(33)] public int BattlepassExpId { get; set; } = ItemStorage.INVALID_ID;
        [Member(34)] public int VipPointsId { get; set; } = ItemStorage.INVALID_ID;
        /// <summary>
        /// Has no CurrencyType, so GetId does not list it. KindHandlers compares the item's id with
        /// it directly to unlock the premium pass.
        /// </summary>
        [Member(35)] public int BattlepassPremiumId { get; set; } = ItemStorage.INVALID_ID;
        [Member(36)] public int TritiumId { get; set; } = ItemStorage.INVALID_ID;
        [Member(37)] public int InfernoKeyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(38)] public int XmasGoldenBellIId { get; set; } = ItemStorage.INVALID_ID;
        [Member(39)] public int JollyRodgerTryId { get; set; } = ItemStorage.INVALID_ID;
        [Member(40)] public int ValentinesDayHeartId { get; set; } = ItemStorage.INVALID_ID;
        [Member(41)] public int AmbrosiaId { get; set; } = ItemStorage.INVALID_ID;
        [Member(42)] public int GEnergyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(43)] public int AncientEyeStarsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(44)] public int AncientEyeFortuneWheelChipId { get; set; } = ItemStorage.INVALID_ID;
        [Member(45)] public int QuestPointsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(46)] public int PirateRevengeSparksId { get; set; } = ItemStorage.INVALID_ID;
        [Member(47)] public int CometShardsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(48)] public int AdventureCoinsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(49)] public int ShopBaseCouponsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(50)] public int ShopXmasCouponsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(51)] public int XmasTrialRewardId { get; set; } = ItemStorage.INVALID_ID;
        [Member(52)] public int XmasEventCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(53)] public int BPCoinsCurrencyId { get; set; } = ItemStorage.INVALID_ID;
        [Member(54)] public int FiolCouponsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(55)] public int RedCouponsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(56)] public int DarkBlueCouponsId { get; set; } = ItemStorage.INVALID_ID;
        [Member(57)] public int BlueCouponsId { get; set; } = ItemStorage.INVALID_ID;

        /// <summary>
        /// The one place that pairs a type with its constant. With SilverId at 10001, Silver gives
        /// 10001, and OnEnable stores 10001 as Silver for the way back. A new CurrencyType needs an
        /// arm here: OnEnable asks for each value of the enum, so a missing one throws as soon as
        /// the table is enabled, not only when that currency is used.
        /// </summary>
        public int GetId(CurrencyType type) => type switch
        {
            CurrencyType.Silver => SilverId,
            CurrencyType.Gold => GoldId,
            CurrencyType.ModuleUpgradePoints => ModuleUpgradePointsId,
            CurrencyType.TitanLife => TitanLifeId,
            CurrencyType.Stamina => StaminaId,
            CurrencyType.CrusadeCurrency => CrusadeCurrencyId,
            CurrencyType.ArenaCurrency => ArenaCurrencyId,
            CurrencyType.BlueprintsCurrency => BlueprintsCurrencyId,
            CurrencyType.RaidTicket => RaidTicketCurrencyId,
            CurrencyType.XmasCoin => XmasCoinId,
            CurrencyType.GrandArenaCurrency => GrandArenaCurrencyId,
            CurrencyType.VipPoints => VipPointsId,
            CurrencyType.Monocrystal => MonocrystalId,
            CurrencyType.BattlepassExp => BattlepassExpId,
            CurrencyType.Tritium => TritiumId,
            CurrencyType.ClanBossLife => ClanBossLifeId,
            CurrencyType.AlienCrystal => AlienCrystalId,
            CurrencyType.PirateToken => PirateTokenId,
            CurrencyType.MoonStone => MoonStone,
            CurrencyType.SkinPart => SkinPart,
            CurrencyType.ClanCur => ClanCur,
            CurrencyType.SpaceEmblem => EventCur01,
            CurrencyType.Xenoplates => EventCur02,
            CurrencyType.HalloweenCur => HalloweenCur,
            CurrencyType.DynamicCurrency => DynamicCurrency,
            CurrencyType.CrewExp => CrewExpCurrency,
            CurrencyType.DestroyerExp => DestroyerExpCurrencyId,
            CurrencyType.DestroyerShipsExp => DestroyerShipsExpCurrencyId,
            CurrencyType.DestroyerTry => DestroyerTryCurrencyId,
            CurrencyType.InfernoKey => InfernoKeyId,
            CurrencyType.XmasGoldenBell => XmasGoldenBellIId,
            CurrencyType.JollyRodgerTry => JollyRodgerTryId,
            CurrencyType.ValentinesDayHeart => ValentinesDayHeartId,
            CurrencyType.Ambrosia => AmbrosiaId,
            CurrencyType.GEnergy => GEnergyId,
            CurrencyType.AncientEyeStars => AncientEyeStarsId,
            CurrencyType.AncientEyeFortuneWheelChip => AncientEyeFortuneWheelChipId,
            CurrencyType.QuestPoints => QuestPointsId,
            CurrencyType.PirateRevengeSparks => PirateRevengeSparksId,
            CurrencyType.CometShards => CometShardsId,
            CurrencyType.AdventureCoins => AdventureCoinsId,
            CurrencyType.ShopBaseCoupons => ShopBaseCouponsId,
            CurrencyType.ShopXmasCoupons => ShopXmasCouponsId,
            CurrencyType.XmasTrialReward => XmasTrialRewardId,
            CurrencyType.XmasEventCurrency => XmasEventCurrencyId,
            CurrencyType.BPCoinsCurrency => BPCoinsCurrencyId,
            CurrencyType.FiolCoupons => FiolCouponsId,
            CurrencyType.RedCoupons => RedCouponsId,
            CurrencyType.DarkBlueCoupons => DarkBlueCouponsId,
            CurrencyType.BlueCoupons => BlueCouponsId,
            _ => throw new NotImplementedException($"Case for {type} not implemented"),
        };
    }
}
