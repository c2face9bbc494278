namespace Game.Content;

/// <summary>The standard reflected CRC-32, and the rule by which content files are summed with it.</summary>
public static class Crc32
{
    public const int BLOCK = 524288;

    private static readonly uint[] Table = [.. Enumerable.Range(0, 256).Select(TableEntry)];

    /// <summary>Goes on from <paramref name="crc"/>; 0 begins a sum.</summary>
    public static uint Get(uint crc, ReadOnlySpan<byte> bytes, int count)
    {
        crc = ~crc;
        foreach (byte value in bytes[..count])
            crc = Table[(byte)(crc ^ value)] ^ (crc >> 8);
        return ~crc;
    }

    /// <summary>Sums a short file whole, and of a longer one only what lies behind the last whole block.</summary>
    public static uint GetForFile(string path)
    {
        using FileStream file = File.OpenRead(path);
        byte[] tail = new byte[file.Length > BLOCK ? file.Length % BLOCK : file.Length];
        file.Position = file.Length - tail.Length;
        file.ReadExactly(tail);
        return Get(0, tail, tail.Length);
    }

    private static uint TableEntry(int index)
    {
        uint entry = (uint)index;
        for (int bit = 0; bit < 8; bit++)
            entry = (entry >> 1) ^ ((entry & 1) * 0xEDB88320);
        return entry;
    }
}
