using System.Text.RegularExpressions;

namespace Builder;

/// <summary>Every key that a template names exists in English.</summary>
public sealed partial class TemplateTextCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        IEnumerable<TagAttribute> attributes = build.Entries.Where(entry => entry.Kind is AssetKind.Template or AssetKind.Scene)
            .SelectMany(entry => PackedTemplate.Unpack(entry.Bytes).root.Walk())
            .SelectMany(tag => tag.attributes);
        foreach (TagAttribute attribute in attributes.Where(attribute => attribute.name is "text" or "placeholder"
            && Key().IsMatch(attribute.value)))
            Require(build, attribute.value[1..^1], attribute.place);
    }

    internal static void Require(ContentBuild build, string key, Place place)
    {
        if (TextStorage.TryGetText(key, out _))
            return;

        string hint = ContentReport.Suggest(key, build.Texts.Where(line => line.Language == Language.English).Select(line => line.Key));
        build.Report.Error(place, $"there is no English text \"{key}\"{hint}");
    }

    [GeneratedRegex(@"^\[[\w.-]+\]$")]
    private static partial Regex Key();
}
