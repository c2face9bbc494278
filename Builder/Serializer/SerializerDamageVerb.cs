/*
 * Has DamageRun read damaged copies of a stored value again and again, then prints how many reads
 * gave a value or an error, which errors they were, the slowest read and the memory used. Run
 * parses its options first and does the rest inside SerializerVerbs.Guarded, so a failure that
 * escapes the run ends as one error line and exit code 1.
 */
namespace Builder;

/// <summary>Shows that no damage to a stored value can hang or exhaust the process that reads it.</summary>
public sealed class SerializerDamageVerb : IVerb
{
    private const double MEGABYTE = 1 << 20;

    public string Name => "serializer damage";
    public string Help => "FILE TYPE [--times N] [--seed N]: reads damaged copies of a stored value";

    public int Run(string[] arguments)
    {
        // The keys double as the list of permitted options: TryParse refuses a name that isn't
        // here and overwrites the default of one that is.
        var options = new Dictionary<string, int> { ["--times"] = 100_000, ["--seed"] = 1 };
        if (arguments is not [var file, var typeName, .. var rest] || !TryParse(rest, options))
            return SerializerVerbs.Usage(this);

        return SerializerVerbs.Guarded(() =>
        {
            Type type = SerializerVerbs.FindType(typeName);
            if (type.Assembly == typeof(GameStart).Assembly)
                LoadTables();

            var run = new DamageRun(File.ReadAllBytes(file), type, options["--seed"]);
            run.Read(options["--times"]);
            Console.WriteLine($"{run.Values} gave a value, {run.Errors.Values.Sum()} an error");
            foreach ((Type kind, int count) in run.Errors.OrderByDescending(error => error.Value))
                Console.WriteLine($"{count,10} {kind.Name}");
            Console.WriteLine($"slowest read {run.Slowest.TotalMilliseconds:0.0} ms");
            Console.WriteLine(
                $"peak memory {run.PeakHeap / MEGABYTE:0.0} MB, at most {run.LargestAllocation / MEGABYTE:0.0} MB for one read");
            // Errors as such are an expected outcome of damage; only running out of memory makes
            // the verb fail.
            return run.Errors.ContainsKey(typeof(OutOfMemoryException)) ? 1 : 0;
        });
    }

    // The game's records consult the design tables while they are read, and complain about what the damage makes of them.
    private static void LoadTables()
    {
        Pipeline.StartEngine([]);
        GameContent.Load();
        Log.echo = false;
    }

    private static bool TryParse(string[] words, Dictionary<string, int> options)
    {
        // An option without a value leaves a last chunk of one word, which fails the pattern below
        // and leads to the usage text.
        foreach (string[] pair in words.Chunk(2))
        {
            if (pair is not [var name, var text] || !options.ContainsKey(name) || !int.TryParse(text, out int value) || value < 0)
                return false;
            options[name] = value;
        }
        return true;
    }
}
