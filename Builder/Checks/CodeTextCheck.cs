using System.Text.RegularExpressions;

namespace Builder;

/// <summary>Every key that the game's code spells out in a call of <c>GetText</c> exists in English.</summary>
public sealed partial class CodeTextCheck : IContentCheck
{
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        if (App.projectPath is not { } project)
            return;

        foreach (string file in Directory.GetFiles(Path.Combine(project, "Game"), "*.cs", SearchOption.AllDirectories).Order())
        {
            string shown = Path.GetRelativePath(project, file).Replace('\\', '/');
            foreach ((int index, string line) in File.ReadLines(file).Index())
            {
                foreach (Match call in Call().Matches(line))
                    TemplateTextCheck.Require(build, call.Groups[1].Value, new Place(shown, index + 1));
            }
        }
    }

    [GeneratedRegex("""\bGetText\("([^"]+)"[,)]""")]
    private static partial Regex Call();
}
