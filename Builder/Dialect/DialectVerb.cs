namespace Builder;

/// <summary>Holds new code to the one way in which the rest is written, so that nobody has to keep the rules in mind.</summary>
public sealed class DialectVerb : IVerb
{
    public string Name => "dialect";
    public string Help => "[FILE …]  names each place in the code, or in these files of it, that is written in another way than the rest";

    public int Run(string[] arguments)
    {
        if (App.projectPath is not { } project)
            return Verb.Fail("This builder runs outside the repository, and finds no code.");

        var code = new SourceCode(project);
        IEnumerable<string> files = arguments.Length == 0 ? code.Files
            : arguments.Where(file => file.EndsWith(".cs", StringComparison.Ordinal)).Select(file => Path.Combine(project, file));
        var report = new ContentReport();
        files.Where(File.Exists).AsParallel().ForAll(file => new Dialect(code, file, report).Check());
        return BuildVerb.Print([.. report.lines.Order(StringComparer.Ordinal)]);
    }
}
