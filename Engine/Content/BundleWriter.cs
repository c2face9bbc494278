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
        List<byte[]> contents = [];
        byte[] index = Index(contents);
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(BundleFile.MAGIC);
        writer.Write(BundleFile.VERSION);
        writer.Write(index.Length);
        writer.Write(SHA256.HashData(index));
        writer.Write(index);
        contents.ForEach(writer.Write);
        return stream.ToArray();
    }

    /// <summary>Also lists what is to be written. Equal entries share their bytes, such as a picture that goes by two names.</summary>
    private byte[] Index(List<byte[]> contents)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        long end = 0;
        Dictionary<string, long> offsets = [];
        foreach ((string path, (AssetKind kind, byte[] bytes)) in m_entries)
        {
            byte[] hash = SHA256.HashData(bytes);
            string contentKey = Convert.ToHexString(hash);
            if (offsets.TryAdd(contentKey, end))
            {
                contents.Add(bytes);
                end += bytes.Length;
            }

            writer.Write(path);
            writer.Write((byte)kind);
            writer.Write(offsets[contentKey]);
            writer.Write(bytes.Length);
            writer.Write(hash);
        }

        return stream.ToArray();
    }
}
