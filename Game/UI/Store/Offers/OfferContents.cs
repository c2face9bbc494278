namespace Game.UI;

/// <summary>What an offer's panel shows: which rewards, in which layout. Tables of it are tested without a window.</summary>
/// <param name="Cards">Null stands for the subscription, which has a card of its own.</param>
public sealed record OfferContents(OfferLayout Layout, List<SecureItemPack?> Cards)
{
    /// <summary>Lists of exactly so many cards have a layout of their own.</summary>
    public const int FOUR = 4;

    public static OfferContents Of(IAPStoreOfferSlotState state)
    {
        IAPStoreOfferSlot offer = state.SlotData!;
        List<SecureItemPack> items = GetItems(state);

        // The newer windows show the ship itself, and have no banner that would count its blueprints.
        bool hasBanner = offer.OfferType is IAPStoreOfferType.Old or IAPStoreOfferType.BestForNewbies;
        SecureItemPack? blueprint = hasBanner ? GetBlueprintItem(items) : null;
        OfferLayout layout = offer.MBannerMode switch
        {
            BannerMode.Off or BannerMode.Item when blueprint is not null => OfferLayout.Blueprint,
            BannerMode.Off => OfferLayout.Central,
            BannerMode.DoubleItem => OfferLayout.Double,
            _ => OfferLayout.Side,
        };

        // What the banner shows is not repeated beside it.
        int[] shown = layout switch
        {
            OfferLayout.Blueprint => [blueprint!.Id],
            _ when offer.MBannerMode is BannerMode.Item or BannerMode.DoubleItem => [offer.BannerItemId, offer.BannerItemId2],
            _ => [],
        };
        List<SecureItemPack?> cards = [.. items.Where(item => !shown.Contains(item.Id))];
        if (offer.MBannerMode != BannerMode.Subscription && HasSubscription(offer))
            cards.Insert(0, null);
        return new OfferContents(layout, cards);
    }

    public static bool HasSubscription(IAPStoreOfferSlot offer) =>
        offer.SlotType == IAPStoreSlotType.Subscription && offer.SubscriptionItem is { ItemData: not null };

    /// <summary>Everything that the offer grants, the points for Patron levels last.</summary>
    public static List<SecureItemPack> GetItems(IAPStoreOfferSlotState state)
    {
        IAPStoreOfferSlot offer = state.SlotData!;
        if (offer.Item.ItemData is not ItemBundleData bundle)
            return offer.Item.ItemData is null ? [] : [offer.Item];

        List<SecureItemPack> items =
            [.. bundle.Items.Where(entry => !entry.IsIntelOfferItem).Select(entry => new SecureItemPack(entry.ItemId, entry.MinCount))];
        items.AddRange(state.IntelOfferItems ?? []);
        if (offer.OfferType is IAPStoreOfferType.New or IAPStoreOfferType.Set
            or IAPStoreOfferType.EventFullScreen or IAPStoreOfferType.DefeatOffer)
            items.Add(new SecureItemPack(CurrencyStorage.Const.VipPointsId, offer.VIPExp));
        return items;
    }

    /// <summary>The first blueprint, if its ship is known. An item that nobody knows ends the search.</summary>
    public static SecureItemPack? GetBlueprintItem(List<SecureItemPack> items) =>
        items.Find(item => item.ItemData is null or { IsBlueprint: true }) is { ItemData.AssociatedShip: not null } found ? found : null;
}

/// <summary>Where an offer's rewards stand: beside a banner, in the middle, under two banners, or beside a ship that they build.</summary>
public enum OfferLayout { Side, Central, Double, Blueprint }
