using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>An attribute of a <see cref="Tag"/>. Its place is where its value was written, which may be a define's user.</summary>
public sealed record TagAttribute(string name, string value, Place place);

/// <summary>An element of an XML source, with its place.</summary>
public sealed class Tag(string name, Place place)
{
    public string name { get; } = name;
    public Place place { get; } = place;
    public List<TagAttribute> attributes { get; } = [];
    public List<Tag> children { get; } = [];

    /// <summary>Upper-case tags are components, lower-case ones objects.</summary>
    public bool isComponent => char.IsUpper(name[0]);

    public string? this[string attribute] => Find(attribute)?.value;

    /// <summary>Null, and an error in the report, when the text is no XML.</summary>
    public static Tag? Parse(string xml, string file, ContentReport report)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(xml), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            return From(XDocument.Load(reader, LoadOptions.SetLineInfo).Root!, file);
        }
        catch (XmlException error)
        {
            report.Error(new Place(file, error.LineNumber), error.Message);
            return null;
        }
    }

    public TagAttribute? Find(string attribute)
    {
        foreach (TagAttribute candidate in attributes)
        {
            if (candidate.name == attribute)
                return candidate;
        }

        return null;
    }

    /// <summary>Adds the attribute, or replaces the one of its name.</summary>
    public void Set(TagAttribute attribute)
    {
        attributes.RemoveAll(old => old.name == attribute.name);
        attributes.Add(attribute);
    }

    /// <summary>This tag and all below it, in the order of the document.</summary>
    public IEnumerable<Tag> Walk() => children.SelectMany(child => child.Walk()).Prepend(this);

    private static Tag From(XElement element, string file)
    {
        var tag = new Tag(element.Name.LocalName, PlaceOf(element));
        tag.attributes.AddRange(element.Attributes()
            .Select(attribute => new TagAttribute(attribute.Name.LocalName, attribute.Value, PlaceOf(attribute))));
        tag.children.AddRange(element.Elements().Select(child => From(child, file)));
        return tag;

        Place PlaceOf(IXmlLineInfo node) => new(file, node.LineNumber);
    }
}
