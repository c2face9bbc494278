namespace Engine;

/// <summary>An open archive of assets. Paths ignore case, and each loads once: later loads give the same object.</summary>
public sealed class Bundle : EngineObject
{
    private readonly Dictionary<string, EngineObject> m_loaded = [];
    private readonly HashSet<string> m_making = [];
    private readonly Dictionary<string, byte[]> m_replaced = [];
    private readonly Dictionary<BundleEntry, Task<object>> m_decodingAhead = [];
    private BundleFile m_file = null!;
    private Dictionary<string, BundleEntry> m_entries = null!;
    private ILookup<string, BundleEntry> m_byName = null!;

    private Bundle(BundleFile file)
    {
        name = Path.GetFileName(file.file);
        Use(file);
        Assets.Register(this);
    }

    /// <summary>In packed order, lower-case.</summary>
    public IReadOnlyList<string> paths { get; private set; } = [];

    public string file => m_file.file;

    internal IEnumerable<EngineObject> loaded => m_loaded.Values.Where(asset => asset);

    /// <summary>Null, and a log line that names the fault, when the file is missing or damaged.</summary>
    public static Bundle? Open(string file) => Logged(() => new Bundle(BundleFile.Open(file)));

    public static Loading<Bundle> OpenAsync(string file) =>
        Loading<Bundle>.Start(() => BundleFile.Open(file), opened => new Bundle(opened));

    /// <param name="withObjects">Also destroys what was loaded from it.</param>
    public void Close(bool withObjects)
    {
        foreach (EngineObject asset in withObjects ? loaded.ToArray() : [])
            DestroyNow(asset);
        DestroyNow(this);
    }

    public bool Has(string path) => exists && m_entries.ContainsKey(path);

    public AssetKind? KindOf(string path) => m_entries.GetValueOrDefault(path)?.Kind;

    /// <summary>
    /// Null when there is no such entry, or it is of another type. A template answers a component type with that component of its root.
    /// </summary>
    public EngineObject? Load(string path, Type type) => Has(path) ? As(Logged(() => Obtain(m_entries[path], null)), type) : null;

    public T? Load<T>(string path) where T : EngineObject => Load(path, typeof(T)) as T;

    public Loading<EngineObject> LoadAsync(string path, Type type)
    {
        BundleEntry? entry = Has(path) ? m_entries[path] : null;
        bool wanted = entry is not null && !Cached(entry);
        return Loading<EngineObject>.Start(
            () => wanted ? Decode(entry!) : null,
            decoded => entry is not null && exists ? As(Obtain(entry, decoded), type)
            : throw new ContentException($"The bundle \"{name}\" has no \"{path}\"."));
    }

    /// <summary>Begins to read and decode an entry on a worker, so that loading it later costs the main thread little.</summary>
    public void DecodeAhead(string path)
    {
        if (Has(path) && m_entries[path] is var entry && !Cached(entry) && !m_decodingAhead.ContainsKey(entry))
            m_decodingAhead[entry] = Task.Run(() => Decode(entry));
    }

    /// <summary>The entry as it is stored, checked against its hash.</summary>
    /// <exception cref="ContentException">Missing or damaged.</exception>
    public byte[] ReadBytes(string path) =>
        m_entries.GetValueOrDefault(path) is { } entry ? Named(entry, () => Read(entry))
            : throw new ContentException($"The bundle \"{name}\" has no \"{path}\".");

    /// <summary>Hot reload: opens the file anew and renews what has changed in it.</summary>
    public void Refresh()
    {
        if (Logged(() => BundleFile.Open(file)) is not { } newer)
            return;
        BundleFile older = m_file;
        Dictionary<string, BundleEntry> before = m_entries;
        Use(newer);
        older.Dispose();
        foreach (BundleEntry entry in newer.entries.Where(entry => !entry.Hash.AsSpan()
            .SequenceEqual(before.GetValueOrDefault(entry.Path)?.Hash)))
        {
            if (!m_replaced.Remove(entry.Path, out byte[]? early) || !early.AsSpan().SequenceEqual(Logged(() => ReadBytes(entry.Path))))
                Renew(entry);
        }
    }

    /// <summary>Hot reload: these bytes stand for the entry until the file brings newer ones.</summary>
    internal void Replace(string path, byte[] bytes)
    {
        m_replaced[m_entries[path].Path] = bytes;
        Renew(m_entries[path]);
    }

    internal void Forget(EngineObject made)
    {
        foreach ((string path, EngineObject known) in m_loaded)
        {
            if (ReferenceEquals(known, made))
                m_loaded.Remove(path);
        }
    }

