namespace Builder;

/// <summary>What <c>./play</c> runs beside the content build. It never fails: without it the programs only start more slowly.</summary>
public sealed class PrecompileVerb : IVerb
{
    private static readonly string[] s_programs = ["Client", "Server"];

    public string Name => "precompile";
    public string Help =>
        "gives the built client and server, or the programs that are named, their machine code in advance, " +
        "where the compiler for that can be had";

    public int Run(string[] arguments)
    {
        if (App.projectPath is not { } project)
            return 0;

        try
        {
            string store = Directory.CreateDirectory(Path.Combine(project, "artifacts", "precompiled")).FullName;
            string[] programs = arguments.Length > 0 ? arguments : s_programs;
            var own = new DirectoryInfo(App.dataPath);
            if (Precompiler.Fetch(Path.Combine(project, "Tools", "Precompiler.proj"), store) is { } compiler)
                compiler.Apply(programs.Select(program => Path.Combine(own.Parent!.Parent!.FullName, program, own.Name)));
        }
        catch (Exception error) when (IsOfTheMachine(error))
        {
            Console.Error.WriteLine($"The game was not precompiled and will start more slowly: {error.GetBaseException().Message}");
        }

        return 0;
    }

    /// <summary>A full disk, a compiler that won't start, or an assembly that a build is just writing.</summary>
    private static bool IsOfTheMachine(Exception error) => error is AggregateException several
        ? several.InnerExceptions.All(IsOfTheMachine)
        : error is IOException or UnauthorizedAccessException or BadImageFormatException or System.ComponentModel.Win32Exception;
}
