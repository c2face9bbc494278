/*
 * The constructor reads the table directory and notes where each table starts; metrics and glyph
 * numbers are then read from the bytes on demand. Reads are big-endian and pass through one bounds
 * check, so a truncated file ends in InvalidDataException. Nothing is cached here: FontFace
 * remembers glyphs and advances, and OutlineReader uses the raw readers to find its way through
 * the outlines.
 */
using System.Buffers.Binary;
using System.Text;

namespace Engine;

/// <summary>The tables of a TrueType or OpenType file (of a collection: its first font), in font units.</summary>
internal sealed class FontFile
{
    private const int COLLECTION_TAG = 0x74746366;

    private readonly byte[] m_bytes;
    private readonly Dictionary<string, int> m_tables = [];
    private readonly int m_characterMap, m_metrics, m_metricCount;

    /// <exception cref="InvalidDataException">The bytes are no font, or one without a Unicode map.</exception>
    public FontFile(byte[] bytes)
    {
        m_bytes = bytes;
        // A collection holds the offset of its first font at byte 12; a single font has its
        // directory at 0.
        int directory = I32(0) == COLLECTION_TAG ? I32(12) : 0;
        for (int i = 0; i < U16(directory + 4); i++)
        {
            int record = directory + 12 + 16 * i;
            // Table offsets count from the start of the file, even in a collection, so the
            // directory is not added.
            m_tables[Tag(record)] = I32(record + 8);
        }

        int lines = Required("hhea");
        unitsPerEm = U16(Required("head") + 18);
        ascent = I16(lines + 4);
        // The file stores the descent as a negative number below the baseline; here it is turned
        // positive.
        descent = -I16(lines + 6);
        m_metricCount = U16(lines + 34);
        m_metrics = Required("hmtx");
        m_characterMap = FindCharacterMap();
    }

    public int unitsPerEm { get; }
    public int ascent { get; }
    public int descent { get; }

    /// <summary>Where a table starts, or 0 when the font has none of that name.</summary>
    public int Table(string tag) => m_tables.GetValueOrDefault(tag);

    /// <summary>
    /// Glyphs past the last metric share its advance: with 3 metrics, glyph 10 reads record 2.
    /// </summary>
    public int Advance(int glyph) => U16(m_metrics + 4 * Math.Min(glyph, m_metricCount - 1));

    /// <summary>The glyph of a character; 0, the font's box, when it has none.</summary>
    public int GlyphOf(int character) => U16(m_characterMap) == 12 ? GlyphInGroups(character) : GlyphInSegments(character);

    public byte U8(int at) => Slice(at, 1)[0];
    public int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(Slice(at, 2));
    public int I16(int at) => BinaryPrimitives.ReadInt16BigEndian(Slice(at, 2));
    public int I32(int at) => BinaryPrimitives.ReadInt32BigEndian(Slice(at, 4));
    public string Tag(int at) => Encoding.ASCII.GetString(Slice(at, 4));

    /// <summary>
    /// Subtracting from the length, rather than adding to the offset, keeps a huge offset from
    /// overflowing past the check.
    /// </summary>
    private ReadOnlySpan<byte> Slice(int at, int length) =>
        at >= 0 && at <= m_bytes.Length - length ? m_bytes.AsSpan(at, length) : throw new InvalidDataException("the font file ends early");

    private int Required(string tag) =>
        m_tables.TryGetValue(tag, out int at) ? at : throw new InvalidDataException($"the font has no table \"{tag}\"");

    private int FindCharacterMap()
    {
        int table = Required("cmap"), found = 0;
        for (int i = 0; i < U16(table + 2); i++)
        {
            int record = table + 4 + 8 * i, map = table + I32(record + 4);
            if (U16(record) is not (0 or 3))
                continue;
            // Format 12 wins at once because it also reaches characters above 0xFFFF; format 4 is
            // kept only as a fallback. GlyphOf relies on getting one of these two.
            if (U16(map) == 12)
                return map;
            if (U16(map) == 4)
                found = map;
        }
        return found != 0 ? found : throw new InvalidDataException("the font has no Unicode map");
    }

    private int GlyphInGroups(int character)
    {
        // A binary search, which needs the groups sorted by character. If a group runs from 65 to
        // 90 and begins at glyph 36, character 67 gives 36 + 67 - 65 = 38.
        for (int low = 0, high = I32(m_characterMap + 12) - 1; low <= high;)
        {
            int middle = (low + high) / 2, group = m_characterMap + 16 + 12 * middle;
            if (character < I32(group))
                high = middle - 1;
            else if (character > I32(group + 4))
                low = middle + 1;
            else
                return I32(group + 8) + character - I32(group);
        }
        return 0;
    }

    private int GlyphInSegments(int character)
    {
        // Four parallel arrays of stride bytes each: ends, then two spare bytes, starts, deltas
        // and range offsets. Segments are sorted by end, so the first end not below the character
        // decides.
        int stride = U16(m_characterMap + 6), ends = m_characterMap + 14;
        for (int end = ends; end < ends + stride; end += 2)
        {
            if (U16(end) < character)
                continue;
            int start = U16(end + stride + 2), delta = U16(end + 2 * stride + 2), range = end + 3 * stride + 2;
            if (character < start)
                return 0;
            // The sum wraps at 16 bits, which lets an unsigned delta count down: 65 + 65507
            // becomes 36.
            if (U16(range) == 0)
                return (character + delta) & 0xFFFF;
            // The range offset counts from its own place in the file. A 0 found there means no
            // glyph, so the delta must not be added.
            int glyph = U16(range + U16(range) + 2 * (character - start));
            return glyph == 0 ? 0 : (glyph + delta) & 0xFFFF;
        }
        return 0;
    }
}
