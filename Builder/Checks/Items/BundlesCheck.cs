/*
 * Goes through the client's bundles and those in the server's item storage in one loop, and tests
 * how each is rolled, how it nests and what its entries name.
 */
namespace Builder;

/// <summary>Every bundle, the server's too, can be rolled and drops items that exist.</summary>
public sealed class BundlesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        IEnumerable<ItemBundleData> ofServer = GeneralData.Current.ItemStorage.Items.OfType<ItemBundleData>();
        foreach (ItemBundleData bundle in ItemBundleStorage.Instance.Items.Concat(ofServer))
        {
            if (bundle.DropType == ItemDropType.All)
                build.Error(bundle, "the drop type All cannot be rolled; use Chance with 100 for each entry");
            if (!bundle.IsValid())
                build.Error(bundle, "the bundle contains itself, or one nested bundle twice");
            // An intel offer entry is passed over, so its ItemId need not exist; each other entry
            // must lead to an item.
            foreach (ItemDropData entry in bundle.Items.Where(entry => !entry.IsIntelOfferItem && entry.ItemData == null))
                build.Error(bundle, $"there is no item {entry.ItemId}");
        }
    }
}
