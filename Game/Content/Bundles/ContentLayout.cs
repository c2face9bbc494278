namespace Game.Content;

/// <summary>Where a bundle lies on the content server. Client, builder and server all ask here.</summary>
public static class ContentLayout
{
    /// <summary>The folder that <c>publish</c> fills and the local server serves.</summary>
    public static string PublishedFolder =>
        Switches.Value("published") ?? Path.GetFullPath(Path.Combine(App.bundlePath, "..", "published"));

    public static string Platform => BundleDownloader.GetPlatformName().ToLowerInvariant();

    /// <summary>Below the content address, or below <see cref="PublishedFolder"/>.</summary>
    public static string PathOf(BundleManager.BundleData bundle, int version) =>
        $"{Platform}/{version}/{(bundle.Patchable ? "patch/" : "")}{bundle.Name}";
}
