namespace Game.UI;

/// <summary>Writes texts by key into labels of either vocabulary.</summary>
public static class Localizer
{
    /// <summary>Such a text knows no symbols: brackets vanish from it.</summary>
    public static void Localize(CanvasText text, string key, params object?[] args)
    {
        text.markup = true;
        text.text = TextStorage.GetText(key, args).Replace("\\n", "\n").Replace("[", "").Replace("]", "");
    }

    public static void Localize(UILabel label, string key, params object?[] args) => label.SetTextById(key, args);
}

/// <summary>Takes the text that a label was written with for a key, and follows the language.</summary>
public sealed class InspectorTextLocalizer : Component
{
    private string? m_key;

    protected override void OnWake() => TextStorage.onLanguageChanged += Localize;

    protected override void OnStart() => Localize(TextStorage.Language);

    protected override void OnDestroy() => TextStorage.onLanguageChanged -= Localize;

    private void Localize(Language language)
    {
        if (Get<CanvasText>() is { } text)
            Localizer.Localize(text, m_key ??= text.text);
        else if (Get<UILabel>() is { } label)
            Localizer.Localize(label, m_key ??= label.text);
    }
}

/// <summary>Shows a text of the VIP store's own, by its key.</summary>
public sealed class VipStoreInspectorLocalizer : Component
{
    public const string MISSING = "no_key";

    [Serialize] private string _key = "";
    [Serialize] private Label? _textArea;

    public Label? TextArea => _textArea ??= Get<Label>();
    public VipStoreData? StoreData => field ??= VipStoreData.Load();

    public void SetLanguage(Language language)
    {
        if (TextArea is { } area && StoreData is { } store)
            area.text = (store.Locales.TryGetValue(_key, language, out string text) ? text : MISSING).Replace("\\n", "\n");
    }

    protected override void OnEnable()
    {
        SetLanguage(TextStorage.Language);
        TextStorage.onLanguageChanged += SetLanguage;
    }

    protected override void OnDisable() => TextStorage.onLanguageChanged -= SetLanguage;
}
