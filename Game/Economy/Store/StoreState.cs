namespace Game.Economy;

/// <summary>
/// The player's state in one of the shops that take the game's own currencies. The configuration says what a slot may offer; what it
/// does offer is rolled when the slot is first looked at, and holds until the next refresh.
/// </summary>
public sealed partial class StoreState
{
    private Func<StoreData>? m_getConfig;

    /// <summary>What has been on offer since the last refresh.</summary>
    [Member(1), Key("slots")] public List<StoreSlotState> Slots { get; set; } = [];

    /// <summary>The locked slots that the player has opened for good.</summary>
    [Member(2), Key("unlockedSlots")] public List<int> UnlockedIds { get; set; } = [];

    /// <summary>The refreshes that the player has paid for since the last free one.</summary>
    [Member(3), Key("refreshCount")] public int RefreshCount { get; set; }

    public string? StoreId { get; private set; }
    public bool IsInit { get; private set; }

    /// <summary>Asked for anew each time, because the server may replace it.</summary>
    public StoreData? Config => m_getConfig?.Invoke();

    /// <summary>A shop that has closed sells nothing, also to a player who is still looking at its goods.</summary>
    public bool IsOpen => Config is not { IsOpen: false };

    /// <summary>Every slot that the shop has for any player.</summary>
    public List<StoreSlot> AllSlots => Config is { } config ? [.. config.Slots, .. config.SlotSets.SelectMany(set => set.Slots)] : [];

    /// <summary>The slots that this player sees.</summary>
    public List<StoreSlot> CurrentSlots => Config switch
    {
        null => [],
        { UseSlotsSet: false } config => config.Slots,
        var config => config.SlotSets.Where(set => set.PlayerMinLevel <= Player.Level).MaxBy(set => set.PlayerMinLevel)?.Slots ?? [],
    };

    private static PlayerData Player => PlayerData.Current;

    /// <summary>Binds the state to its shop. Only the first call counts.</summary>
    public void Init(Func<StoreData> getConfig, string storeId)
    {
        if (IsInit)
            return;

        m_getConfig = getConfig;
        StoreId = storeId;
        IsInit = true;
        s_idToStore[storeId] = this;
    }

    public StoreSlot? GetSlotById(int id) => AllSlots.Find(slot => slot.SlotId == id);

    /// <summary>What the slot offers; null for one that is empty.</summary>
    public StoreSlotState? GetSlotState(int slotId)
    {
        if (slotId == NO_SLOT)
            return null;
        if (Slots.Find(state => state.SlotId == slotId) is { } known)
            return known;
        if (GetSlotById(slotId) is not { } slot || Roll(slot) is not { ItemData: not (null or ItemBundleData) } item)
            return null;

        var state = new StoreSlotState(slotId, item);
        Slots.Add(state);
        return state;
    }

    public bool IsSlotUnlocked(int slotId) => slotId != NO_SLOT && UnlockedIds.Contains(slotId);

    /// <summary>Opens a locked slot for its price, once and for all.</summary>
    public bool UnlockSlot(int slotId)
    {
        if (!IsOpen || slotId == NO_SLOT || IsSlotUnlocked(slotId) || GetSlotById(slotId) is not { } slot || !slot.IsLocked() ||
            slot.UnlockPrice!.Charge().ResultType != CheckoutResultType.Success)
            return false;

        UnlockedIds.Add(slotId);
        return true;
    }

    /// <summary>Buys what the slot offers, and puts it into the inventory.</summary>
    public bool Purchase(int slotId)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (!IsOpen || GetSlotById(slotId) is not { } slot || GetSlotState(slotId) is not { IsSold: false, Item: { } item } state ||
            Player.VIPLevel < slot.VIPLevel || (slot.IsLocked() && !IsSlotUnlocked(slotId)))
            return false;

        List<SecureItemPack> goods = ItemHelper.Process(item);
        if (!InnerPurchase.Pay(item.Price, ShopType, goods))
            return false;

        state.IsSold = true;
        Player.Inventory.AddRange(goods);
        GameEventManager.SendEvent(new ItemBoughtEvent(item));
        if (StoreId == s_skinPartStoreId)
            ShowSkinParts(goods);
        return true;
    }

    /// <summary>Whether the shop may offer an item that the condition accepts, whatever it offers now.</summary>
    public bool CanGetItem(Predicate<int>? condition) => MayOffer(AllSlots, condition);

    /// <summary>The same for the shelf of this player's level.</summary>
    public bool CanPlayerGetItem(Predicate<int>? condition) => MayOffer(CurrentSlots, condition);

    private bool MayOffer(List<StoreSlot> slots, Predicate<int>? condition) => condition != null && Config is { } config
        && config.PromoSlots.SelectMany(promo => ItemHelper.GetPossibleItems(promo.Item.Id)).Concat(slots.SelectMany(GetPossibleItems))
            .Any(condition.Invoke);

    private static IEnumerable<int> GetPossibleItems(StoreSlot slot) => slot.SlotType == StoreSlotType.SingleItem
        ? ItemHelper.GetPossibleItems(slot.SingleItem.Id)
        : ItemBundleData.Get(slot.ItemBundleId)?.GetPossibleItems() ?? [];

    private static ItemPackWithPrice? Roll(StoreSlot slot) => slot.SlotType == StoreSlotType.SingleItem
        ? slot.SingleItem
        : ItemBundleData.Get(slot.ItemBundleId)?.RollDropWithPrice(stackSameItems: false).FirstOrDefault();
}
