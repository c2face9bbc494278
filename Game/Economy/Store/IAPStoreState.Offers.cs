namespace Game.Economy;

/// <content>Which offers are on sale.</content>
public sealed partial class IAPStoreState
{
    // The slot ids of each group: of the offers that the player had at the last Init, and of all that the store has.
    private Dictionary<int, List<int>> m_offerGroupToListOfStateIds = [], m_groupToIdCache = [];

    /// <summary>The offers of the old kind that the player has not seen yet.</summary>
    public int OfferNotifCount => CountNew(IAPStoreOfferType.Old);

    public int SetOfferNotifCount => CountNew(IAPStoreOfferType.Set);

    /// <summary>-1 for a group of which the player had no offer yet.</summary>
    public int GetLastPurchaseTsInGroup(int groupId) => GetLatestInGroup(groupId, offer => offer.LastPurchaseTimestamp);

    /// <inheritdoc cref="GetLastPurchaseTsInGroup"/>
    public int GetLastExpiredTsInGroup(int groupId) => GetLatestInGroup(groupId, offer => offer.LastExpiredTimestamp);

    public bool IsPurchasedTodayInGroup(int groupId) => GetGroup(groupId)?.Any(offer => offer.IsPurchasedToday) == true;

    public int GetAvailableOfferCount(IAPStoreOfferType type) => OfferSlots.Count(offer => IsOnSale(offer, type));

    /// <summary>What the lobby's button for new offers opens: those for beginners wait until no others are left.</summary>
    public IAPStoreOfferType TypeOfNewOffers =>
        GetAvailableOfferCount(IAPStoreOfferType.New) > 0 ? IAPStoreOfferType.New : IAPStoreOfferType.BestForNewbies;

    /// <summary>The timer of the offer that ends first.</summary>
    public string? GetNextOfferTimerIdToExpire(bool newUiImplementation, bool isSetOffer) =>
        GetFirstTimerId(offer => offer.IsNewUiImplementation == newUiImplementation && offer.IsOfferFromSet == isSetOffer);

    public string? GetNextOldOfferTimerIdToExpire() => GetNextOfferTimerIdToExpire(false, false);

    /// <summary>Several types are drawn in the new way, and a button that opens one of them must not count down to another.</summary>
    public string? GetNextNewOfferTimerIdToExpire()
    {
        IAPStoreOfferType type = TypeOfNewOffers;
        return GetFirstTimerId(offer => offer.OfferType == type);
    }

    public string? GetNextDefeatOfferTimerIdToExpire() => GetFirstTimerId(static offer => offer.OfferType == IAPStoreOfferType.DefeatOffer);

    public string? GetNextSetOfferTimerIdToExpire() => GetNextOfferTimerIdToExpire(false, true);

    /// <summary>Finds an offer on sale that holds an item which the condition accepts.</summary>
    public bool CanGetItem(out int offerId, Predicate<int>? condition)
    {
        IAPStoreOfferSlotState? found = condition == null ? null : OfferSlots.Find(offer => offer.IsAvailable && Holds(offer, condition));
        offerId = found?.SlotId ?? -1;
        return found != null;
    }

    /// <summary>
    /// All such offers, those of limited time first, then the packs of the day. Those on the shelves of the VIP store never unlock: it
    /// alone knows which it sells.
    /// </summary>
    public IEnumerable<IAPStoreOfferSlot> FindOffers(Predicate<int> condition) =>
        from state in OfferSlots
        let offer = state.SlotData
        let isOnShelf = offer?.OfferType == IAPStoreOfferType.VipStoreOnly
        where (state.IsAvailable || isOnShelf) && Holds(state, condition)
        orderby isOnShelf, !GeneralData.Current.RemoteConfig.StandaloneDailySpecialPackSlotIDs.Contains(offer!.SlotId)
        select offer;

    private static bool Holds(IAPStoreOfferSlotState state, Predicate<int> condition) =>
        ItemHelper.MayBring(state.SlotData!.GetGoods(state), condition);

    private static bool IsOnSale(IAPStoreOfferSlotState offer, IAPStoreOfferType type) =>
        offer.IsAvailable && offer.SlotData!.OfferType == type;

    private string? GetFirstTimerId(Predicate<IAPStoreOfferSlot> condition) => OfferSlots
        .Where(offer => offer.IsAvailable && TimersInfo.TimerExists(offer.TimerId) && condition(offer.SlotData!))
        .MinBy(offer => TimersInfo.SecondsLeftOnTimer(offer.TimerId))?.TimerId;

    private int CountNew(IAPStoreOfferType type) => OfferSlots.Count(offer => offer.IsNew && IsOnSale(offer, type));

    private void IndexGroups()
    {
        m_offerGroupToListOfStateIds = GroupIds(OfferSlots.Select(offer => offer.SlotData!));
        m_groupToIdCache = GroupIds(Config.OfferSlots);
    }

    private static Dictionary<int, List<int>> GroupIds(IEnumerable<IAPStoreOfferSlot> slots) =>
        slots.GroupBy(slot => slot.GroupId, slot => slot.SlotId).ToDictionary(group => group.Key, group => group.ToList());

    private IEnumerable<IAPStoreOfferSlotState>? GetGroup(int groupId) =>
        m_offerGroupToListOfStateIds.TryGetValue(groupId, out List<int>? ids)
        ? ids.Select(id => GetOfferState(id, false)).OfType<IAPStoreOfferSlotState>()
        : null;

    private int GetLatestInGroup(int groupId, Func<IAPStoreOfferSlotState, int> getTimestamp) =>
        GetGroup(groupId)?.Select(getTimestamp).DefaultIfEmpty().Max() ?? -1;
}
