// Shell: finding and making slot states, totals, groups and offers.
namespace Game.Economy;

/// <summary>The player's state in the real-money store.</summary>
public sealed class IAPStoreState
{
    /// <summary>A payment for this slot is on its way.</summary>
    public static event Action<int>? OnSetAsyncPending;

    [Member(3), Key("regularList")] public List<IAPStoreRegularSlotState> RegularSlots { get; set; } = [];
    [Member(4), Key("offerList")] public List<IAPStoreOfferSlotState> OfferSlots { get; set; } = [];
    [Member(6), Key("contextList")] public List<IAPStoreContextSlotState> ContextSlots { get; set; } = [];

    /// <summary>When an offer last showed a ship, by the ship's id.</summary>
    [Member(7), Key("io_sh_ts")] public Dictionary<int, int> IntelOffer_ShipTs { get; set; } = [];

    public bool m_isBuyingProcessActive { get; set; }

    /// <summary>An offer is being paid for.</summary>
    public bool IsByuingProcessActive { get => m_isBuyingProcessActive; set => m_isBuyingProcessActive = value; }

    public static IAPStoreState Instance => PlayerData.Current.IAPStore;

    /// <summary>The offers of the older layout that the player has not seen yet.</summary>
    public int OfferNotifCount => 0;

    public int SetOfferNotifCount => 0;

    public void Init()
    {
    }

    public IAPStoreSlotState? GetState(int slotId, bool createIfDoesntExist) => GetCached(slotId);

    public IAPStoreRegularSlotState? GetRegularState(int slotId, bool createIfDoesntExist) => GetCached(slotId) as IAPStoreRegularSlotState;

    public IAPStoreOfferSlotState? GetOfferState(int slotId, bool createIfDoesntExist) => GetCached(slotId) as IAPStoreOfferSlotState;

    public IAPStoreContextSlotState? GetContextState(int slotId, bool createIfDoesntExist) => GetCached(slotId) as IAPStoreContextSlotState;

    public IAPStoreSlotState? GetCached(int slotId) =>
        RegularSlots.Concat<IAPStoreSlotState>(OfferSlots).Concat(ContextSlots).FirstOrDefault(state => state.SlotId == slotId);

    /// <summary>Whether a purchase of this slot waits in the mail.</summary>
    public bool IsPurchaseWaiting(int slotId) => false;

    public int GetLastPurchaseTs() => 0;

    public int GetTotalPayment() => 0;

    public int GetPurchaseCount() => 0;

    public List<IAPStoreContextSlot> GetContextSlots(Predicate<int>? condition) => [];

    public bool IsShipSuitableForContextPurchaseTutorial(HeroInstance ship) => false;

    /// <summary>Puts every offer on sale whose condition holds.</summary>
    /// <param name="setupNextOffer">Chooses the one that <see cref="OnShowPendingOffer"/> will show.</param>
    public void TriggerOffers(bool setupNextOffer)
    {
    }

    public TaskBase? OnShowPendingOffer() => null;

    public int GetLastPurchaseTsInGroup(int groupId) => -1;

    public int GetLastExpiredTsInGroup(int groupId) => -1;

    public bool IsPurchasedTodayInGroup(int groupId) => false;

    public string? GetNextOfferTimerIdToExpire(bool newUiImplementation, bool isSetOffer) => null;

    public string? GetNextOldOfferTimerIdToExpire() => GetNextOfferTimerIdToExpire(false, false);

    public string? GetNextNewOfferTimerIdToExpire() => GetNextOfferTimerIdToExpire(true, false);

    public string? GetNextDefeatOfferTimerIdToExpire() => GetNextOfferTimerIdToExpire(true, false);

    public string? GetNextSetOfferTimerIdToExpire() => GetNextOfferTimerIdToExpire(false, true);

    /// <summary>Whether an offer on sale holds an item that the condition accepts.</summary>
    public bool CanGetItem(out int offerId, Predicate<int>? condition)
    {
        offerId = -1;
        return false;
    }

    internal static void RaiseAsyncPending(int slotId) => OnSetAsyncPending?.Invoke(slotId);
}
