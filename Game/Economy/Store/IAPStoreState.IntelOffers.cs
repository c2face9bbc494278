/*
 * Turns the placeholder entries of an offer's bundle into concrete items, using the recommendation
 * data held by IntelOffersObserverTask. TryGetItemsForIntelOffer resolves the entries in order
 * through TryGetItemId, with one ShipChoice shared by the whole call, and then sends a report of
 * the result. Ships shown this way, and those that RememberShips finds in a bundle, get the
 * current time in IntelOffer_ShipTs, from which IntelOffers_GetShipDaysAgo counts calendar days.
 */
namespace Game.Economy;

/// <content>Offers whose contents the server's recommendations choose.</content>
public sealed partial class IAPStoreState
{
    /// <summary>
    /// Fills the placeholders of an offer for this player. Null for any other offer, and when one of them can't be filled.
    /// </summary>
    public List<SecureItemPack>? TryGetItemsForIntelOffer(IAPStoreOfferSlot slot)
    {
        if (!slot.IsIntelOffer || IntelOffersObserverTask.Data is not { } data)
            return null;

        var ship = new ShipChoice(data);
        List<SecureItemPack> items = [];
        // Ordinary entries are skipped, so the list holds only what replaced placeholders. A
        // bundle without any yields an empty list, not null.
        foreach (ItemDropData entry in ((ItemBundleData)slot.Item.ItemData!).Items.Where(entry => entry.IsIntelOfferItem))
        {
            if (!TryGetItemId(entry.IntelOffersItemId, data, ship, out int itemId))
                return null;

            // A fixed amount in the entry wins. With MinCount 0 the offer's category decides by
            // item, and an unknown category counts as 0, which gives up the whole offer.
            int count = entry.MinCount >= 1 ? entry.MinCount : Config.OfferCategories.GetCategory(slot.CategoryId)?.GetCount(itemId) ?? 0;
            if (count < 1)
                return null;

            items.Add(new SecureItemPack(itemId, count));
        }

        // Stamped only once every placeholder is filled, so an offer that was given up leaves no
        // trace of its ship.
        if (ship.Hero != null)
            IntelOffer_ShipTs[ship.Hero.Id] = TimeManager.CurrentTime;
        EventManager.Instance.Send(CreateReport(slot, data, ship, items));
        return items;
    }

    /// <summary>The days since an offer last showed the ship; -1 if none did.</summary>
    public int IntelOffers_GetShipDaysAgo(int shipId) => IntelOffer_ShipTs.TryGetValue(shipId, out int shown)
        ? Math.Max((TimeManager.CurrentDateTime.Date - TimeConverter.ConvertUnixTimeToDateTime(shown).Date).Days, -1)
        : -1;

    private static bool TryGetItemId(string placeholder, IntelOfferData data, ShipChoice ship, out int itemId)
    {
        if (placeholder is not (IntelOfferData.RECOMMENDED_BLUEPRINT or IntelOfferData.RECOMMENDED_BLUEPRINT_NN))
            return data.TryGetItemId(placeholder, out itemId);

        // No ship leaves INVALID_ID, which the caller takes as a failure.
        itemId = ship.Choose(placeholder)?.BlueprintId ?? ItemStorage.INVALID_ID;
        return itemId != ItemStorage.INVALID_ID;
    }

    private static EventBuilder CreateReport(IAPStoreOfferSlot slot, IntelOfferData data, ShipChoice ship, List<SecureItemPack> items)
    {
        var report = EventBuilder.Create("IntelOffer");
        if (ship.Hero != null)
        {
            report.SetValue("ship", new Dictionary<string, object>
            {
                ["serverPriority"] = ship.Priority,
                ["incrPriority"] = ship.PriorityCoeff,
                ["priority"] = ship.Priority * ship.PriorityCoeff,
                ["probability"] = ship.Probability,
            });
        }

        return report.SetValue("res", data.OrderedResources)
            .SetValue("slots", items.DistinctBy(item => item.Id).ToDictionary(item => $"{item.Id}", item => item.Count))
            .SetValue("offerId", slot.SlotId)
            .SetValue("category", slot.CategoryId);
    }

    /// <summary>A bundle that holds a ship's blueprints has shown the ship.</summary>
    private void RememberShips(ItemBundleData bundle)
    {
        // Placeholders name no ship yet; theirs is stamped when the offer is filled.
        foreach (ItemDropData entry in bundle.Items.Where(entry => !entry.IsIntelOfferItem))
        {
            if (entry.ItemData is CurrencyData { IsBlueprint: true, AssociatedShip: { } ship })
                IntelOffer_ShipTs[ship.Id] = TimeManager.CurrentTime;
        }
    }

    /// <summary>The one ship of an offer. Whichever placeholder comes first chooses it, for the others too.</summary>
    private sealed class ShipChoice(IntelOfferData data)
    {
        /// <summary>
        /// Fields, because a property can't be passed as an out argument.
        /// </summary>
        private float m_priority, m_priorityCoeff, m_probability;

        public HeroData? Hero { get; private set; }
        public float Priority => m_priority;
        public float PriorityCoeff => m_priorityCoeff;
        public float Probability => m_probability;

        /// <summary>
        /// Once Hero is set, later calls return it whatever their placeholder, and the three
        /// numbers stay those of its choice. While it is null, the next call asks again.
        /// </summary>
        public HeroData? Choose(string placeholder) => Hero ??= HeroData.Get(placeholder == IntelOfferData.RECOMMENDED_BLUEPRINT
            ? data.GetRecommendedShip(out m_priority, out m_priorityCoeff, out m_probability)
            : data.GetRecommendedShipNN(out m_priority, out m_priorityCoeff, out m_probability));
    }
}
