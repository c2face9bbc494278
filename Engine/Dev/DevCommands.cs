/*
 * Maps names to delegates, for commands and for command line switches, and fills both maps by
 * reflection over the types of TypeCatalog. Each lookup calls Search first, which does nothing
 * while the catalog is still the same list. Run picks a command by its leading words, while
 * GivenSwitches hands out calls that the caller makes when it is ready.
 */
namespace Engine;

/// <summary>The commands and switches that methods offer through their attributes.</summary>
internal static class DevCommands
{
    private const BindingFlags STATIC = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<string, Func<string[], object?>> s_commands = [], s_switches = [];
    /// <summary>
    /// The list searched last; it is compared by reference, so a new list from the catalog brings a
    /// new search.
    /// </summary>
    private static IReadOnlyList<Type>? s_searched;

    public static IEnumerable<string> switches
    {
        get
        {
            Search();
            return s_switches.Keys;
        }
    }

    public static void Add(string name, Func<string[], object?> run) => s_commands[name] = run;

    /// <summary>The switches of this run that have a method, ready to be called.</summary>
    public static IEnumerable<Func<object?>> GivenSwitches()
    {
        // Without any switch the costly search through all methods is spared.
        if (!Switches.any)
            return [];
        Search();
        return s_switches.Where(known => Switches.Has(known.Key))
            .Select(known => (Func<object?>)(() => known.Value(Switches.Values(known.Key))));
    }

    /// <summary>Runs the command with the longest name that the words begin with.</summary>
    public static object? Run(string[] words)
    {
        Search();
        // For "window shop 2" it tries all three words, then "window shop", then "window", which
        // would receive "shop" and "2". With no words the loop is skipped and the exception
        // follows.
        for (int count = words.Length; count > 0; count--)
        {
            if (s_commands.TryGetValue(string.Join(' ', words[..count]), out Func<string[], object?>? run))
                return run(words[count..]);
        }

        throw new ScriptException(
            $"There is no command \"{string.Join(' ', words)}\". There are: {string.Join(", ", s_commands.Keys.Order())}");
    }

    /// <summary>
    /// Entries are overwritten but not cleared: of equal names the method found last wins, and
    /// names from an earlier catalog stay.
    /// </summary>
    private static void Search()
    {
        if (ReferenceEquals(s_searched, TypeCatalog.all))
            return;
        s_searched = TypeCatalog.all;
        foreach (MethodInfo method in s_searched.SelectMany(type => type.GetMethods(STATIC)))
        {
            if (method.IsDefined(typeof(DevCommandAttribute)))
                s_commands[method.GetCustomAttribute<DevCommandAttribute>()!.name] = Caller(method);
            // Tested apart from the command, since one method may carry both attributes.
            if (method.IsDefined(typeof(DevSwitchAttribute)))
                s_switches[method.GetCustomAttribute<DevSwitchAttribute>()!.name] = Caller(method);
        }
    }

    /// <summary>
    /// Exceptions come through unwrapped, so that callers can recognise a ScriptException by its
    /// type. The words are passed as one array argument, and a void method yields null.
    /// </summary>
    private static Func<string[], object?> Caller(MethodInfo method) =>
        words => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? [] : [words], null);
}
