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
        [.. s_arguments.SkipWhile(word => word != "--" + name).Skip(1).TakeWhile(word => !IsSwitch(word))];

    public static string? Value(string name) => Values(name).FirstOrDefault();

    /// <summary>
    /// The first word that none of these names explains; null when there is none. One that begins with any dash was meant as a switch,
    /// unless a number follows, and the first word of all is no switch's value.
    /// </summary>
    public static string? FindUnknown(IEnumerable<string> known)
    {
        return s_arguments.Where(IsUnknown).FirstOrDefault();

        bool IsUnknown(string word, int index) => IsSwitch(word) ? !known.Contains(word[2..]) : index == 0 || IsMeantAsSwitch(word);
    }

    public static int Number(string name, int fallback) => (int)Number(name, (double)fallback);

    public static double Number(string name, double fallback) =>
        Value(name) is not { } text ? fallback
        : double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number
        : throw new FormatException($"--{name} needs a number, not \"{text}\"");

    private static bool IsSwitch(string word) => word.StartsWith("--", StringComparison.Ordinal);

    private static bool IsMeantAsSwitch(string word)
    {
        int dashes = word.TakeWhile(static letter => char.GetUnicodeCategory(letter) == UnicodeCategory.DashPunctuation).Count();
        return dashes > 0 && dashes < word.Length && char.IsLetter(word[dashes]);
    }
}
