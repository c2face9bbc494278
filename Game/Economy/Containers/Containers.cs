// Shell: prices, drops, free openings and their timers.
namespace Game.Economy;

/// <summary>The player's loot chests.</summary>
public sealed class Containers
{
    public static Containers Instance => PlayerData.Current.Containers;

    [Member(2), Key("states")] public List<ContainerState> List { get; set; } = [];

    /// <param name="ignoreEvents">Answers the position's own state also while a live event has one there.</param>
    /// <summary>The timer of the free chest at that place.</summary>
    public static string GetTimerId(ContainerPosition pos) => $"{Source.Containers}{(int)pos}";

    public ContainerState GetState(ContainerPosition pos, bool ignoreEvents)
    {
        ContainerState? state = List.Find(state => state.Position == pos && state.EventServerId == ContainerState.DEFAULT_ID);
        if (state == null)
            List.Add(state = new ContainerState { Position = pos });
        return state;
    }

    public SyncPriceBase GetCurrentPrice(ContainerPosition pos) => new FreePrice();

    public SyncPriceBase GetCurrentNormalPackPrice(ContainerPosition pos) => new FreePrice();

    public SyncPriceBase GetCurrentLargePackPrice(ContainerPosition pos) => new FreePrice();

    /// <summary>Opens the chest once, or as often as it is free.</summary>
    public bool Purchase(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems)
    {
        items = [];
        return false;
    }

    public bool PurchaseNormalPack(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems) =>
        Purchase(pos, out items, bonusItems);

    public bool PurchaseLargePack(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems) =>
        Purchase(pos, out items, bonusItems);

    public bool PurchaseAdsPack(ContainerPosition pos, out List<SecureItemPack> items, List<SecureItemPack> bonusItems) =>
        Purchase(pos, out items, bonusItems);

    public void UpdateTimers()
    {
    }

    public Dictionary<int, float> GetItemsWithDropRate(ContainerPosition pos) => [];

    public bool CanGetItem(Predicate<int>? condition, out ContainerPosition containerType)
    {
        containerType = ContainerPosition.Invalid;
        return false;
    }

    public bool CanGetItem(Predicate<int>? condition, ContainerPosition pos) => false;

    public bool CanGetItemInEvent(Predicate<int>? condition) => false;
}
