/*
 * Looks items up by id in the server's configuration through a dictionary that is built on the
 * first request and kept in a static field. Without configured items the answer is null and the
 * kept index stays untouched.
 */
namespace Game.Core;

/// <summary>The items that only the server's configuration defines, indexed once per configuration.</summary>
internal static class ServerItems
{
    private static Index? s_index;

    public static ItemData? Get(int id)
    {
        List<ItemData>? items = GeneralData.Current.ItemStorage?.Items;
        if (items is not { Count: > 0 })
            return null;

        ItemBundleStorage bundles = ItemBundleStorage.Instance;
        Index? index = s_index;
        // Identity decides, not content: the index is rebuilt when either the item list or the
        // bundle storage is another object than the one it was built from.
        if (index == null || index.Source != items || !ReferenceEquals(index.Bundles, bundles))
            s_index = index = new Index(items, bundles, Build(items, bundles));
        return index.ById.GetValueOrDefault(id);
    }

    private static Dictionary<int, ItemData> Build(List<ItemData> items, ItemBundleStorage? bundles)
    {
        var byId = new Dictionary<int, ItemData>();
        foreach (ItemData item in items.OfType<ItemData>())
        {
            // The first item with an id wins, and a later duplicate is neither indexed nor given
            // looks.
            if (byId.TryAdd(item.Id, item) && item is ItemBundleData bundle)
                bundle.BorrowLooks(bundles?.Items.FirstOrDefault(local => local.ToolBundleId == item.Id));
        }

        return byId;
    }

    private sealed record Index(List<ItemData> Source, ItemBundleStorage? Bundles, Dictionary<int, ItemData> ById);
}
