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
        IEnumerable<(Place Place, string Path)> inTables =
            from file in build.Files("", TableSet.EXTENSION)
            from line in file.Text.Split('\n').Index()
            from match in PathField().Matches(line.Item)
            select (file.At(line.Index + 1), match.Groups[1].Value);
        var code = CodeIndex.Of(nameof(Game));
        IEnumerable<(Place Place, string Path)> inCode =
            from use in code.UsesOf(typeof(Assets), nameof(Assets.BuiltIn)).Concat(code.UsesOf(typeof(Assets), nameof(Assets.Find)))
                .Concat(code.UsesOf(typeof(DataLoader), nameof(DataLoader.LoadDataAsset)))
            where use.User != typeof(ServerTextOverrides).FullName // which may have none
            from path in use.Texts
            select (use.Place, path);
        var packed = new HashSet<string>(build.Entries.SelectMany(entry => Endings(entry.Path)), StringComparer.OrdinalIgnoreCase);
        foreach ((Place place, string path) in inTables.Concat(inCode).Where(found => !packed.Contains(found.Path)))
            build.Report.Error(place, $"nothing is packed as \"{path}\"");
    }

    /// <summary>The ways to name a path: from each of its folders on, with and without its extension.</summary>
    private static IEnumerable<string> Endings(string path) =>
        from start in Enumerable.Range(0, path.Length)
        where start == 0 || path[start - 1] == '/'
        from ending in new[] { path[start..], Path.ChangeExtension(path[start..], null) }
        select ending;

    [GeneratedRegex(@"(?:clipPath|assetPath): *([\w/.-]+)")]
    private static partial Regex PathField();
}
