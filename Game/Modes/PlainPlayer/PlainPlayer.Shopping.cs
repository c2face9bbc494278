namespace Game.Modes;

// What he buys for everything that isn't gold or silver.
internal sealed partial class PlainPlayer
{
    private static void Shop()
    {
        Shop(Me.ArenaStoreState);
        Shop(Me.CrusadeStoreState);
        Shop(Me.EventStoreState);
        Shop(Me.DynamicEventStoreState);
        if (ClanDescriptionObserverTask.Clan != null)
            Shop(Me.ClanStoreState);
    }

    private static void Shop(StoreState shop)
    {
        if (shop.Config is not { IsOpen: true } config)
            return;

        IEnumerable<StoreSlotState> offers = shop.CurrentSlots.Select(slot => shop.GetSlotState(slot.SlotId)).OfType<StoreSlotState>()
            .Where(offer => offer is { IsSold: false, Item.Price: ResourcePrice { Resource: not CurrencyType.Gold } });
        foreach (StoreSlotState offer in offers.OrderBy(offer => GetNeed(offer.Item!)).ToList())
            shop.Purchase(offer.SlotId);
    }

    /// <summary>What lets his fleet grow comes first, then the plans of other ships, and last whatever else there is.</summary>
    private static int GetNeed(ItemPackWithPrice offer)
    {
        if (Fleet.Exists(ship => ship.HeroData?.BlueprintId == offer.Id))
            return 0;
        if (CurrencyStorage.GetResourceType(offer.Id, out CurrencyType currency)
            && currency is CurrencyType.Stamina or CurrencyType.Silver or CurrencyType.Monocrystal)
            return 1;
        return AddExpStorage.Instance.Contains(offer.Id) ? 2 : offer.ItemData is { IsBlueprint: true } ? 3 : 4;
    }
}
