using System.Globalization;
using System.Text.RegularExpressions;

namespace Builder;

/// <summary>
/// No shader leans on what GLSL leaves undefined. The driver that draws in software gives the wanted result all the same,
/// so that no picture taken here would show the fault.
/// </summary>
public sealed partial class ShaderMathCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (SourceFile file in build.Files("", ".shader"))
        {
            foreach ((int number, string line) in file.Text.Split('\n').Index())
            {
                foreach (Match edges in Edges().Matches(line))
                {
                    if (Value(edges.Groups[1]) >= Value(edges.Groups[2]))
                        build.Report.Error(file.At(number + 1),
                            "smoothstep needs the lower edge first; write 1.0 - smoothstep(…) for a falling one");
                }

                if (Square().IsMatch(line))
                    build.Report.Error(file.At(number + 1), "pow of a negative number is undefined; write x * x");
                if (Wave().IsMatch(line))
                    build.Report.Error(file.At(number + 1),
                        "a sine may fall below -1 by a rounding error, and pow of a negative number is undefined; write max(…, 0.0)");
            }
        }
    }

    private static float Value(Group number) => float.Parse(number.ValueSpan, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\bsmoothstep\(\s*(-?[\d.]+)\s*,\s*(-?[\d.]+)\s*,")]
    private static partial Regex Edges();

    [GeneratedRegex(@"\bpow\((?!max\(|abs\().*,\s*2\.0\s*\)")]
    private static partial Regex Square();

    [GeneratedRegex(@"\bpow\(\s*0\.5 \+ 0\.5 \* (?:sin|cos)\(")]
    private static partial Regex Wave();
}