    /// <summary>The entries that a short name can mean: it is their path or its end, with or without extension.</summary>
    internal IEnumerable<BundleEntry> Matching(string shortName)
    {
        string plain = shortName[(shortName.LastIndexOf('/') + 1)..];
        return m_byName[plain].Where(entry => EndsWithName(Path.ChangeExtension(entry.Path, null)))
            .Concat(m_byName[Path.GetFileNameWithoutExtension(plain)].Where(entry => EndsWithName(entry.Path)))
            .Distinct();

        bool EndsWithName(string path) =>
            path.EndsWith(shortName, StringComparison.OrdinalIgnoreCase)
                && (path.Length == shortName.Length || path[^(shortName.Length + 1)] == '/');
    }

    internal override void Remove()
    {
        Assets.Unregister(this);
        m_file.Dispose();
        m_loaded.Clear();
        m_decodingAhead.Clear();
        base.Remove();
    }

    private static EngineObject? As(EngineObject? asset, Type type) =>
        type.IsInstanceOfType(asset) ? asset : (asset as SceneObject)?.Get(type);

    private static T? Logged<T>(Func<T?> attempt) where T : class
    {
        try
        {
            return attempt();
        }
        catch (ContentException error)
        {
            Log.Write(LogKind.Error, error.Message);
            return null;
        }
    }

    private void Use(BundleFile file)
    {
        m_file = file;
        m_decodingAhead.Clear();
        paths = [.. file.entries.Select(entry => entry.Path)];
        m_entries = file.entries.DistinctBy(entry => entry.Path, StringComparer.OrdinalIgnoreCase)
            .ToDictionary(entry => entry.Path, StringComparer.OrdinalIgnoreCase);
        m_byName = file.entries.ToLookup(entry => Path.GetFileNameWithoutExtension(entry.Path), StringComparer.OrdinalIgnoreCase);
    }

    private EngineObject? Cached(BundleEntry entry) => m_loaded.GetValueOrDefault(entry.Path).Alive();

    private byte[] Read(BundleEntry entry) => m_replaced.GetValueOrDefault(entry.Path) ?? m_file.Read(entry);

    private object Decode(BundleEntry entry) => Named(entry, () => AssetReader.For(entry.Kind).Decode(Read(entry)));

    /// <summary>Where nothing is drawn, none may ever ask for the pixels, and a check of the content must hear their faults now.</summary>
    private object DecodeLater(BundleEntry entry) => Backend.headless
        ? Decode(entry)
        : Named(entry, () => AssetReader.For(entry.Kind).DecodeLater(() => Read(entry), entry.Path));

    private EngineObject Obtain(BundleEntry entry, object? decoded)
    {
        if (Cached(entry) is { } cached)
            return cached;
        if (!m_making.Add(entry.Path))
            throw new ContentException($"\"{entry.Path}\" refers to itself.");

        var report = new ContentReport();
        try
        {
            m_decodingAhead.Remove(entry, out Task<object>? ahead);
            decoded ??= ahead?.GetAwaiter().GetResult() ?? DecodeLater(entry);
            EngineObject made = m_loaded[entry.Path] = Named(entry, () => AssetReader.For(entry.Kind).Make(decoded, entry.Path, report));
            if (made.name.Length == 0)
                made.name = Path.GetFileNameWithoutExtension(entry.Path);
            if (made is Asset asset)
            {
                asset.path = entry.Path;
                asset.RaiseEnable();
            }

            return made;
        }
        finally
        {
            m_making.Remove(entry.Path);
            report.WriteToLog();
        }
    }

    private void Renew(BundleEntry entry)
    {
        if (Cached(entry) is { } living)
        {
            if (Logged(() => Decode(entry)) is not { } decoded)
                return;
            var report = new ContentReport();
            Logged(() => Named(entry, () => AssetReader.For(entry.Kind).Reload(living, decoded, entry.Path, report)
                || m_loaded.Remove(entry.Path) ? living : null));
            report.WriteToLog();

            // Whoever keeps a table asks for it anew only when the old one is gone.
            if (entry.Kind == AssetKind.Data)
                DestroyNow(living);
        }

        Assets.RaiseReloaded(entry.Path);
    }

    /// <summary>Whatever goes wrong with an entry comes out as one error that names it.</summary>
    private T Named<T>(BundleEntry entry, Func<T> attempt)
    {
        try
        {
            return attempt();
        }
        catch (Exception error)
        {
            throw new ContentException(
                $"\"{entry.Path}\" of the bundle \"{name}\" can't be read: {error.GetBaseException().Message}", error);
        }
    }
}
