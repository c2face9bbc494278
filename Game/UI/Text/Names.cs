// Shell: the lists of name parts, length limits, and ids for game masters.
namespace Game.UI;

/// <summary>The names of players and clans as labels may show them.</summary>
public static class Names
{
    public static string GetRandomName() => $"Trimmer{RandomStatic.Next(1, 100)}";

    public static string GetNameFormatted(int clientId, string? name, int titleId, string? tag)
    {
        if (name == null)
            return "DELETED";

        string? prefix = PlayerTitleData.Get(titleId)?.Value ?? tag;
        return string.IsNullOrEmpty(prefix) ? Escape(name) : $"{prefix} {Escape(name)}";
    }

    public static string GetClanNameValidated(string name) => Escape(name);

    public static string GetClanMessageValidated(string message) => Escape(message);

    // What players type must never become mark-up.
    private static string Escape(string text) => text.Replace('[', '(').Replace(']', ')');
}
