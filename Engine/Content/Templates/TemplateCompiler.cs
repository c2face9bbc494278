using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Turns template sources into what bundles store: expands defines, <c>repeat</c> and <c>if</c>.
/// Give it every source first (<see cref="Learn"/>), since a define holds in all files. What needs types and assets is checked when the
/// template is built.
/// </summary>
public sealed partial class TemplateCompiler(ContentReport report)
{
    /// <summary>On the root: the file's name, which is also the name of its component unless it says <c>is</c> itself.</summary>
    internal const string FILE_COMPONENT = "$is";

    /// <summary>The tag as its author wrote it, before defines replaced it.</summary>
    internal const string WRITTEN_AS = "$tag";

    private const int DEEPEST = 200;

    private readonly Dictionary<string, Define> m_defines = [];
    private readonly SortedDictionary<string, Color> m_palette = new(StringComparer.Ordinal);

    /// <summary>Whether a source only holds defines and colours, and is no template itself.</summary>
    public static bool IsKit(Tag root) => root.name is "kit" or "define";

    /// <summary>Takes the defines and colour tokens of a source: its root, or the children of its root.</summary>
    public void Learn(Tag root)
    {
        foreach (Tag tag in root.name == "define" ? [root] : root.children.Where(IsDeclaration))
        {
            if (tag["name"] is not { } name)
                report.Error(tag.place, $"a {tag.name} needs a name");
            else if (tag.name == "color")
                LearnColor(name, tag);
            else if (!m_defines.TryAdd(name, new Define(tag, ParametersOf(tag))))
                report.Error(tag.place, $"\"{name}\" is already defined at {m_defines[name].Tag.place}");
        }
    }

    /// <summary>
    /// The bytes of a template, a scene, or any other tag file that wants defines. Safe for several threads once all is learnt.
    /// </summary>
    /// <param name="name">The file's name without extension.</param>
    public byte[] Compile(Tag root, string name) => new PackedTemplate(Expand(root, name), m_palette).Pack();

    /// <summary>The tags that <see cref="Compile"/> packs, for checks that read a template without building it.</summary>
    public Tag Expand(Tag root, string name)
    {
        Tag expanded = Expand(root, 0).FirstOrDefault() ?? new Tag("object", root.place);
        if (root["name"] is null)
            expanded.Set(new TagAttribute("name", name, root.place));
        if (root["is"] is null)
            expanded.Set(new TagAttribute(FILE_COMPONENT, name, root.place));
        return expanded;
    }

    private static bool IsDeclaration(Tag tag) =>
        tag.name == "define" || (tag.name == "color" && tag["value"] is not null && tag["name"] is not null);

    private static Dictionary<string, TagAttribute> ParametersOf(Tag define) => Parameter().Matches(define["params"] ?? "")
        .DistinctBy(match => match.Groups["name"].Value)
        .ToDictionary(match => match.Groups["name"].Value,
            match => new TagAttribute(match.Groups["name"].Value, match.Groups["value"].Value, define.place));

    /// <summary>
    /// A copy of the tags with the values put in for their <c>{names}</c>, and the content in place of <c>&lt;content/&gt;</c>.
    /// </summary>
    private static Tag Substitute(Tag tag, Dictionary<string, TagAttribute> values, List<Tag>? content, bool inRepeat = false)
    {
        var copy = new Tag(tag.name, tag.place);

        // An inner repeat has a number of its own.
        bool shadowed = inRepeat && tag["repeat"] is not null;
        foreach (TagAttribute attribute in tag.attributes)
        {
            TagAttribute filled = shadowed && attribute.name != "repeat" ? attribute : Substitute(attribute, values);

            // A parameter that nobody gave leaves the attribute unsaid.
            if (filled.value.Length > 0 || attribute.value.Length == 0 || attribute.name == "if")
                copy.attributes.Add(filled);
        }

        foreach (Tag child in tag.children)
        {
            if (child.name == "content" && content is not null)
                copy.children.AddRange(content);
            else
                copy.children.Add(shadowed ? child : Substitute(child, values, content, inRepeat));
        }

        return copy;
    }

    private static TagAttribute Substitute(TagAttribute attribute, Dictionary<string, TagAttribute> values)
    {
        if (!attribute.value.Contains('{'))
            return attribute;
        Place place = attribute.place;
        string value = Placeholder().Replace(attribute.value, match =>
        {
            if (!values.TryGetValue(match.Groups[1].Value, out TagAttribute? given))
                return match.Value;
            place = given.value.Length > 0 ? given.place : place;
            return given.value;
        });
        return new TagAttribute(attribute.name, string.IsNullOrWhiteSpace(value) ? "" : value, place);
    }

