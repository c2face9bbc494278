/*
 * Lets the player choose language and graphics quality by checkbox, and sound and music level by
 * slider. OnInit connects the controls so that each change is applied and written to LocalSettings
 * at once, while OnHide saves them. OnShow goes the other way and sets the controls from the
 * present state.
 */
namespace Game.UI;

/// <summary>Language, volume and quality. A change holds at once and is saved when the window closes.</summary>
public sealed class SettingsWindow : Window
{
    /// <summary>In the order of <see cref="s_languages"/>, and of the graphics modes.</summary>
    [Serialize] private List<UICheckbox> m_languages = [], m_qualities = [];
    [Serialize] private CanvasSlider m_sound = null!, m_music = null!;
    [Serialize] private UIButton2 m_closeButton = null!;

    /// <summary>
    /// The position decides: the checkbox at index 2 chooses French. Reordering this list means
    /// reordering the checkboxes too.
    /// </summary>
    private static readonly Language[] s_languages =
        [Language.English, Language.German, Language.French, Language.Polish, Language.Russian, Language.Ukrainian];

    private static LocalSettings Settings => LocalSettings.Instance;

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        OnBackgroundClick(Close);
        OnChosen(m_languages, index => TextStorage.Language = Settings.CurrentLanguage = s_languages[index]);
        // The index is cast straight to the mode, so the checkboxes must follow the numeric values
        // of the enum.
        OnChosen(m_qualities, index => GraphicSettings.CurrentMode = Settings.GraphicsQuality = (GraphicSettings.Mode)index);
        m_sound.changed += () => GameCore.SetSoundLevel(Settings.SoundLevel = m_sound.value);
        // Music isn't set directly as sound is: the event carries the new level along with the
        // present volume.
        m_music.changed += () => GameEventManager.SendEvent(new MusicLevelChangedEvent(Settings.MusicLevel = m_music.value, MusicManager.Volume));
    }

    protected override void OnShow()
    {
        // A language outside the list has index -1, for which ElementAtOrDefault gives null, and
        // no box is checked.
        m_languages.ElementAtOrDefault(Array.IndexOf(s_languages, TextStorage.Language))?.setChecked(true, tween: false);
        m_qualities.ElementAtOrDefault((int)GraphicSettings.CurrentMode)?.setChecked(true, tween: false);
        (m_sound.value, m_music.value) = (Settings.SoundLevel, Settings.MusicLevel);
    }

    protected override void OnHide() => Settings.Save();

    private static void OnChosen(List<UICheckbox> choices, Action<int> choose)
    {
        foreach ((int index, UICheckbox choice) in choices.Index())
        {
            choice.onStateChange = (on, source) =>
            {
                // Boxes that are switched off, and changes from any source other than a click,
                // choose nothing.
                if (on && source == UICheckbox.Source.Click)
                    choose(index);
            };
        }
    }
}
