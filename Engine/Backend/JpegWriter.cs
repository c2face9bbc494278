/*
 * Turns a picture into a JPEG file held in memory. Encode writes the header, then walks the
 * picture in squares of 8 x 8 and codes brightness and two colour differences for each in turn.
 * Block transforms and rounds the samples, Value turns each number into a code and its extra bits,
 * and Bits packs these into bytes. The order of blocks matters, because each mean is stored as the
 * difference from the last one of its channel.
 */
namespace Engine;

/// <summary>
/// Writes baseline JPEG with full colour resolution. Its Huffman codes have one length each: files come out larger than with
/// tuned tables, but every reader takes them and no table has to be carried.
/// </summary>
internal sealed class JpegWriter
{
    private const int SIDE = 8, DC_CODE_BITS = 4, AC_CODE_BITS = 8;
    private const byte END_OF_BLOCK = 0x00, SIXTEEN_ZEROS = 0xF0;

    /// <summary>
    /// Walks the diagonals in alternating directions: 0, 1, 8, 16, 9, 2 and so on.
    /// </summary>
    private static readonly int[] s_zigzag =
        [.. Enumerable.Range(0, SIDE * SIDE).OrderBy(Diagonal).ThenBy(i => Diagonal(i) % 2 == 0 ? -i : i)];
    /// <summary>
    /// The row is the frequency, the column the position within the block.
    /// </summary>
    private static readonly float[] s_waves = [.. Enumerable.Range(0, SIDE * SIDE).Select(Wave)];
    private static readonly byte[] s_dcSymbols = [.. Enumerable.Range(0, 12).Select(size => (byte)size)];
    /// <summary>
    /// The high half of a symbol counts zeros from 0 to 15, the low half is a size from 1 to 10. A
    /// symbol's index here is its code.
    /// </summary>
    private static readonly byte[] s_acSymbols =
        [END_OF_BLOCK, SIXTEEN_ZEROS, .. Enumerable.Range(0, 160).Select(i => (byte)(i / 10 << 4 | i % 10 + 1))];

    private readonly List<byte> m_file = [0xFF, 0xD8];
    private readonly byte[] m_steps;
    private readonly int[] m_lastMeans = new int[3];
    /// <summary>
    /// Only the lowest m_bitCount bits still wait to be written; older ones above them are ignored.
    /// </summary>
    private int m_bits, m_bitCount;

    private JpegWriter(int quality)
    {
        quality = Math.Clamp(quality, 1, 100);
        // Quality 25 doubles the steps, 50 keeps them, 75 halves them; at 100 the factor is 0 and
        // the clamp makes each step 1.
        float coarseness = quality < 50 ? 50f / quality : 2 - quality / 50f;
        // Kept in zigzag order, as the file stores them and as Block reads them.
        m_steps = [.. s_zigzag.Select(i => (byte)Math.Clamp((12 + 7 * Diagonal(i)) * coarseness, 1, 255))];
    }

    public static byte[] Encode(Picture32 picture, int quality)
    {
        var writer = new JpegWriter(quality);
        writer.Header(picture.width, picture.height);
        for (int y = 0; y < picture.height; y += SIDE)
        {
            for (int x = 0; x < picture.width; x += SIDE)
            {
                for (int channel = 0; channel < 3; channel++)
                    writer.Block(picture, x, y, channel);
            }
        }
        // Fills the last byte with ones. With 3 bits waiting, 5 of these complete the byte and the
        // rest are dropped; with none waiting, nothing is written.
        writer.Bits(0x7F, 7);
        return [.. writer.m_file, 0xFF, 0xD9];
    }

    private static int Diagonal(int index) => index / SIDE + index % SIDE;

    private static float Wave(int index) =>
        MathF.Cos((2 * (index % SIDE) + 1) * (index / SIDE) * MathF.PI / 16) * (index < SIDE ? MathF.Sqrt(0.125f) : 0.5f);

    private static float Channel(Color32 c, int channel) => channel switch
    {
        0 => 0.299f * c.r + 0.587f * c.g + 0.114f * c.b - 128,
        1 => -0.1687f * c.r - 0.3313f * c.g + 0.5f * c.b,
        _ => 0.5f * c.r - 0.4187f * c.g - 0.0813f * c.b,
    };

