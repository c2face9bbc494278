namespace Game.Data;

/// <summary>Where text files and snapshots come from.</summary>
public interface ITextStorageLoader
{
    bool IsAvailableTextStorage();
    TextStorage? LoadTextStorage(string path);
    string? LoadTextAsset(string path);
}

/// <summary>Reads texts from a bundle of the bundle manager.</summary>
public sealed class AssetBundleTextStorageLoader(BundleType bundleType) : ITextStorageLoader
{
    public bool IsAvailableTextStorage() => BundleManager.Instance.TryGetAssetBundle(bundleType, out _);

    public TextStorage? LoadTextStorage(string path) =>
        BundleManager.Instance.LoadAsset(bundleType, path, typeof(TextStorage)) as TextStorage;

    public string? LoadTextAsset(string path) => (BundleManager.Instance.LoadAsset(bundleType, path, typeof(TextAsset)) as TextAsset)?.text;
}