    private static Tag Apply(Define define, Tag use)
    {
        var values = new Dictionary<string, TagAttribute>(define.Parameters);
        foreach (TagAttribute attribute in use.attributes.Where(attribute => define.Parameters.ContainsKey(attribute.name)))
            values[attribute.name] = attribute;

        // The user's components and clips stay on the object that the user wrote; only objects move to the content's place.
        bool hasContent = define.Tag.Walk().Any(tag => tag.name == "content");
        List<Tag> content = use.children.FindAll(child => hasContent && !child.isComponent
            && TemplateElement.For(child.name) is not { makesObject: false });
        Tag body = Substitute(define.Tag, values, content);
        var result = new Tag(body["from"] ?? "object", use.place);
        result.attributes.AddRange(body.attributes.Where(attribute => attribute.name is not ("name" or "from" or "params")));
        result.attributes.Add(use.Find(WRITTEN_AS) ?? new TagAttribute(WRITTEN_AS, use.name, use.place));
        foreach (TagAttribute attribute in use.attributes.Where(attribute => !define.Parameters.ContainsKey(attribute.name)))
        {
            bool adds = attribute.name is "is" or "field" && result[attribute.name] is not null;
            result.Set(adds ? attribute with { value = $"{attribute.value} {result[attribute.name]}" } : attribute);
        }

        result.children.AddRange(body.children);
        result.children.AddRange(use.children.Except(content));
        return result;
    }

    [GeneratedRegex(@"(?<name>[^\s=]+)(=('(?<value>[^']*)'|(?<value>\S*)))?")]
    private static partial Regex Parameter();

    [GeneratedRegex(@"\{([\w.-]+)\}")]
    private static partial Regex Placeholder();

    private void LearnColor(string name, Tag tag)
    {
        try
        {
            if (!m_palette.TryAdd(name, (Color)new ValueParser { palette = m_palette }.Parse(tag["value"]!, typeof(Color))!))
                report.Error(tag.place, $"the colour \"{name}\" is already defined");
        }
        catch (FormatException error)
        {
            report.Error(tag.place, error.Message);
        }
    }

    /// <param name="replacedBy">The define that made this tag: one named like its own base stops there.</param>
    private List<Tag> Expand(Tag tag, int depth, string? replacedBy = null)
    {
        if (depth > DEEPEST)
        {
            report.Error(tag.place, $"\"{tag.name}\" contains itself");
            return [];
        }

        if (IsDeclaration(tag) || IsLeftOut(tag))
            return [];
        if (tag.Find("repeat") is { } repeat && !bool.TryParse(repeat.value, out _))
            return Repeat(tag, repeat, depth);
        if (tag.name != replacedBy && m_defines.TryGetValue(tag.name, out Define? define))
            return Expand(Apply(define, tag), depth + 1, tag.name);

        // On elements and components "if" belongs to the grammar; other tags, as an animator's transitions, may have their own.
        var result = new Tag(tag.name, tag.place);
        result.attributes.AddRange(
            tag.attributes.Where(attribute => attribute.name != "if" || !(tag.isComponent || IsKnown(tag) || tag.name == "item")));
        foreach (Tag child in tag.children)
        {
            if (IsObject(tag) && !child.isComponent && !IsKnown(child) && child.name is not ("define" or "color"))
            {
                string near = ContentReport.Suggest(child.name, TemplateElement.tags.Concat(m_defines.Keys));
                report.Error(child.place, $"there is no element \"{child.name}\"{near}");
            }
            else
            {
                result.children.AddRange(Expand(child, depth + 1));
            }
        }

        return [result];
    }

    private static bool IsObject(Tag tag) => TemplateElement.For(tag.name) is { makesObject: true };

    private bool IsKnown(Tag tag) => m_defines.ContainsKey(tag.name) || TemplateElement.For(tag.name) is not null;

    private static bool IsLeftOut(Tag tag) => tag["if"] is "" or "false";

    private List<Tag> Repeat(Tag tag, TagAttribute repeat, int depth)
    {
        if (!int.TryParse(repeat.value, out int count) || count is < 0 or > 10_000)
        {
            report.Error(repeat.place, $"repeat takes a count, not \"{repeat.value}\"");
            return [];
        }

        var single = new Tag(tag.name, tag.place);
        single.attributes.AddRange(tag.attributes.Where(attribute => attribute != repeat));
        single.children.AddRange(tag.children);
        return [.. Enumerable.Range(0, count).SelectMany(n =>
            Expand(Substitute(single, new() { ["n"] = new TagAttribute("n", $"{n}", repeat.place) }, null, inRepeat: true), depth + 1))];
    }

    private sealed record Define(Tag Tag, Dictionary<string, TagAttribute> Parameters);
}
