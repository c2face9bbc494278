namespace Engine;

/// <summary>Turns the bytes of one kind of bundle entry into an object. Each subclass is found by itself.</summary>
public abstract class AssetReader(AssetKind kind, Type makes)
{
    private static readonly Dictionary<AssetKind, AssetReader> s_readers =
        TypeCatalog.CreateAll<AssetReader>(typeof(AssetReader).Assembly).ToDictionary(reader => reader.kind);

    public AssetKind kind { get; } = kind;

    /// <summary>The slow part, which may run on a worker: it touches no engine object. Throws on bad bytes.</summary>
    public virtual object Decode(byte[] bytes) => bytes;

    /// <summary>
    /// For a load that the main thread waits for: may leave the slow part to a worker, and answer with what stands for it.
    /// </summary>
    /// <param name="read">Gives the bytes, on any thread.</param>
    public virtual object DecodeLater(Func<byte[]> read, string path) => Decode(read());

    /// <summary>On the main thread. Faults that leave a usable object go into the report; others are thrown.</summary>
    public abstract EngineObject Make(object decoded, string path, ContentReport report);

    /// <summary>Hot reload: puts new content into the living object. False: the next load makes a new one instead.</summary>
    public virtual bool Reload(EngineObject living, object decoded, string path, ContentReport report) => false;

    public static AssetReader For(AssetKind kind) =>
        s_readers.GetValueOrDefault(kind) ?? throw new ContentException($"nothing reads the kind {kind}");

    /// <summary>Whether an entry of that kind can answer a request for that type.</summary>
    internal static bool CanBe(AssetKind kind, Type type) => s_readers.GetValueOrDefault(kind) is { } reader && reader.CanBe(type);

    private bool CanBe(Type type) =>
        type.IsAssignableFrom(makes) || makes.IsAssignableFrom(type)
            || (makes == typeof(SceneObject) && typeof(Component).IsAssignableFrom(type));
}
