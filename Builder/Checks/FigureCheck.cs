using System.Text.RegularExpressions;

namespace Builder;

/// <summary>A number that stands in a text looks like those that the game writes beside it, in every language.</summary>
public sealed partial class FigureCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (TextLine line in build.Texts)
        {
            if (OtherForm().Match(line.Value) is { Success: true, Value: var number })
                build.Report.Error(line.Place, $"\"{line.Key}\" writes {number}; part groups of three by a blank, and decimals by a point");
        }
    }

    /// <summary>Four digits in a row, a comma between digits, or a point before three.</summary>
    [GeneratedRegex(@"\d{4,}|\d+,\d+|\d+\.\d{3}")]
    private static partial Regex OtherForm();
}
