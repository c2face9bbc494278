namespace Game.UI;

/// <summary>
/// The game's label. A text of the form "[Key]" is looked up in the current language, tokens such as "[Symbol_Gold]" show
/// as pictures, and a preset may give the look.
/// </summary>
public class UILabel : Label
{
    public const int NO_PRESET = -1;

    private static readonly HashSet<string> s_reportedKeys = [];

    [Serialize] private UIFontTypes mFontType;
    [Serialize] private int mPresetId = NO_PRESET;

    // A copy of a label must follow the language as the original does.
    [Serialize] private string m_locKey = "";
    [Serialize] private int m_textSetCount, m_locTextSetCount = -1;
    [Serialize] private bool m_wereFontSettingsApplied;

    /// <summary>What <see cref="SetTextById"/> was given, until another text is set.</summary>
    private (string? Key, object?[] Args)? m_textById;

    static UILabel()
    {
        TextStorage.onLanguageChanged += _ =>
        {
            using var labels = new Borrowed<UILabel>();
            SceneObject.FindAll(labels.list, inactive: true);
            labels.list.ForEach(label => label.FollowLanguage());
        };
    }

    public UILabel()
    {
        FindSymbolsWith(PlexiText.GetSymbol);
        processed += DrawSymbols;
    }

    public event Action? OnTextChanged;

    [System.Diagnostics.CodeAnalysis.AllowNull]
    public override string text
    {
        get => base.text;
        set
        {
            m_textById = null;
            if (value == base.text)
                return;

            base.text = value ?? "";
            m_textSetCount++;
            OnTextChanged?.Invoke();
        }
    }

    /// <summary>The key that the text began as, also when code has set another since.</summary>
    public string LocalizationKey => m_locKey;

    /// <summary>Of those symbols that follow the text.</summary>
    internal virtual Color SymbolColor => color;

    public UIFontTypes FontType => mFontType;
    public int defaultFontSize => fontSize;
    public bool hasPreset => mPresetId != NO_PRESET;
    public UILabelSettings.Preset? preset => hasPreset ? UILabelSettings.getPresetLinearSearch(mPresetId) : null;

    public int presetId
    {
        get => mPresetId;
        set
        {
            if (value == mPresetId)
                return;

            mPresetId = value;
            ApplyPreset();
        }
    }

    /// <summary>The key in a text that consists of one in brackets, or null.</summary>
    public static string? KeyIn(string text) => text is ['[', _, .., ']'] && text.IndexOf(']') == text.Length - 1 ? text[1..^1] : null;

    /// <summary>Shows the text of a key, and again in each new language, also where nobody sets it a second time.</summary>
    public void SetTextById(string? key, params object?[] args)
    {
        text = TextStorage.GetText(key, args);
        m_textById = (key, args);
    }

    /// <summary>Shows the text of the label's key, unless code has set another since that was last done.</summary>
    public void CheckLocKey()
    {
        m_locKey = KeyIn(text) ?? m_locKey;
        if (m_locKey.Length == 0 || (m_locTextSetCount != -1 && m_locTextSetCount != m_textSetCount))
            return;

        if (!TextStorage.TryGetTextSafe(m_locKey, out string? translated))
        {
            translated = $"[{m_locKey}]";
            if (PlexiText.GetSymbol(translated, 0, translated.Length) is null && s_reportedKeys.Add(m_locKey))
                KzLog.Warning($"There is no text \"{m_locKey}\"");
        }

        text = translated;
        m_locTextSetCount = m_textSetCount;
    }

    public void ApplyPreset()
    {
        if (preset is not { } look)
            return;

        fontSize = look.fontSize;
        color = look.color;
        gradient = look.applyGradient;
        gradientTop = look.gradientTop;
        gradientBottom = look.gradientBottom;
        effect = look.effectStyle;
        effectColor = look.effectColor;
        effectDistance = look.effectDistance;
    }

    /// <param name="force">Also when it was done before; the size is then multiplied again.</param>
    public void ApplyFontSettings(UIFontSettings? fontSettings, bool force)
    {
        m_wereFontSettingsApplied &= !force;
        if (fontSettings is null || m_wereFontSettingsApplied)
            return;

        font = fontSettings.Font ?? font;
        fontSize = (int)MathF.Round(fontSize * fontSettings.FontSizeMultiplier);
        m_wereFontSettingsApplied = true;
    }

    // Before the first picture would be too late: a window is measured in the call that shows it.
    protected override void OnWake()
    {
        CheckLocKey();
        ApplyPreset();
        base.OnWake();
    }

    private void FollowLanguage()
    {
        if (m_textById is var (key, args))
            SetTextById(key, args);
        else
            CheckLocKey();
    }

    private void DrawSymbols()
    {
        if (!obj.isTemplate
            && (Get<UILabelSymbolDrawer>() ?? (PlexiText.HasSymbols(this) ? Add<UILabelSymbolDrawer>() : null)) is { } drawer)
            drawer.Place();
    }
}
