using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Game.Foundation;

/// <summary>Packs bytes into one block of the LZ4 format: runs of literals, each followed by a reference to earlier bytes.</summary>
public static class Lz4Block
{
    private const int MIN_MATCH = 4;
    private const int NIBBLE = 15;
    private const int HASH_BITS = 14;

    // The format lets decoders copy blindly near the end: no match starts in the last 12 bytes or reaches into the last 5.
    private const int NO_MATCH_START = 12;
    private const int LAST_LITERALS = 5;

    public static byte[] Encode(ReadOnlySpan<byte> source)
    {
        var output = new List<byte>(source.Length / 4);
        var lastSeenAt = new int[1 << HASH_BITS];
        int literalsStart = 0;
        for (int index = 1; index < source.Length - NO_MATCH_START;)
        {
            ref int slot = ref lastSeenAt[(MemoryMarshal.Read<uint>(source[index..]) * 2654435761) >> (32 - HASH_BITS)];
            int distance = index - slot;
            int length = distance > ushort.MaxValue ? 0 : source[index..^LAST_LITERALS].CommonPrefixLength(source[slot..]);
            slot = index;
            if (length < MIN_MATCH)
            {
                index++;
                continue;
            }

            WriteLiterals(output, source[literalsStart..index], length - MIN_MATCH);
            output.Add((byte)distance);
            output.Add((byte)(distance >> 8));
            WriteLongLength(output, length - MIN_MATCH);
            literalsStart = index += length;
        }

        WriteLiterals(output, source[literalsStart..], 0);
        return [.. output];
    }

    /// <summary>Unpacks a block. It doesn't say how long it is, so whatever lies beyond <paramref name="limit"/> bytes is left out.</summary>
    /// <exception cref="InvalidDataException">The block is damaged.</exception>
    public static byte[] Decode(ReadOnlySpan<byte> block, int limit)
    {
        var output = new List<byte>();
        while (!block.IsEmpty && output.Count < limit)
        {
            int token = Take(ref block, 1)[0];
            ReadOnlySpan<byte> literals = Take(ref block, ReadLength(ref block, token >> 4));
            output.AddRange(literals[..Math.Min(literals.Length, limit - output.Count)]);
            if (block.IsEmpty || output.Count == limit)
                break;

            int distance = BinaryPrimitives.ReadUInt16LittleEndian(Take(ref block, sizeof(ushort)));
            if (distance == 0 || distance > output.Count)
                throw new InvalidDataException("A match lies before the start of the block");
            for (long left = MIN_MATCH + ReadLength(ref block, token & NIBBLE); left > 0 && output.Count < limit; left--)
                output.Add(output[^distance]);
        }

        return [.. output];
    }

    private static ReadOnlySpan<byte> Take(scoped ref ReadOnlySpan<byte> block, long count)
    {
        ReadOnlySpan<byte> taken = count <= block.Length ? block[..(int)count] : throw new InvalidDataException("The block is cut short");
        block = block[taken.Length..];
        return taken;
    }

    private static long ReadLength(scoped ref ReadOnlySpan<byte> block, int nibble)
    {
        long length = nibble;
        for (int more = nibble == NIBBLE ? byte.MaxValue : 0; more == byte.MaxValue; length += more)
            more = Take(ref block, 1)[0];
        return length;
    }

    private static void WriteLiterals(List<byte> output, ReadOnlySpan<byte> literals, int matchLength)
    {
        output.Add((byte)((Math.Min(literals.Length, NIBBLE) << 4) | Math.Min(matchLength, NIBBLE)));
        WriteLongLength(output, literals.Length);
        output.AddRange(literals);
    }

    /// <summary>What didn't fit the token's four bits follows in bytes, up to the first one below 255.</summary>
    private static void WriteLongLength(List<byte> output, int length)
    {
        for (int rest = length - NIBBLE; rest >= 0; rest -= byte.MaxValue)
            output.Add((byte)Math.Min(rest, byte.MaxValue));
    }
}
