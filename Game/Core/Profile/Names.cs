namespace Game.Core;

/// <summary>All that players have typed goes through here before a label shows it: names of players and clans, and messages.</summary>
public static class Names
{
    private const int HIGHEST_NAME_NUMBER = 99;

    private static bool ShowsIds => GameCore.Instance?.Session?.HasGMPerk(GameMasterPerks.VisibleIds) == true;

    /// <summary>Two words of the current language and a number.</summary>
    public static string GetRandomName() =>
        $"{RandomWord("RandomName_PartOne")}{RandomWord("RandomName_PartTwo")}{RandomStatic.Next(1, HIGHEST_NAME_NUMBER + 1)}";

    /// <summary>One line that is no longer than the limit and can't end its escape.</summary>
    /// <param name="maxLength">0 or less: any length.</param>
    public static string GetInputTextValidated(string? name, int maxLength)
    {
        string line = string.Concat((name ?? "").Where(letter => letter is not ('\t' or '\n' or '\r')));
        if (maxLength > 0 && line.Length > maxLength)
            line = line[..(char.IsHighSurrogate(line[maxLength - 1]) ? maxLength - 1 : maxLength)];
        return WithoutClosingTags(line);
    }

    public static string GetPlayerNameValidated(string? name) =>
        GetInputTextValidated(name, GameCore.Instance?.Session?.ClientConfig?.NameMaxLength ?? 0);

    public static string GetClanNameValidated(string? name) =>
        Escape(GetInputTextValidated(name, GeneralData.Current.RemoteConfig.ClanNameMaxLength));

    public static string GetClanMessageValidated(string? message) =>
        Escape(GetInputTextValidated(message, GeneralData.Current.RemoteConfig.ClanMessageMaxLength));

    /// <summary>Has a label show mark-up as it is written. The text must have been validated.</summary>
    public static string Escape(string? value) => $"{PlexiText.STOP_ENCODING}{value}{PlexiText.RESUME_ENCODING}";

    /// <summary>The name behind the player's title, or else behind the clan's tag.</summary>
    public static string GetNameFormatted(string name, int titleId, string? tag)
    {
        string escaped = Escape(GetPlayerNameValidated(name));
        string? prefix = PlayerTitleData.Get(titleId)?.Value ?? tag;
        return string.IsNullOrEmpty(prefix) ? escaped : $"{prefix} {escaped}";
    }

    /// <summary>Game masters also see the id.</summary>
    public static string GetNameFormatted(int clientId, string? name, int titleId, string? tag) =>
        WithId(name is null ? "DELETED" : GetNameFormatted(name, titleId, tag), clientId);

    public static string GetClanName(int clanId, string? clanName) => WithId(GetClanNameValidated(clanName), clanId);

    /// <summary>Keeps its line breaks and its length.</summary>
    public static string GetMessageFormatted(string? message) => Escape(WithoutClosingTags(message ?? ""));

    /// <summary>The words that <see cref="GetRandomName"/> chooses from.</summary>
    public static string[] WordsOf(string list) => list.Split(',', StringSplitOptions.TrimEntries);

    /// <summary>
    /// The server keeps none either. A long text is to be cut before: it may hold tags within tags, and each costs another look at it.
    /// </summary>
    public static string WithoutClosingTags(string text)
    {
        // Taking one out may join the pieces around it into another.
        while (text.Contains(PlexiText.RESUME_ENCODING, StringComparison.Ordinal))
            text = text.Replace(PlexiText.RESUME_ENCODING, "", StringComparison.Ordinal);
        return text;
    }

    private static string WithId(string text, int id) => ShowsIds ? $"{text} ({id})" : text;

    private static string RandomWord(string listKey)
    {
        string[] words = WordsOf(TextStorage.GetTextOrEmptyIfNotExist(listKey));
        return words[RandomStatic.Next(words.Length)];
    }
}
