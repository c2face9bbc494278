/*
 * Finds the shops by reflection, as those properties of GeneralData that hold a StoreData, so a
 * new shop there is checked without being named here. The set of ids spans all shops and all three
 * sources of slots: promo slots, plain slots and slot sets.
 */
namespace Builder;

/// <summary>
/// The shops for the game's own currencies: players remember what they bought by the slot's id, and every slot has something to sell.
/// </summary>
public sealed class ShopsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        HashSet<int> ids = [];
        foreach (StoreData shop in typeof(GeneralData).GetProperties().Select(section => section.GetValue(GeneralData.Current))
            .OfType<StoreData>())
        {
            List<StoreSlot> slots = [.. shop.Slots, .. shop.SlotSets.SelectMany(set => set.Slots)];
            if (slots.Count == 0)
                build.Error(shop, "the shop has no goods");
            if (shop.CanRefresh && shop.RefreshToPrice.list.Count == 0)
                build.Error(shop, "new goods would cost nothing: fill RefreshToPrice, or switch CanRefresh off");
            // Add returns false for an id that is already in the set, so this filter both records
            // ids and finds repeats. It must be enumerated just once, or every promo slot would
            // look like a repeat.
            foreach (StorePromoSlot promo in shop.PromoSlots.Where(promo => !ids.Add(promo.SlotId)))
                build.Error(promo, $"another slot has the id {promo.SlotId}");
            foreach (StoreSlot slot in slots)
            {
                if (!ids.Add(slot.SlotId))
                    build.Error(slot, $"another slot has the id {slot.SlotId}");
                if (slot.SlotType == StoreSlotType.SingleItem && slot.SingleItem.ItemData is null or ItemBundleData)
                    build.Error(slot, $"slot {slot.SlotId} must sell an item that is no bundle");
                // The pattern fails for a missing bundle as well as for an empty one.
                if (slot.SlotType == StoreSlotType.BundleShuffle && ItemBundleData.Get(slot.ItemBundleId) is not { IsEmpty: false })
                    build.Error(slot, $"slot {slot.SlotId} rolls the bundle {slot.ItemBundleId}, which doesn't exist or is empty");
            }
        }
    }
}
