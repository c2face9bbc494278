namespace Builder;

/// <summary>What <c>./play</c> runs beside the content build. It never fails: without it what was built starts, only more slowly.</summary>
public sealed class PrecompileVerb : IVerb
{
    public string Name => "precompile";
    public string Help =>
        "copies the built client and server for ./play to start, with machine code made in advance where the compiler for that can be had. "
        + "Gives the programs that are named such code where they stand";

    public int Run(string[] arguments)
    {
        if (App.projectPath is not { } project)
            return 0;

        try
        {
            string store = Directory.CreateDirectory(Path.Combine(project, "artifacts", "precompiled")).FullName;
            var own = new DirectoryInfo(App.dataPath);
            var compiler = Precompiler.Fetch(Path.Combine(project, "Tools", "Precompiler.proj"), store);
            if (arguments.Length == 0)
                new GameCopy(Path.Combine(project, "artifacts"), own.Name).Make(compiler);
            else
                compiler?.Apply(arguments.Select(program => Path.Combine(own.Parent!.Parent!.FullName, program, own.Name)));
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
