/*
 * Offers one checkbox per language and applies a choice as soon as it is clicked. OnInit ties each
 * checkbox to its language, OnFill ticks the one in use, and Choose saves the new language before
 * switching the texts to it.
 */
namespace Game.UI;

/// <summary>The choice of the language, which holds at once in every open window.</summary>
public sealed class ChangeLanguageWindow : Window
{
    [Serialize] private UICheckbox m_english = null!, m_russian = null!, m_french = null!, m_german = null!, m_polish = null!,
        m_ukrainian = null!;

    /// <summary>
    /// Filled in OnInit. A current language that is missing here leaves all the boxes unticked.
    /// </summary>
    private Dictionary<Language, UICheckbox> m_languageToCheckbox = [];

    protected override void OnInit()
    {
        m_languageToCheckbox = new()
        {
            [Language.English] = m_english, [Language.Russian] = m_russian, [Language.French] = m_french,
            [Language.German] = m_german, [Language.Polish] = m_polish, [Language.Ukrainian] = m_ukrainian,
        };
        foreach ((Language language, UICheckbox choice) in m_languageToCheckbox)
        {
            choice.onStateChange = (isOn, source) =>
            {
                // Ticks set by OnFill have Source.Code and are passed over; otherwise merely
                // filling the window would save and switch the language again.
                if (isOn && source == UICheckbox.Source.Click)
                    Choose(language);
            };
        }

        BindInputEvent(InputEvent.ButtonBack, Close);
        OnBackgroundClick(Close);
    }

    protected override void OnFill()
    {
        foreach ((Language language, UICheckbox choice) in m_languageToCheckbox)
            choice.setChecked(language == TextStorage.Language, UICheckbox.Source.Code, tween: false);
    }

    private static void Choose(Language language)
    {
        LocalSettings.Instance.CurrentLanguage = language;
        LocalSettings.Instance.Save();
        TextStorage.Language = language;
    }
}
