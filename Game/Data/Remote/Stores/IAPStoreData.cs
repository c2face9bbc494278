namespace Game.Data;

/// <summary>The real-money store: its slots, its offers, and what rules them.</summary>
public sealed class IAPStoreData : ICallbacks
{
    [Member(1), Key("slots")] public List<IAPStoreRegularSlot> Slots { get; set; } = [];

    /// <summary>How much gold a VIP level adds to a pack, as a fraction of it.</summary>
    [Member(2), Key("vip_bonus_coeff")] public LinearTableFunction VIPBonusCoeff { get; set; } = new("VIP", "Coeff");

    [Member(3), Key("maxSlotId")] public int MaxSlotId { get; set; } = -1;
    [Member(4), Key("offerSlots")] public List<IAPStoreOfferSlot> OfferSlots { get; set; } = [];
    [Member(5), Key("goldStoreDesc")] public LocalizedString GoldStoreDesc { get; set; } = new();
    [Member(7), Key("contextSlots")] public List<IAPStoreContextSlot> ContextSlots { get; set; } = [];

    // Intel offers: their contents are chosen for the player when they unlock.
    [Member(8), Key("off_cat")] public OfferCategoriesData OfferCategories { get; set; } = new();
    [Member(9), Key("sda_to_cf")] public LinearTableFunction ShipDaysAgoToCoeff { get; set; } = new("Days Ago", "Coeff");
    [Member(10), Key("io_es")] public List<int> IntelOfferEnabledShips { get; set; } = [];

    /// <summary>Whether a ship in any other offer counts as offered, too.</summary>
    [Member(11), Key("reg_sh_ts")] public bool SaveShipOfferTimeInRegularOffers { get; set; } = true;

    /// <summary>What to recommend, in this order, when nothing else decides. Only the ids count.</summary>
    [Member(12), Key("default_res")] public List<SecureItemPack> DefaultIntelOfferResources { get; set; } = [];

    [Member(13), Key("destroyer_slots")] public List<IAPStoreRegularSlot> DestroyerSlots { get; set; } = [];
    [Member(14), Key("destroyerStoreDesc")] public LocalizedString DestroyerStoreDesc { get; set; } = new();

    /// <summary>Not copied into a list: a page of the store looks for hundreds of them.</summary>
    private IEnumerable<IAPSlotBase> AllSlots =>
        Slots.Concat<IAPSlotBase>(OfferSlots).Concat(ContextSlots).Concat(DestroyerSlots);

    public IAPSlotBase? GetSlotBySlotId(int slotId) => AllSlots.FirstOrDefault(slot => slot.SlotId == slotId);

    public IAPSlotBase? GetSlotByProductServerId(int productServerId) =>
        AllSlots.FirstOrDefault(slot => slot.Price is IAPPrice price && price.ServerProductId == productServerId);

    void ICallbacks.AfterDeserialize() => VIPBonusCoeff.SetNames("VIP", "Coeff");
}
