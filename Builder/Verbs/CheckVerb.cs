namespace Builder;

/// <summary>A whole build with the slow checks too.</summary>
public sealed class CheckVerb : IVerb
{
    public string Name => "check";
    public string Help => "[NAME] [--optional]  lists every fault of the content, or of the files with NAME in their path";

    public int Run(string[] arguments)
    {
        string name = arguments is [var first, ..] && !first.StartsWith("--", StringComparison.Ordinal) ? first : "";
        return BuildVerb.Print([.. BuildVerb.Build(arguments, slowChecks: true).Where(line => line.Split(": ")[0].Contains(name))]);
    }
}
