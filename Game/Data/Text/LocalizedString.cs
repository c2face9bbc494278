namespace Game.Data;

/// <summary>
/// A text that arrives from the server. A language that it lacks reads as English, and as Chinese where that is missing, too.
/// </summary>
public sealed class LocalizedString
{
    public const string EVENT_CURRENCY = "{event_currency}";

    public LocalizedString()
    {
    }

    public LocalizedString(string english) => localizedStrings = new() { [Language.English] = english };

    [Member(1)]
    public Dictionary<Language, string> localizedStrings
    {
        get;
        set
        {
            field = value ?? [];
            if (field.GetValueOrDefault(Language.English) is { } english && ServerTextOverrides.Find(english) is { } chinese)
                field[Language.Chinese] = chinese;
        }
    } = [];

    /// <summary>Whether the last reading found no text.</summary>
    public bool IsNotDefined { get; private set; }

    public string this[Language language]
    {
        get => GetPreprocessed(ReadPlain(language), language);
        set => localizedStrings[language] = value;
    }

    /// <summary>Lets a table spell the English text plainly.</summary>
    public static LocalizedString Parse(string english) => new(english);

    public bool ContainsKey(Language language) => !string.IsNullOrEmpty(localizedStrings.GetValueOrDefault(language));

    public LocalizedString Clone() => new() { localizedStrings = new(localizedStrings) };

    private string ReadPlain(Language language)
    {
        foreach (Language candidate in (ReadOnlySpan<Language>)[language, Language.English, Language.Chinese])
        {
            IsNotDefined = !ContainsKey(candidate);
            if (!IsNotDefined)
                return localizedStrings[candidate];
        }

        return $"[{language}] is not defined";
    }

    // The label is read plainly: one that holds the placeholder itself would otherwise never end.
    private static string GetPreprocessed(string text, Language language) =>
        text.Contains(EVENT_CURRENCY) && FindEventCurrencyLabel() is { } label
            ? text.Replace(EVENT_CURRENCY, label.ReadPlain(language))
            : text;

    private static LocalizedString? FindEventCurrencyLabel() =>
        GeneralData.Current.DynamicCurrencyConfig.GetCurrentSchedule(TimeManager.CurrentTimeGMT0)?.CurrencyLabel;
}

/// <summary>Reading a server text the way windows do.</summary>
public static class LocalizedStringExtensions
{
    public static string GetStringForCurrentLanguage(this LocalizedString text) => text[TextStorage.Language];

    /// <summary>Null where nobody has written a text, for whoever then shows another or none.</summary>
    public static string? FindStringForCurrentLanguage(this LocalizedString text)
    {
        string found = text.GetStringForCurrentLanguage();
        return text.IsNotDefined ? null : found;
    }
}
