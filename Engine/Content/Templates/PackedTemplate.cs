/*
 * Converts a tag tree to bytes and back by way of four tables: texts, palette, attributes and
 * tags. Rows refer to other rows by number, and only to tables or rows that come earlier, so
 * Unpack needs a single pass. Pack first numbers everything in memory and then writes the tables.
 * The two methods have to agree on the order of tables and of the numbers in each row, as the
 * bytes carry no names or markers for them.
 */
namespace Engine;

/// <summary>
/// A template as a bundle stores it: its tags with all defines expanded, and the colour tokens. Equal texts, attributes and tags are
/// stored and unpacked once, so the fortieth card of a page costs one number. Unpacked tags are shared, and must not be changed.
/// </summary>
public sealed record PackedTemplate(Tag root, IReadOnlyDictionary<string, Color> palette)
{
    public static PackedTemplate Unpack(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        List<string> texts = Table<string>(_ => reader.ReadString());
        Dictionary<string, Color> palette = [];
        // The index is evaluated before the colour, so the name's number is read first and then r,
        // g, b and a, just as Pack writes them.
        for (int count = Number(); count > 0; count--)
            palette[texts[Number()]] = new Color(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
        List<TagAttribute> attributes = Table<TagAttribute>(_ => new(texts[Number()], texts[Number()], ReadPlace()));
        // A tag's row follows those of its children, so the last row is the root.
        return new PackedTemplate(Table<Tag>(ReadTag)[^1], palette);

        int Number() => reader.Read7BitEncodedInt();

        Place ReadPlace() => new(texts[Number()], Number());

        Tag ReadTag(List<Tag> earlier)
        {
            var tag = new Tag(texts[Number()], ReadPlace());
            for (int count = Number(); count > 0; count--)
                tag.attributes.Add(attributes[Number()]);
            for (int count = Number(); count > 0; count--)
                tag.children.Add(earlier[Number()]);
            return tag;
        }

        // Hands the rows read so far to the reader, which is how ReadTag finds its children.
        List<T> Table<T>(Func<List<T>, T> read)
        {
            List<T> rows = [];
            for (int count = Number(); count > 0; count--)
                rows.Add(read(rows));
            return rows;
        }
    }

    public byte[] Pack()
    {
        OrderedDictionary<string, int> texts = [];
        OrderedDictionary<int[], int> attributes = new(new RowComparer()), tags = new(new RowComparer());
        NumberOfTag(root);
        // The texts are written first, so each palette name needs its number by now; one added
        // later would point past the end of the stored table.
        foreach (string name in palette.Keys)
            Text(name);

        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        WriteTable(texts.Keys, writer.Write);
        WriteTable([.. palette.Keys], name =>
        {
            writer.Write7BitEncodedInt(Text(name));
            Array.ForEach([palette[name].r, palette[name].g, palette[name].b, palette[name].a], writer.Write);
        });
        WriteTable(attributes.Keys, WriteRow);
        WriteTable(tags.Keys, WriteRow);
        return stream.ToArray();

        int Text(string text) => NumberIn(texts, text);

        // The place is part of the row, so equal attributes from different lines remain separate.
        int NumberOfAttribute(TagAttribute attribute) =>
            NumberIn(attributes, [Text(attribute.name), Text(attribute.value), Text(attribute.place.file), attribute.place.line]);

        // Children get their numbers first, so the root is the last.
        int NumberOfTag(Tag tag) => NumberIn(tags,
        [
            Text(tag.name), Text(tag.place.file), tag.place.line,
            tag.attributes.Count, .. tag.attributes.Select(NumberOfAttribute),
            tag.children.Count, .. tag.children.Select(NumberOfTag),
        ]);

        // A tag without attributes and children takes five numbers: name, file, line, 0 and 0.
        void WriteRow(int[] row) => Array.ForEach(row, writer.Write7BitEncodedInt);

        void WriteTable<T>(ICollection<T> rows, Action<T> write)
        {
            writer.Write7BitEncodedInt(rows.Count);
            foreach (T row in rows)
                write(row);
        }
    }

    /// <summary>
    /// Numbers count up from 0 in the order of insertion and nothing is removed, so a row's number
    /// is also its position in the written table.
    /// </summary>
    private static int NumberIn<T>(OrderedDictionary<T, int> table, T row) where T : notnull
    {
        table.TryAdd(row, table.Count);
        return table[row];
    }

    /// <summary>
    /// Arrays compare by reference on their own; comparing their contents is what lets equal rows
    /// share a number.
    /// </summary>
    private sealed class RowComparer : IEqualityComparer<int[]>
    {
        public bool Equals(int[]? a, int[]? b) => a.AsSpan().SequenceEqual(b);

        public int GetHashCode(int[] row) => row.Aggregate(0, HashCode.Combine);
    }
}