    /// <summary>The cosine transform of each row, stored as a column; twice gives the transform of the block.</summary>
    private static void TransformRows(ReadOnlySpan<float> from, Span<float> to)
    {
        to.Clear();
        for (int i = 0; i < to.Length; i++)
        {
            // Row i % 8 of the source ends up in column i % 8, and the frequency i / 8 becomes the
            // row.
            for (int x = 0; x < SIDE; x++)
                to[i] += from[i % SIDE * SIDE + x] * s_waves[i / SIDE * SIDE + x];
        }
    }

    private void Header(int width, int height)
    {
        Segment(0xE0, [.. "JFIF\0"u8, 1, 1, 0, 0, 1, 0, 1, 0, 0]);
        Segment(0xDB, [0, .. m_steps]);
        Segment(0xC0, [8, (byte)(height >> 8), (byte)height, (byte)(width >> 8), (byte)width, 3, 1, 0x11, 0, 2, 0x11, 0, 3, 0x11, 0]);
        Table(0x00, DC_CODE_BITS, s_dcSymbols);
        Table(0x10, AC_CODE_BITS, s_acSymbols);
        Segment(0xDA, [3, 1, 0, 2, 0, 3, 0, 0, 63, 0]);
    }

    private void Table(byte kind, int codeBits, byte[] symbols)
    {
        byte[] counts = new byte[16];
        // Entry n - 1 counts the codes of n bits. With a single length, readers number the codes
        // 0, 1, 2 in symbol order, which is why an index can serve as the code.
        counts[codeBits - 1] = (byte)symbols.Length;
        Segment(0xC4, [kind, .. counts, .. symbols]);
    }

    /// <summary>
    /// The stored length includes its own two bytes but not the marker.
    /// </summary>
    private void Segment(byte marker, byte[] body) =>
        m_file.AddRange([0xFF, marker, (byte)(body.Length + 2 >> 8), (byte)(body.Length + 2), .. body]);

    private void Block(Picture32 picture, int left, int top, int channel)
    {
        Span<float> block = stackalloc float[SIDE * SIDE], turned = stackalloc float[SIDE * SIDE];
        // Past the right or lower edge the last pixel repeats: in a picture 10 wide, the second
        // block reads columns 8, 9, 9, 9 and so on.
        for (int i = 0; i < block.Length; i++)
            block[i] =
                Channel(picture[Math.Min(left + i % SIDE, picture.width - 1), Math.Min(top + i / SIDE, picture.height - 1)], channel);
        TransformRows(block, turned);
        TransformRows(turned, block);

        int mean = (int)MathF.Round(block[0] / m_steps[0]);
        Value(s_dcSymbols, DC_CODE_BITS, 0, mean - m_lastMeans[channel]);
        m_lastMeans[channel] = mean;
        int zeros = 0;
        for (int i = 1; i < block.Length; i++)
        {
            int value = (int)MathF.Round(block[s_zigzag[i]] / m_steps[i]);
            if (value == 0)
            {
                zeros++;
                continue;
            }
            // With 20 zeros before a 3, this writes one symbol for sixteen, then 0x42: four zeros
            // and a size of 2.
            for (; zeros > 15; zeros -= 16)
                Value(s_acSymbols, AC_CODE_BITS, 15, 0);
            Value(s_acSymbols, AC_CODE_BITS, zeros, value);
            zeros = 0;
        }
        // A block whose last coefficient isn't zero is already full and gets no end symbol.
        if (zeros > 0)
            Value(s_acSymbols, AC_CODE_BITS, 0, 0);
    }

    private void Value(byte[] symbols, int codeBits, int zerosBefore, int value)
    {
        int size = 32 - int.LeadingZeroCount(Math.Abs(value));
        Bits(Array.IndexOf(symbols, (byte)(zerosBefore << 4 | size)), codeBits);
        // A negative number is stored as the inverted bits of its amount: 5 is 101, and -5 becomes
        // -6, whose lowest three bits are 010.
        Bits(value < 0 ? value - 1 : value, size);
    }

    private void Bits(int value, int count)
    {
        m_bits = m_bits << count | value & (1 << count) - 1;
        for (m_bitCount += count; m_bitCount >= 8; m_bitCount -= 8)
        {
            m_file.Add((byte)(m_bits >> m_bitCount - 8));
            if (m_file[^1] == 0xFF)
                m_file.Add(0); // or it would read as a marker
        }
    }
}
