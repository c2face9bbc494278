namespace Game.Economy;

/// <summary>
/// The player's state in the real-money store: one record for each slot that he has touched, which finds its configuration by slot id.
/// </summary>
public sealed partial class IAPStoreState : IRestartingSection
{
    /// <summary>A parcel that hasn't come by then is lost, and whoever paid for it may try again.</summary>
    private const int LONGEST_DELIVERY_SECONDS = 600;

    private readonly Dictionary<int, IAPStoreSlotState> m_idToStateCache = [];

    /// <summary>Until when the goods of a slot count as on their way. Not saved: a start asks for the mail at once.</summary>
    private readonly Dictionary<int, double> m_awaitedUntil = [];

    /// <summary>A slot's price has been charged, and its goods are on their way.</summary>
    public static event Action<int>? OnSetAsyncPending;

    /// <summary>The player has looked at new offers.</summary>
    public static Action? OnOffersViewed { get; set; }

    public static IAPStoreState Instance => PlayerData.Current.IAPStore;

    /// <summary>Gold packs, subscriptions and destroyer packs.</summary>
    [Member(3), Key("regularList")] public List<IAPStoreRegularSlotState> RegularSlots { get; set; } = [];

    [Member(4), Key("offerList")] public List<IAPStoreOfferSlotState> OfferSlots { get; set; } = [];
    [Member(6), Key("contextList")] public List<IAPStoreContextSlotState> ContextSlots { get; set; } = [];

    /// <summary>The player's time when an offer last showed a ship, by the ship's id.</summary>
    [Member(7), Key("io_sh_ts"), Moment(nameof(TimeManager.CurrentTime))] public Dictionary<int, int> IntelOffer_ShipTs { get; set; } = [];

    /// <summary>An offer is being paid for.</summary>
    public bool IsByuingProcessActive { get; set; }

    /// <summary>The slots that real money has paid for, and whose goods have yet to reach the mail.</summary>
    public IEnumerable<int> AwaitedSlots => m_awaitedUntil.Where(slot => Time.real < slot.Value).Select(slot => slot.Key);

    private static IAPStoreData Config => GeneralData.Current.IAPStore;

    /// <summary>Context slots don't count here.</summary>
    private IEnumerable<(IAPStoreSlotState State, IAPPrice Price)> Payments =>
        from state in RegularSlots.Concat<IAPStoreSlotState>(OfferSlots)
        let price = state.SlotDataBase?.Price as IAPPrice
        where price != null && state.PurchaseCount > 0
        select (state, price);

    /// <summary>
    /// Forgets the slots that the store has dropped, and indexes the others. After the start, and after each new configuration.
    /// </summary>
    public void Init()
    {
        if (Config is { Slots.Count: 0, DestroyerSlots.Count: 0, OfferSlots.Count: 0, ContextSlots.Count: 0 })
        {
            // The configuration has not come, or has come broken.
            if (RegularSlots.Count + OfferSlots.Count + ContextSlots.Count > 0)
                KzLog.Error("The real-money store has no slots; what the player has bought is kept until it has");
            return;
        }

        m_faultySlots.Clear();
        m_idToStateCache.Clear();
        Index(RegularSlots);
        Index(OfferSlots);
        Index(ContextSlots);
        IndexGroups();
        foreach (IAPStoreOfferSlotState offer in OfferSlots)
        {
            offer.IsUnlocked &= !offer.HasExpired;
            offer.UpdateTimer();
        }
    }

    /// <summary>A purchase that was still standing in line has gone with the line, and would keep the lobby's offers shut.</summary>
    public void OnRestart() => IsByuingProcessActive = false;

    /// <summary>The player's state in a slot of any kind.</summary>
    /// <param name="createIfDoesntExist">Null even then, if the store has no such slot.</param>
    public IAPStoreSlotState? GetState(int slotId, bool createIfDoesntExist) =>
        GetRegularState(slotId, createIfDoesntExist) ??
        GetOfferState(slotId, createIfDoesntExist) ??
        (IAPStoreSlotState?)GetContextState(slotId, createIfDoesntExist);

