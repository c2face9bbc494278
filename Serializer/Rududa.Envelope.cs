using System.Buffers.Binary;

namespace Serializer;

public static partial class Rududa
{
    private const int ENVELOPE_SIZE = HeaderSize + sizeof(int);

    private static FormatFlags s_formatFlags = FormatFlags.LZ4Compression;

    /// <summary>The second byte of every stored value.</summary>
    [Flags]
    private enum FormatFlags : byte
    {
        None = 0,
        LZ4Compression = 1,
    }

    /// <summary>Whether written values carry the compression flag. Their payload stays raw while no hook is installed.</summary>
    public static bool LZ4Compression
    {
        get => s_formatFlags == FormatFlags.LZ4Compression;
        set => s_formatFlags = value ? FormatFlags.LZ4Compression : FormatFlags.None;
    }

    /// <summary>(bytes, offset, count) to the compressed block. Installing it changes the format for every reader.</summary>
    public static Func<byte[], int, int, byte[]>? LZ4EncodeFunc { get; set; }

    /// <summary>(bytes, offset, count, raw length) to the raw payload.</summary>
    public static Func<byte[], int, int, int, byte[]>? LZ4DecodeFunc { get; set; }

    public static void WriteHeader(byte[] data, ref int index)
    {
        data[index++] = Version;
        data[index++] = (byte)s_formatFlags;
    }

    /// <summary>Packs a stored value as header, raw length and block; without a hook it is returned as it is.</summary>
    public static byte[] LZ4Encode(byte[] data)
    {
        if (LZ4EncodeFunc is not { } encode)
            return data;

        byte[] block = encode(data, HeaderSize, data.Length - HeaderSize);
        byte[] packed = new byte[ENVELOPE_SIZE + block.Length];
        int index = 0;
        WriteHeader(packed, ref index);
        BinaryPrimitives.WriteInt32LittleEndian(packed.AsSpan(index), data.Length - HeaderSize);
        block.CopyTo(packed, ENVELOPE_SIZE);
        return packed;
    }

    /// <summary>Undoes <see cref="LZ4Encode"/>. The header stays in front, because strings align to the whole array.</summary>
    public static byte[] LZ4Decode(byte[] data)
    {
        if (LZ4DecodeFunc is not { } decode)
            return data;
        if (data.Length < ENVELOPE_SIZE)
            throw Reader.OutOfRange();

        int rawLength = BinaryPrimitives.ReadInt32LittleEndian(data.AsSpan(HeaderSize));
        return [data[0], data[1], .. decode(data, ENVELOPE_SIZE, data.Length - ENVELOPE_SIZE, rawLength)];
    }
}
