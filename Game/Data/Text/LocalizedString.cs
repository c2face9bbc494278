namespace Game.Data;

/// <summary>
/// A text that arrives from the server. Reading gives the Chinese entry where there is one and else the English one,
/// whatever language is asked for; our server therefore fills in English only.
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
        get => GetPreprocessed(ReadPlain());
        set => localizedStrings[language] = value;
    }

    /// <summary>Lets a table spell the English text plainly.</summary>
    public static LocalizedString Parse(string english) => new(english);

    public bool ContainsKey(Language language) => !string.IsNullOrEmpty(localizedStrings.GetValueOrDefault(language));

    public LocalizedString Clone() => new() { localizedStrings = new(localizedStrings) };

    private string ReadPlain()
    {
        if (ContainsKey(Language.Chinese))
            return localizedStrings[Language.Chinese];

        IsNotDefined = !ContainsKey(Language.English);
        return IsNotDefined ? $"[{Language.Chinese}] is not defined" : localizedStrings[Language.English];
    }

    // The label is read plainly: one that holds the placeholder itself would otherwise never end.
    private static string GetPreprocessed(string text) =>
        text.Contains(EVENT_CURRENCY) && FindEventCurrencyLabel() is { } label ? text.Replace(EVENT_CURRENCY, label.ReadPlain()) : text;

    private static LocalizedString? FindEventCurrencyLabel() =>
        GeneralData.Current.DynamicCurrencyConfig.GetCurrentSchedule(TimeManager.CurrentTimeGMT0)?.CurrencyLabel;
}

/// <summary>Reading a server text the way windows do.</summary>
public static class LocalizedStringExtensions
{
    public static string GetStringForCurrentLanguage(this LocalizedString text) => text[TextStorage.Language];
}
