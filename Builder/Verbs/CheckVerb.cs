/*
 * Builds with the slow checks, or recalls the report of an earlier check, and prints the lines
 * that match a name. It keeps a stamp of its own, apart from that of the plain build.
 */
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
        string[]? known = Switches.Has("times") || Switches.Has("optional") ? null : stamp.Recall();
        IReadOnlyList<string> lines = known ?? BuildVerb.Build(arguments, slowChecks: true);
        // Only the part before the first ": " is searched, and an empty name matches every line.
        // The exit code counts just the lines shown, while the stamp remembers them all, so that a
        // later check can filter by another name.
        int code = BuildVerb.Print([.. lines.Where(line => line.Split(": ")[0].Contains(name))]);
        return known is not null || stamp.Remember(lines) ? code : BuildVerb.NOT_FINISHED;
    }
}
