namespace Builder;

/// <summary>Every bundle can be rolled, and drops items that exist.</summary>
public sealed class BundlesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (ItemBundleData bundle in ItemBundleStorage.Instance.Items)
        {
            if (bundle.DropType == ItemDropType.All)
                build.Error(bundle, "the drop type All cannot be rolled; use Chance with 100 for each entry");
            if (!bundle.IsValid())
                build.Error(bundle, "the bundle contains itself, or one nested bundle twice");
            foreach (ItemDropData entry in bundle.Items.Where(entry => entry.ItemData == null))
                build.Error(bundle, $"there is no item {entry.ItemId}");
        }
    }
}
