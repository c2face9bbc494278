namespace Builder;

/// <summary>What <c>./play</c> and <c>./test</c> run. Faults end it with code 1, but the bundles are usable all the same.</summary>
public sealed class BuildVerb : IVerb
{
    /// <summary>The exit code of a build whose bundles may lack something.</summary>
    internal const int NOT_FINISHED = 2;

    public string Name => "build";
    public string Help => "[--times] [--content DIR] [--bundles DIR]  compiles what has changed in Content/ into bundles";

    public int Run(string[] arguments)
    {
        Switches.Set(arguments);
        var stamp = new BuildStamp(Pipeline.ContentFolder, Pipeline.BundleFolder);
        string[]? known = Switches.Has("times") ? null : stamp.Recall();
        IReadOnlyList<string> lines = known ?? Build(arguments, slowChecks: false);
        int code = Print(lines);
        return known is not null || stamp.Remember(lines) ? code : NOT_FINISHED;
    }

    /// <returns>The lines of the report.</returns>
    internal static IReadOnlyList<string> Build(string[] arguments, bool slowChecks)
    {
        Pipeline.StartEngine(arguments);
        var build = ContentBuild.FromFolder(Pipeline.ContentFolder);
        using var progress = new Progress(build);
        new Pipeline(build, Pipeline.BundleFolder) { Timed = Switches.Has("times") ? PrintTime : null }.Run(slowChecks);
        return build.Report.lines;
    }

    /// <returns>The exit code.</returns>
    internal static int Print(IReadOnlyList<string> lines)
    {
        foreach (string line in lines)
            Console.Error.WriteLine(line);
        return lines.Any(line => line.Contains(": error: ")) ? 1 : 0;
    }

    private static void PrintTime(string what, TimeSpan time) => Console.WriteLine($"{time.TotalMilliseconds,8:F0} ms  {what}");
}
