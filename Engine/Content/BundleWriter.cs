using System.Security.Cryptography;

namespace Engine;

/// <summary>Packs entries into the bytes of a bundle. The same entries give the same bytes.</summary>
public sealed class BundleWriter
{
    private readonly OrderedDictionary<string, (AssetKind Kind, byte[] Bytes)> m_entries = [];

    /// <returns>False when the path is taken; the first entry stays.</returns>
    public bool Add(string path, AssetKind kind, byte[] bytes) => m_entries.TryAdd(path.ToLowerInvariant(), (kind, bytes));

    public byte[] ToArray()
    {
        byte[] index = Index();
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(BundleFile.MAGIC);
        writer.Write(BundleFile.VERSION);
        writer.Write(index.Length);
        writer.Write(SHA256.HashData(index));
        writer.Write(index);
        foreach ((_, byte[] bytes) in m_entries.Values)
            writer.Write(bytes);
        return stream.ToArray();
    }

    private byte[] Index()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        long offset = 0;
        foreach ((string path, (AssetKind kind, byte[] bytes)) in m_entries)
        {
            writer.Write(path);
            writer.Write((byte)kind);
            writer.Write(offset);
            writer.Write(bytes.Length);
            writer.Write(SHA256.HashData(bytes));
            offset += bytes.Length;
        }

        return stream.ToArray();
    }
}
