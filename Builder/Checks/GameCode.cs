using System.Text.RegularExpressions;

namespace Builder;

/// <summary>The game's sources, for the checks of what code names.</summary>
internal static class GameCode
{
    /// <summary>Every match with its line; none where the builder runs outside the repository.</summary>
    public static IEnumerable<(Place Place, Match Match)> Find(Regex pattern) => App.projectPath is not { } project ? [] :
        from file in Directory.GetFiles(Path.Combine(project, "Game"), "*.cs", SearchOption.AllDirectories).Order()
        let shown = Path.GetRelativePath(project, file).Replace('\\', '/')
        from line in File.ReadLines(file).Index()
        from match in pattern.Matches(line.Item)
        select (new Place(shown, line.Index + 1), match);
}