    public IAPStoreRegularSlotState? GetRegularState(int slotId, bool createIfDoesntExist) =>
        GetState(RegularSlots, slotId, createIfDoesntExist);

    public IAPStoreOfferSlotState? GetOfferState(int slotId, bool createIfDoesntExist) => GetState(OfferSlots, slotId, createIfDoesntExist);

    public IAPStoreContextSlotState? GetContextState(int slotId, bool createIfDoesntExist) =>
        GetState(ContextSlots, slotId, createIfDoesntExist);

    public IAPStoreSlotState? GetCached(int slotId) => m_idToStateCache.GetValueOrDefault(slotId);

    /// <summary>Whether a purchase of this slot lies in the mail, whatever paid for it, and has not been claimed.</summary>
    public bool IsPurchaseWaiting(int slotId) => PlayerData.Current.Mail.Exists(mail => mail switch
    {
        PurchaseNotificationMessage { Context: { IsCompleted: false } context } => context.SlotId == slotId,
        RemotePurchaseRewardMessage { PurchaseContext.IsCompleted: false } paid => paid.SlotId == slotId,
        XsollaPurchaseRewardMessage { HasClaimed: false } paid => paid.SlotId == slotId,
        _ => false,
    });

    public int GetLastPurchaseTs() => Payments.Select(payment => payment.State.LastPurchaseTimestamp).DefaultIfEmpty().Max();

    public int GetTotalPayment() => int.CreateSaturating(
        Payments.Sum(payment => (long)(payment.Price.GetIAPProduct()?.UsdValue ?? 0) * payment.State.PurchaseCount));

    public int GetPurchaseCount() => int.CreateSaturating(Payments.Sum(payment => (long)payment.State.PurchaseCount));

    /// <summary>The slots that sell an item, the smallest count first.</summary>
    public List<IAPStoreContextSlot> GetContextSlots(Predicate<int>? condition) => condition == null
        ? []
        :
        [
            .. Config.ContextSlots
                .Where(slot => slot.Item is { Count: > 0 } item && condition(item.Id) && !OneOffGoods.IsTaken(item.Id))
                .OrderBy(slot => slot.Item!.Count),
        ];

    /// <summary>Whether the store sells the blueprints that the ship lacks for its next star.</summary>
    public bool IsShipSuitableForContextPurchaseTutorial(HeroInstance ship) =>
        !ship.IsMaxRank && ship.HeroData is { BlueprintId: var blueprintId } &&
        Config.ContextSlots.Exists(slot => slot.Item?.Id == blueprintId) &&
        PlayerData.Current.Inventory.GetCount(blueprintId) <
            HeroStorage.Const.GetBlueprintsForRankUpgrade(ship.Rank + 1, ship.RankUpgradeCount);

    /// <summary>Real money has paid for the slot. Its goods may have come before the answer to the payment.</summary>
    internal void AwaitGoods(int slotId)
    {
        if (!IsPurchaseWaiting(slotId))
            m_awaitedUntil[slotId] = Time.real + LONGEST_DELIVERY_SECONDS;
    }

    internal void EndAwaiting(int slotId) => m_awaitedUntil.Remove(slotId);

    internal static void RaiseAsyncPending(int slotId) => Listeners.Tell(OnSetAsyncPending, slotId);

    /// <summary>The first state of an id stays, across all lists.</summary>
    private void Index<T>(List<T> states) where T : IAPStoreSlotState =>
        states.RemoveAll(state => state.SlotDataBase == null || !m_idToStateCache.TryAdd(state.SlotId, state));

    private T? GetState<T>(List<T> states, int slotId, bool createIfDoesntExist) where T : IAPStoreSlotState, new()
    {
        if (GetCached(slotId) is T known)
            return known;
        if (!createIfDoesntExist || new T { SlotId = slotId } is not { SlotDataBase: not null } state)
            return null;

        states.Add(state);
        m_idToStateCache[slotId] = state;
        return state;
    }
}
