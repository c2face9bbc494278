using System.Text.RegularExpressions;

namespace Builder;

/// <summary>Every key that the game's code spells out in a call of <c>GetText</c> exists in English.</summary>
public sealed partial class CodeTextCheck : IContentCheck
{
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        foreach ((Place place, Match call) in GameCode.Find(Call()))
            TemplateTextCheck.Require(build, call.Groups[1].Value, place);
    }

    [GeneratedRegex("""\bGetText\("([^"]+)"[,)]""")]
    private static partial Regex Call();
}
