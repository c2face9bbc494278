/*
 * Reads horizontal pair adjustments straight from the bytes of a font's GPOS table. The
 * constructor walks from the kern features to their lookups and keeps the offsets of their pair
 * tables; the values stay in the file and are read on each call. Between tries those tables in
 * order, finding the first glyph through the table's coverage and then the value record by single
 * pair or by class. Offsets count from the start of the file, so 0 can stand for nothing found.
 */
using System.Numerics;

namespace Engine;

/// <summary>The pair adjustments of a font's "kern" feature.</summary>
internal sealed class PairKerning
{
    private const int PAIR_LOOKUP = 2, EXTENSION_LOOKUP = 9, X_ADVANCE = 4;

    private readonly FontFile m_file;
    private readonly List<int> m_tables = [];

    public PairKerning(FontFile file)
    {
        m_file = file;
        int positions = file.Table("GPOS");
        if (positions == 0)
            return;

        int features = positions + file.U16(positions + 6), lookups = positions + file.U16(positions + 8);
        // Several kern features can name the same lookup. The set keeps each once, and sorted,
        // because lookups apply in the order of their list, not of the features.
        var indices = new SortedSet<int>();
        for (int i = 0; i < file.U16(features); i++)
        {
            int record = features + 2 + 6 * i, feature = features + file.U16(record + 4);
            if (file.Tag(record) != "kern")
                continue;
            for (int k = 0; k < file.U16(feature + 2); k++)
                indices.Add(file.U16(feature + 4 + 2 * k));
        }
        foreach (int index in indices)
            AddLookup(lookups + file.U16(lookups + 2 + 2 * index));
    }

    /// <summary>Font units to add between two glyphs.</summary>
    public int Between(int first, int second)
    {
        foreach (int table in m_tables)
        {
            int covered = Covered(table + m_file.U16(table + 2), first);
            if (covered < 0 || (m_file.U16(table + 4) & X_ADVANCE) == 0)
                continue;
            // A class table yields a record for any second glyph, if only with zeros, and so ends
            // the search; a pair list without this pair lets the next table try.
            int values = m_file.U16(table) == 1 ? FindPair(table, covered, second) : FindClassPair(table, first, second);
            // Skips the fields before the advance: format 5 has one of them, as 5 & 3 keeps one
            // bit, so the advance lies 2 bytes in.
            if (values != 0)
                return m_file.I16(values + SizeOf(m_file.U16(table + 4) & (X_ADVANCE - 1)));
        }
        return 0;
    }

    private static int SizeOf(int valueFormat) => 2 * BitOperations.PopCount((uint)valueFormat);

    private int PairSize(int table) => SizeOf(m_file.U16(table + 4)) + SizeOf(m_file.U16(table + 6));

    private void AddLookup(int lookup)
    {
        for (int i = 0; i < m_file.U16(lookup + 4); i++)
        {
            int table = lookup + m_file.U16(lookup + 6 + 2 * i);
            // An extension only points on to the real table, by a 32-bit offset from itself.
            if (m_file.U16(lookup) == PAIR_LOOKUP)
                m_tables.Add(table);
            else if (m_file.U16(lookup) == EXTENSION_LOOKUP && m_file.U16(table + 2) == PAIR_LOOKUP)
                m_tables.Add(table + m_file.I32(table + 4));
        }
    }

    private int FindPair(int table, int covered, int second)
    {
        int set = table + m_file.U16(table + 10 + 2 * covered);
        int record = Search(set, 2 + PairSize(table), 0, second);
        return record == 0 ? 0 : record + 2;
    }

    private int FindClassPair(int table, int first, int second)
    {
        int row = ClassOf(table + m_file.U16(table + 8), first), column = ClassOf(table + m_file.U16(table + 10), second);
        // Row by row: with 10 columns, row 3 and column 4 give record 34.
        return table + 16 + (row * m_file.U16(table + 14) + column) * PairSize(table);
    }

    private int Covered(int coverage, int glyph)
    {
        bool ranges = m_file.U16(coverage) == 2;
        int record = Search(coverage + 2, ranges ? 6 : 2, ranges ? 2 : 0, glyph);
        if (record == 0)
            return -1;
        // The index counts through all ranges: glyph 12 in a range from 10 whose first index is 5
        // gives 7.
        return ranges ? m_file.U16(record + 4) + glyph - m_file.U16(record) : (record - coverage - 4) / 2;
    }

    private int ClassOf(int classes, int glyph)
    {
        if (m_file.U16(classes) == 1)
        {
            int index = glyph - m_file.U16(classes + 2);
            return index >= 0 && index < m_file.U16(classes + 4) ? m_file.U16(classes + 6 + 2 * index) : 0;
        }
        // Glyphs that no range lists belong to class 0.
        int record = Search(classes + 2, 6, 2, glyph);
        return record == 0 ? 0 : m_file.U16(record + 4);
    }

    /// <summary>In a counted list of sorted records, the one whose first and last glyph enclose <paramref name="glyph"/>; else 0.</summary>
    private int Search(int list, int recordSize, int lastGlyphOffset, int glyph)
    {
        for (int low = 0, high = m_file.U16(list) - 1; low <= high;)
        {
            int middle = (low + high) / 2, record = list + 2 + recordSize * middle;
            if (glyph < m_file.U16(record))
                high = middle - 1;
            else if (glyph > m_file.U16(record + lastGlyphOffset))
                low = middle + 1;
            else
                return record;
        }
        return 0;
    }
}
