namespace Engine;

/// <summary>All open bundles as one.</summary>
public static class Assets
{
    /// <summary>The bundle in <see cref="App.bundlePath"/> that is always open.</summary>
    public const string BUILT_IN_FILE = "builtin.bundle";

    private static readonly List<Bundle> s_open = [];
    private static Bundle? s_builtIn;

    /// <summary>The entry at this path has new content.</summary>
    public static event Action<string>? reloaded;

    /// <summary>Opened at its first use; null while its file doesn't exist. The builder and tests may put another in its place.</summary>
    public static Bundle? builtIn
    {
        get
        {
            if (!s_builtIn && Path.Combine(App.bundlePath, BUILT_IN_FILE) is var file && File.Exists(file))
                s_builtIn = Bundle.Open(file);
            return s_builtIn.Alive();
        }
        set => s_builtIn = value;
    }

    /// <summary>In the order they are searched: the built-in one last.</summary>
    public static IReadOnlyList<Bundle> bundles => builtIn is { } last ? [.. s_open.Where(bundle => bundle != last), last] : [.. s_open];

    /// <summary>From the built-in bundle; the extension may be left out.</summary>
    public static T? BuiltIn<T>(string path) where T : class =>
        builtIn is { } bundle ? First(Candidates([bundle], path, typeof(T)), typeof(T)) as T : null;

    /// <summary>From any open bundle, by its path or by the end of it: "fx/spark", "spark".</summary>
    public static EngineObject? Find(string name, Type type) => First(Candidates(bundles, name, type), type);

    /// <inheritdoc cref="Find(string, Type)"/>
    public static T? Find<T>(string name) where T : EngineObject => Find(name, typeof(T)) as T;

    /// <summary>The paths of all entries of a kind in the open bundles.</summary>
    public static IEnumerable<string> Paths(AssetKind kind) =>
        bundles.SelectMany(bundle => bundle.paths.Where(path => bundle.KindOf(path) == kind));

    public static void Hold(Asset asset) => asset.holders++;

    public static void Release(Asset asset)
    {
        if (asset.holders > 0 && --asset.holders == 0 && asset)
            asset.RaiseUnused();
    }

    /// <summary>Lets every asset that nobody holds give up its memory. The result is their number.</summary>
    public static Loading<int> UnloadUnused() => Loading<int>.Start(() => 0, _ =>
    {
        List<Asset> unused = [];
        All(unused);
        unused.RemoveAll(asset => asset.holders > 0);
        unused.ForEach(asset => asset.RaiseUnused());
        return unused.Count;
    });

    /// <summary>All that exist of that type, also what no bundle holds: what code has made, and what stands inside a template.</summary>
    public static IEnumerable<T> Living<T>() where T : Asset => Asset.living.OfType<T>();

    /// <summary>Replaces the content of the list with all that is loaded from the bundles of that type.</summary>
    public static void All<T>(List<T> into)
    {
        into.Clear();
        into.AddRange(s_open.SelectMany(bundle => bundle.loaded).OfType<T>());
    }

    public static long Size(Asset asset) => asset.byteSize;

    internal static void Register(Bundle bundle) => s_open.Add(bundle);

    internal static void Unregister(Bundle bundle) => s_open.Remove(bundle);

    internal static void RaiseReloaded(string path) => Log.Raise(reloaded, path);

    /// <summary>The best first: data files can hold any type, so they come last; a shorter path is nearer to the name.</summary>
    internal static IEnumerable<(Bundle Bundle, BundleEntry Entry)> Candidates(IEnumerable<Bundle> among, string name, Type type) =>
        among.SelectMany(bundle => bundle.Matching(name).Select(entry => (Bundle: bundle, Entry: entry)))
            .Where(found => AssetReader.CanBe(found.Entry.Kind, type))
            .OrderBy(found => found.Entry.Kind is AssetKind.Data or AssetKind.Scene)
            .ThenBy(found => found.Entry.Path.Length);

    /// <summary>The plain names of the entries that could be of that type, for suggestions.</summary>
    internal static IEnumerable<string> Names(Type type) =>
        Enum.GetValues<AssetKind>().Where(kind => AssetReader.CanBe(kind, type)).SelectMany(Paths)
            .Select(path => Path.GetFileNameWithoutExtension(path));

    private static EngineObject? First(IEnumerable<(Bundle Bundle, BundleEntry Entry)> candidates, Type type) =>
        candidates.Select(found => found.Bundle.Load(found.Entry.Path, type)).FirstOrDefault(asset => asset);
}
