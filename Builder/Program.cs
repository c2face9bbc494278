/*
 * Hands the arguments to the verb whose name they begin with, without the words of that name, and
 * exits with its result. If none matches, it lists the verbs and exits with 0 for no arguments,
 * else 2.
 */
using System.Globalization;

namespace Builder;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        // The same sources make the same bundles, whatever language the machine speaks.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        TypeCatalog.Add(typeof(GameStart).Assembly);
        List<IVerb> verbs = TypeCatalog.CreateAll<IVerb>(typeof(Program).Assembly);
        // Longest first, so that a name which extends another is tried before it.
        foreach (IVerb verb in verbs.OrderByDescending(verb => verb.Name.Length))
        {
            string[] words = verb.Name.Split(' ');
            if (arguments.AsSpan().StartsWith(words))
                return verb.Run(arguments[words.Length..]);
        }

        foreach (IVerb verb in verbs.OrderBy(verb => verb.Name, StringComparer.Ordinal))
            Console.WriteLine($"{verb.Name,-20} {verb.Help}");
        return arguments.Length == 0 ? 0 : 2;
    }
}
