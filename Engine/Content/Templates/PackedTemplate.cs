namespace Engine;

/// <summary>A template as a bundle stores it: its tags with all defines expanded, and the colour tokens.</summary>
public sealed record PackedTemplate(Tag root, IReadOnlyDictionary<string, Color> palette)
{
    public static PackedTemplate Unpack(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        List<string> texts = [];
        Dictionary<string, Color> palette = [];
        for (int count = reader.Read7BitEncodedInt(); count > 0; count--)
            palette[Text()] = new Color(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
        return new PackedTemplate(ReadTag(), palette);

        Tag ReadTag()
        {
            System.Runtime.CompilerServices.RuntimeHelpers.EnsureSufficientExecutionStack();
            var tag = new Tag(Text(), ReadPlace());
            for (int count = reader.Read7BitEncodedInt(); count > 0; count--)
                tag.attributes.Add(new TagAttribute(Text(), Text(), ReadPlace()));
            for (int count = reader.Read7BitEncodedInt(); count > 0; count--)
                tag.children.Add(ReadTag());
            return tag;
        }

        Place ReadPlace() => new(Text(), reader.Read7BitEncodedInt());

        string Text()
        {
            int number = reader.Read7BitEncodedInt();
            if (number == texts.Count)
                texts.Add(reader.ReadString());
            return texts[number];
        }
    }

    public byte[] Pack()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        Dictionary<string, int> numbers = [];
        writer.Write7BitEncodedInt(palette.Count);
        foreach ((string name, Color color) in palette)
        {
            Text(name);
            Array.ForEach([color.r, color.g, color.b, color.a], writer.Write);
        }

        WriteTag(root);
        return stream.ToArray();

        void WriteTag(Tag tag)
        {
            Text(tag.name);
            WritePlace(tag.place);
            writer.Write7BitEncodedInt(tag.attributes.Count);
            foreach (TagAttribute attribute in tag.attributes)
            {
                Text(attribute.name);
                Text(attribute.value);
                WritePlace(attribute.place);
            }

            writer.Write7BitEncodedInt(tag.children.Count);
            tag.children.ForEach(WriteTag);
        }

        void WritePlace(Place place)
        {
            Text(place.file);
            writer.Write7BitEncodedInt(place.line);
        }

        // A text is spelled out once, and from then on named by its number.
        void Text(string text)
        {
            bool isNew = numbers.TryAdd(text, numbers.Count);
            writer.Write7BitEncodedInt(numbers[text]);
            if (isNew)
                writer.Write(text);
        }
    }
}
