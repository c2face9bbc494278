namespace Builder;

/// <summary>A whole build with the slow checks too.</summary>
public sealed class CheckVerb : IVerb
{
    public string Name => "check";
    public string Help => "[NAME] [--optional]  lists every fault of the content, or of the files with NAME in their path";

    public int Run(string[] arguments)
    {
        string name = arguments is [var first, ..] && !first.StartsWith("--", StringComparison.Ordinal) ? first : "";
        Switches.Set(arguments);
        var stamp = new BuildStamp(Pipeline.ContentFolder, Pipeline.BundleFolder, ".checked");
        if (Switches.Has("times") || Switches.Has("optional") || stamp.Recall() is not { } lines)
            stamp.Remember(lines = [.. BuildVerb.Build(arguments, slowChecks: true)]);
        return BuildVerb.Print([.. lines.Where(line => line.Split(": ")[0].Contains(name))]);
    }
}
