using System.Security.Cryptography;

namespace Game.Core;

/// <summary>
/// The checksums of the contents that a record's files may have, in a small file beside them. A flipped bit often reads as another number,
/// so the serializer alone can't tell. The list ends with its own checksum: damage to it must not condemn a sound record.
/// </summary>
internal static class RecordSums
{
    private const int SIZE = SHA256.HashSizeInBytes;

    public static string Of(ReadOnlySpan<byte> content) => Convert.ToHexString(SHA256.HashData(content));

    /// <summary>Empty when there is no sound list.</summary>
    public static string[] Read(string path)
    {
        byte[] bytes = File.Exists(path) ? File.ReadAllBytes(path) : [];
        return bytes.Length >= SIZE && Of(bytes.AsSpan(..^SIZE)) == Convert.ToHexString(bytes.AsSpan(^SIZE))
            ? [.. bytes[..^SIZE].Chunk(SIZE).Select(sum => Convert.ToHexString(sum))]
            : [];
    }

    public static byte[] Pack(IEnumerable<string> sums)
    {
        byte[] list = Convert.FromHexString(string.Concat(sums.Distinct()));
        return [.. list, .. SHA256.HashData(list)];
    }
}
