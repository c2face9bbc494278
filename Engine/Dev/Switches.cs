using System.Globalization;

namespace Engine;

/// <summary>The command line: <c>--name</c>, followed by its values. Whoever needs a switch asks for it here, without the dashes.</summary>
public static class Switches
{
    private static string[] s_arguments = [];

    public static bool any => s_arguments.Length > 0;

    public static void Set(params string[] arguments) => s_arguments = arguments;

    public static bool Has(string name) => Array.IndexOf(s_arguments, "--" + name) >= 0;

    /// <summary>The words between the switch and the next one.</summary>
    public static string[] Values(string name) =>
        [.. s_arguments.SkipWhile(word => word != "--" + name).Skip(1).TakeWhile(word => !word.StartsWith("--", StringComparison.Ordinal))];

    public static string? Value(string name) => Values(name).FirstOrDefault();

    public static int Number(string name, int fallback) => (int)Number(name, (double)fallback);

    public static double Number(string name, double fallback) =>
        Value(name) is not { } text ? fallback
        : double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number
        : throw new FormatException($"--{name} needs a number, not \"{text}\"");
}
