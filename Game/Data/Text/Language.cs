namespace Game.Data;

/// <summary>The languages of texts; saved and sent as numbers. Only <see cref="TextStorage.ActiveLanguages"/> have files.</summary>
public enum Language
{
    Russian = 0,
    English = 1,
    Chinese = 2,
    Japanese = 3,
    French = 4,
    German = 5,
    Spanish = 6,
    Portuguese = 7,
    Polish = 8,
    Ukrainian = 9,
    NotDefined = 10000,
}

/// <summary>The two-letter codes under which the languages' files lie.</summary>
public static class LanguageExtensions
{
    private static readonly string[] s_keys = ["ru", "en", "cn", "ja", "fr", "de", "es", "pt", "pl", "ua"];

    public static string GetLanguageKey(this Language language) =>
        (uint)language < s_keys.Length ? s_keys[(int)language] : throw new NotImplementedException($"Case for {language} not implemented");

    /// <summary>The active language with this code, or null.</summary>
    public static Language? FindActive(string key) =>
        Array.IndexOf(s_keys, key) is var index and >= 0 && TextStorage.ActiveLanguages.Contains((Language)index) ? (Language)index : null;

    public static Dictionary<string, string> GetLanguageCodeToValueDict(this LocalizedString text) =>
        text.localizedStrings.ToDictionary(entry => entry.Key.GetLanguageKey(), entry => entry.Value);
}
