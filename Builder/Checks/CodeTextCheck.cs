using System.Text.RegularExpressions;

namespace Builder;

/// <summary>
/// Every key that the game's code spells out exists in English: in a call of <c>GetText</c> or <c>SetTextById</c>, or for a <c>…Key</c>
/// property. Of one that is put together, <c>$"Rank_{rank}"</c>, at least one with that beginning must. Anywhere else, a text that begins
/// as keys do, <c>"ArenaWindow_Place"</c>, is taken for one.
/// </summary>
public sealed partial class CodeTextCheck : IContentCheck
{
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        string[] known = [.. build.Texts.Where(line => line.Language == Language.English).Select(line => line.Key)];
        HashSet<string> families = [.. known.Where(key => key.Contains('_')).Select(FamilyOf)];
        IEnumerable<(Place, string Key)> named =
            from use in Find(Use())
            from key in KeysIn(use.Match)
            select (use.Place, key);
        IEnumerable<(Place, string Key)> likely =
            from literal in Find(LikelyKey())
            let key = literal.Match.Groups["key"].Value
            where families.Contains(FamilyOf(key)) && !known.Any(text => text.EndsWith($"_{key}", StringComparison.Ordinal))
            select (literal.Place, key);
        foreach ((Place place, string key) in named.Union(likely))
        {
            if (!key.EndsWith('{'))
                TemplateTextCheck.Require(build, key, place);
            else if (!known.Any(text => text.StartsWith(key[..^1], StringComparison.Ordinal)))
                build.Report.Error(place, $"no English text begins with \"{key[..^1]}\"");
        }
    }

    /// <summary>The keys in a line of code; one that is put together, as far as its first <c>{</c>.</summary>
    internal static IEnumerable<string> KeysIn(string code) => Use().Matches(code).SelectMany(KeysIn);

    internal static IEnumerable<string> LikelyKeysIn(string code) => LikelyKey().Matches(code).Select(match => match.Groups["key"].Value);

    /// <summary>Every match in the game's code; none where the builder runs outside the repository.</summary>
    private static IEnumerable<(Place Place, Match Match)> Find(Regex pattern) => App.projectPath is not { } project ? [] :
        from file in Directory.GetFiles(Path.Combine(project, nameof(Game)), "*.cs", SearchOption.AllDirectories).Order()
        let shown = Path.GetRelativePath(project, file).Replace('\\', '/')
        from line in File.ReadLines(file).Index()
        from match in pattern.Matches(line.Item)
        select (new Place(shown, line.Index + 1), match);

    private static string FamilyOf(string key) => key[..key.IndexOf('_')];

    private static IEnumerable<string> KeysIn(Match use) =>
        from Match literal in Literal().Matches(use.Groups[1].Value)
        where literal.Groups["key"].Success && !literal.Groups["compared"].Success
        select literal.Groups["key"].Value;

    /// <summary>The first argument, or the value of the property, with both results of a condition.</summary>
    [GeneratedRegex("""
        \b(?: (?:GetText|SetTextById)\( | SetTextByIdIfNotNull\([^,]+,\  | \w*[a-z]Key\ (?:\?\?)?=\  )
        ( (?: "[^"]*" | [^",;] )*? ) (?: [,;] | \)[,;.)] | \)?$ )
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Use();

    [GeneratedRegex("""(?<compared>[=!]= )?(?:\$"(?<key>[^"{]*\{)[^"]*"|"(?<key>[^"]+)"|"")(?<compared> [=!]=)?""")]
    private static partial Regex Literal();

    /// <summary>Events and tags of windows are named in the same way, and aren't shown.</summary>
    [GeneratedRegex("""(?<!\$|Event\.Get\(|Named\()"(?<key>[A-Z][A-Za-z0-9]*_\w+)["]""")]
    private static partial Regex LikelyKey();
}
