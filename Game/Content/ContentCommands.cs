namespace Game.Content;

/// <summary>The player commands about languages and versions.</summary>
public static class ContentCommands
{
    /// <summary>Switches to the language with that code and keeps the choice; without a code, only tells the current one.</summary>
    [DevCommand("language")]
    public static string? SetLanguage(string[] arguments)
    {
        if (arguments is [var code])
        {
            string known = string.Join(", ", TextStorage.ActiveLanguages.Select(language => language.GetLanguageKey()));
            Language chosen = LanguageExtensions.FindActive(code)
                ?? throw new FormatException($"There is no language \"{code}\", only {known}.");
            LocalSettings.Instance.CurrentLanguage = chosen;
            LocalSettings.Instance.Save();
            TextStorage.Language = chosen;
        }
        return TextStorage.Language.GetLanguageKey();
    }

    [DevCommand("text")]
    public static string? ShowText(string[] keys) => string.Join('\n', keys.Select(key => TextStorage.GetText(key)));

    [DevCommand("version")]
    public static string? ShowVersion(string[] arguments) =>
        $"client {VersionNumber.ClientVersionString}, content {VersionNumber.GetGameDataVersion()}";
}
