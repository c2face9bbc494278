using System.Text.RegularExpressions;

namespace Builder;

/// <summary>
/// Whatever is loaded by a plain name or path is packed: the clips of the sound table, the decorations of battles, and the built-in
/// assets that the game's code spells out.
/// </summary>
public sealed partial class NamedPathsCheck : IContentCheck
{
    // It reads all the game's code.
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        IEnumerable<(Place Place, Match Match)> inTables =
            from file in build.Files("", TableSet.EXTENSION)
            from line in file.Text.Split('\n').Index()
            from match in PathField().Matches(line.Item)
            select (Place: file.At(line.Index + 1), Match: match);
        var packed = new HashSet<string>(build.Entries.SelectMany(entry => Endings(entry.Path)), StringComparer.OrdinalIgnoreCase);
        foreach ((Place place, Match named) in inTables.Concat(GameCode.Find(Call()))
            .Where(found => !packed.Contains(found.Match.Groups[1].Value)))
            build.Report.Error(place, $"nothing is packed as \"{named.Groups[1].Value}\"");
    }

    /// <summary>The ways to name a path: from each of its folders on, with and without its extension.</summary>
    private static IEnumerable<string> Endings(string path) =>
        from start in Enumerable.Range(0, path.Length)
        where start == 0 || path[start - 1] == '/'
        from ending in new[] { path[start..], Path.ChangeExtension(path[start..], null) }
        select ending;

    [GeneratedRegex(@"(?:clipPath|assetPath): *([\w/.-]+)")]
    private static partial Regex PathField();

    [GeneratedRegex("""\b(?:Assets\.(?:BuiltIn|Find)<\w+>|DataLoader\.LoadDataAsset)\("([^"]+)"\)""")]
    private static partial Regex Call();
}
