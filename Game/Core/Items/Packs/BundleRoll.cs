/*
 * Rolls a bundle into a list of packs. Roll picks entries by chance or by weight, Place turns a
 * pick into a pack, and PlaceNested calls Roll again when the pick is itself a bundle. These
 * nested calls share the depth counter and the stop flag, so an instance must not run two rolls at
 * once.
 */
namespace Game.Core;

/// <summary>One roll of a bundle and of all bundles nested in it.</summary>
internal sealed class BundleRoll(bool stackSameItems, bool randomOrder, DropType filter)
{
    /// <summary>
    /// Raised while a bundle's entries are placed, so the outermost bundle opens at 0 and one at
    /// depth 16, the value of MAX_DEPTH, is refused.
    /// </summary>
    private int m_depth;

    // Ends the whole roll, not just one branch: a bundle that picks itself ten times would otherwise be rolled 10^16 times.
    private bool m_isTooDeep;

    public void Roll(ItemBundleData bundle, List<ItemPackWithPrice> drop, SyncPriceBase? parentPrice)
    {
        m_isTooDeep = !bundle.CanOpenAt(m_depth);
        if (m_isTooDeep)
            return;

        IEnumerable<ItemDropData> picks = bundle.DropType switch
        {
            ItemDropType.Chance => PickByChance(bundle),
            ItemDropType.Weight => PickByWeight(bundle),
            _ => throw new ArgumentException($"Case for {bundle.DropType} not implemented"),
        };

        m_depth++;
        foreach (ItemDropData entry in picks.TakeWhile(_ => !m_isTooDeep))
            Place(entry, drop, parentPrice);
        m_depth--;
    }

    private IEnumerable<ItemDropData> PickByChance(ItemBundleData bundle)
    {
        IEnumerable<ItemDropData> entries = randomOrder
            ? RandomStatic.GetRandomIndices(0, bundle.Items.Count - 1).Select(index => bundle.Items[index])
            : bundle.Items;
        // Evaluated lazily: entries are rolled one by one until Limit of them have passed, and the
        // rest are not rolled. A Limit of 0 drops nothing.
        return entries.Where(entry => CanDrop(entry) && entry.RollChance()).Take(bundle.Limit < 0 ? int.MaxValue : bundle.Limit);
    }

    private IEnumerable<ItemDropData> PickByWeight(ItemBundleData bundle)
    {
        var picker = new WeightedRandomizer<ItemDropData>();
        foreach (ItemDropData entry in bundle.Items.Where(CanDrop))
            picker.Set(entry, entry.Chance);

        // A negative Limit means no picks here, not an unlimited number as it does by chance.
        for (int pick = 0; pick < bundle.Limit && picker.Next() is { } entry; pick++)
            yield return entry;
    }

    private bool CanDrop(ItemDropData entry)
    {
        if (entry.IsIntelOfferItem || entry.Chance <= 0 || Math.Max(entry.MinCount, entry.MaxCount) < 1 || entry.ItemData is not { } item)
            return false;
        return filter == DropType.Regular || item.IsBlueprint == (filter == DropType.OnlyBlueprints);
    }

    private void Place(ItemDropData entry, List<ItemPackWithPrice> drop, SyncPriceBase? parentPrice)
    {
        int count = entry.RollCount();
        if (entry.ItemData is ItemBundleData nested)
        {
            // The outermost price wins: it is handed down and replaces the prices of all entries
            // below.
            PlaceNested(nested, count, drop, parentPrice ?? entry.Price);
            return;
        }

        if (count < 1)
            return;

        int index = stackSameItems ? drop.FindIndex(pack => pack.Id == entry.ItemId) : -1;
        if (index < 0)
            drop.Add(new ItemPackWithPrice(entry.ItemId, count, parentPrice ?? entry.Price));
        else
            drop[index] = new ItemPackWithPrice(entry.ItemId, Saturating.Add(drop[index].Count, count), parentPrice ?? drop[index].Price);
    }

    private void PlaceNested(ItemBundleData nested, int count, List<ItemPackWithPrice> drop, SyncPriceBase price)
    {
        // A count of 3 triples the result of one roll instead of rolling three times. Under
        // IgnoreCount even a rolled 0 places the content once.
        int times = ItemBundleStorage.Const.RollMode == ItemBundleStorage.Constants.BundleRollMode.RollCountTimes ? count : 1;
        if (times < 1)
            return;

        // A separate list, so that the multiplication leaves packs already in drop alone.
        List<ItemPackWithPrice> content = [];
        Roll(nested, content, price);
        foreach (ItemPackWithPrice pack in content)
            pack.Count = Saturating.Multiply(pack.Count, times);
        drop.AddRange(content);
    }
}
