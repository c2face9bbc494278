/*
 * Shows the player's options and carries out each change at once. OnInit gives the buttons their
 * actions, and those that alter a setting go through Change, which runs the action, saves the
 * settings, works out the cached captions and draws the window anew. The static helpers for sound
 * and music write to the shared LocalSettings and hand the same values to GameCore, so that the
 * stored and the heard state stay together. OnFill follows the same order as Change, captions
 * first and content after them, because UpdateContent only copies the cached texts.
 */
namespace Game.UI;

/// <summary>The player's options. A change holds at once, and for the next start too.</summary>
public sealed class OptionsWindow : Window
{
    public const float SOUND_LEVEL_ADJUST_FRACTION = 0.1f, MUSIC_LEVEL_ADJUST_FRACTION = 0.1f;

    /// <summary>
    /// At 0.001 a unit, a hidden label needs 1000 units of dragging in all to become fully opaque.
    /// </summary>
    private const float VERSION_ALPHA_PER_PIXEL = 0.001f;

    /// <summary>
    /// Ascending, which is the order in which the frame rate button goes through them.
    /// </summary>
    private static readonly FpsValue[] s_frameRates = [.. Enum.GetValues<FpsValue>().Order()];

    [Serialize] private UIButton2 m_notificationsButton = null!, m_languageButton = null!, m_qualityToggle = null!, m_soundToggle = null!;
    [Serialize] private Sprite m_soundIcon = null!, m_musicIcon = null!;

    /// <summary>Only in a browser, which has no volume of its own for a page.</summary>
    [Serialize] private SceneObject m_soundAdjustmentRoot = null!, m_musicAdjustmentRoot = null!;
    [Serialize] private UIButton2 m_soundPlusButton = null!, m_soundMinusButton = null!, m_musicPlusButton = null!,
        m_musicMinusButton = null!;
    [Serialize] private UISlicedProgressBar m_soundLevel = null!, m_musicLevel = null!;
    [Serialize] private UIButton2 m_musicToggle = null!, m_fpsToggle = null!, m_battleShake = null!, m_snowfallToggle = null!;

    /// <summary>Invisible until it is rubbed, for players who are asked for their version.</summary>
    [Serialize] private UILabel m_version = null!;
    [Serialize] private ScrollView m_scroll = null!;

    /// <summary>
    /// Both are empty until ReadSomeTogglesTextFromVocabulary has run, and UpdateContent shows them
    /// as they are.
    /// </summary>
    private string m_fpsToggleText = "", m_snowfallToggleText = "";

    private static LocalSettings Settings => LocalSettings.Instance;

    /// <summary>
    /// The number of the enum value is itself the figure in the caption; Unlimited alone is
    /// replaced by a word.
    /// </summary>
    public static string GetFpsToggleText(FpsValue fps) =>
        TextStorage.GetText(
            "Common_NamedValue", "FPS", fps == FpsValue.Unlimited ? TextStorage.GetText("OptionsWindow_FpsUnlimited") : (int)fps);

    /// <summary>
    /// Draws everything from the settings except the captions for frame rate and snowfall, which it
    /// takes from the fields. Whoever changes one of those two settings must call
    /// ReadSomeTogglesTextFromVocabulary first, or the old caption stays.
    /// </summary>
    public void UpdateContent()
    {
        m_soundAdjustmentRoot.SetActive(RuntimeApplication.IsWeb);
        m_musicAdjustmentRoot.SetActive(RuntimeApplication.IsWeb);
        m_soundLevel.SetValue(Settings.SoundLevel);
        m_musicLevel.SetValue(Settings.MusicLevel);
        m_musicIcon.spriteName = Settings.MusicIsOn ? "music" : "sound_off";
        m_soundIcon.spriteName = Settings.SoundIsOn ? "sound_on" : "sound_off";
        m_musicToggle.SetLabelTextById(Settings.MusicIsOn ? "PlayerProfileWindow_MusicToggleOn" : "PlayerProfileWindow_MusicToggleOff");
        m_soundToggle.SetLabelTextById(Settings.SoundIsOn ? "PlayerProfileWindow_SoundToggleOn" : "PlayerProfileWindow_SoundToggleOff");
        m_qualityToggle.obj.SetActive(GraphicSettings.Enabled);
        // The caption knows two states only: any mode other than Low reads as high.
        m_qualityToggle.SetLabelTextById(
            Settings.GraphicsQuality != GraphicSettings.Mode.Low ? "OptionsWindow_QualityHigh" : "OptionsWindow_QualityLow");
        m_fpsToggle.SetLabelText(m_fpsToggleText);
        m_snowfallToggle.SetLabelText(m_snowfallToggleText);
        m_notificationsButton.obj.SetActive(false);
        m_battleShake.SetLabelText(ShakeConfig.GetButtonText(Settings.ShakeStrength));
        ApplyAligners();
    }

    /// <summary>Writes the two captions anew that are only worked out when their setting changes.</summary>
    public void ReadSomeTogglesTextFromVocabulary()
    {
        m_fpsToggleText = GetFpsToggleText(Settings.Fps);
        m_snowfallToggleText = TextStorage.GetText(Settings.Snowfall ? "OptionsWindow_Snowfall_On" : "OptionsWindow_Snowfall_Off");
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        // A tap on the version, even while it is invisible, does the same as the back button.
        GetEventListener(m_version).onClick = _ => TriggerInput(InputEvent.ButtonBack);
        GetEventListener(m_version).onDrag = (_, delta) =>
        {
            // Without this, letting go after rubbing could count as a click on the label, which
            // would close the window.
            UiCamera.touch!.click = ClickMode.None;
            m_version.alpha = MathF.Min(1, m_version.alpha + delta.length * VERSION_ALPHA_PER_PIXEL);
        };

        m_languageButton.OnAction = () => WindowStack.Instance?.Push<ChangeLanguageWindow>();
        m_soundToggle.OnAction = () => Change(ToggleSound);
        m_musicToggle.OnAction = () => Change(ToggleMusic);
        m_soundPlusButton.OnAction = () => Change(() => SetSound(Settings.SoundLevel + SOUND_LEVEL_ADJUST_FRACTION));
        m_soundMinusButton.OnAction = () => Change(() => SetSound(Step(Settings.SoundLevel, -SOUND_LEVEL_ADJUST_FRACTION)));
        m_musicPlusButton.OnAction = () => Change(RaiseMusic);
        m_musicMinusButton.OnAction = () => Change(LowerMusic);
        m_battleShake.OnAction = () => Change(() => Settings.ShakeStrength = ShakeConfig.GetNextValue(Settings.ShakeStrength));
        m_qualityToggle.OnAction = () => Change(GraphicSettings.SwitchQuality, isFelt: false);
        // The step wraps around: with three rates, index 2 leads to (2 + 1) % 3 = 0. A stored rate
        // that isn't in the list has index -1 and so leads to the first one. The new rate is
        // stored before Apply, which isn't handed any value.
        m_fpsToggle.OnAction = () => Change(() =>
        {
            Settings.Fps = s_frameRates[(Array.IndexOf(s_frameRates, Settings.Fps) + 1) % s_frameRates.Length];
            FrameRateSettings.Apply();
        }, isFelt: false);
        m_snowfallToggle.OnAction = () => Change(() => Settings.Snowfall = !Settings.Snowfall, isFelt: false);
        // Decided here and not in UpdateContent, so drawing the window anew doesn't show or hide
        // this button.
        m_snowfallToggle.obj.SetActive(GameplayEvents.HasEventsWithActivity(EventActivity.Xmas2022));
        // These are the buttons whose actions go through Change. The language button, which leads
        // to another window, isn't among them. A new toggle has to be entered here as well to be
        // treated like the rest.
        UIButton2[] steps = [m_soundToggle, m_musicToggle, m_soundPlusButton, m_soundMinusButton, m_musicPlusButton, m_musicMinusButton,
            m_battleShake, m_qualityToggle, m_fpsToggle, m_snowfallToggle];
        Array.ForEach(steps, static button => button.GetEventListener().IsTappedOn = true);
    }

    protected override void OnShow()
    {
        m_scroll.ResetPosition();
        // Hidden again at each showing, so the rubbing starts from nothing.
        m_version.alpha = 0;
        m_version.text = VersionNumber.AppVersionString;
    }

    protected override void OnFill()
    {
        ReadSomeTogglesTextFromVocabulary();
        UpdateContent();
    }

    protected override void OnHide() => Settings.Save();

    /// <summary>
    /// Rounding to two decimals keeps binary errors from adding up over many steps. From 0.3, three
    /// steps down give 0.2, 0.1 and exactly 0, which the tests for a level above 0 rely on.
    /// </summary>
    private static float Step(float level, float change) => MathF.Round(level + change, 2);

    private static void ToggleSound()
    {
        GameCore.SetSoundEnabled(Settings.SoundIsOn = !Settings.SoundIsOn);
        // Stepping down to silence leaves a level of 0, and switching on alone would then be
        // inaudible. The level is therefore lifted to one step, 0.1.
        if (Settings.SoundLevel == 0)
            GameCore.SetSoundLevel(Settings.SoundLevel = SOUND_LEVEL_ADJUST_FRACTION);
    }

    private static void ToggleMusic()
    {
        GameCore.SetMusicEnabled(Settings.MusicIsOn = !Settings.MusicIsOn);
        if (Settings.MusicLevel == 0)
            GameCore.SetMusicLevel(Settings.MusicLevel = MUSIC_LEVEL_ADJUST_FRACTION, Settings.LastMusicLevel);
    }

    /// <summary>
    /// The switch follows from the level: going from 0.1 to 0 turns the sound off, and any level
    /// above 0 turns it on, even if it had been switched off by the toggle.
    /// </summary>
    private static void SetSound(float level)
    {
        Settings.SoundLevel = level;
        Settings.SoundIsOn = Settings.SoundLevel > 0;
        GameCore.SetSoundLevel(Settings.SoundLevel);
        GameCore.SetSoundEnabled(Settings.SoundIsOn);
    }

    private static void RaiseMusic()
    {
        // The old level has to be kept before it is overwritten, since both the event and GameCore
        // are told where the music comes from. From 0.3, the last level becomes 0.3 and the new
        // one 0.4.
        Settings.LastMusicLevel = Settings.MusicLevel;
        Settings.MusicLevel = Step(Settings.MusicLevel, MUSIC_LEVEL_ADJUST_FRACTION);
        GameCore.SetMusicEnabled(Settings.MusicIsOn = true);
        GameEventManager.SendEvent(new MusicLevelChangedEvent(Settings.MusicLevel, Settings.LastMusicLevel));
        GameCore.SetMusicLevel(Settings.MusicLevel, Settings.LastMusicLevel);
    }

    /// <summary>Silence remembers the last level that could be heard.</summary>
    private static void LowerMusic()
    {
        // Stepping from 0.1 to 0 remembers 0.1. Another press at 0 takes the remembered 0.1 again
        // instead of putting 0 in its place.
        float previous = Settings.MusicLevel > 0 ? Settings.MusicLevel : Settings.LastMusicLevel;
        Settings.MusicLevel = Step(Settings.MusicLevel, -MUSIC_LEVEL_ADJUST_FRACTION);
        Settings.MusicIsOn = Settings.MusicLevel > 0;
        // The event goes out only while something can still be heard; at silence GameCore alone is
        // told, below.
        if (Settings.MusicIsOn)
            GameEventManager.SendEvent(new MusicLevelChangedEvent(Settings.MusicLevel, previous));
        Settings.LastMusicLevel = previous;
        GameCore.SetMusicLevel(Settings.MusicLevel, previous);
        GameCore.SetMusicEnabled(Settings.MusicIsOn);
    }

    /// <summary>
    /// The common path of all changes. The order matters: the captions are made from the changed
    /// setting, and UpdateContent then copies them. Passing false for isFelt leaves out the
    /// vibration only; saving and drawing happen either way.
    /// </summary>
    private void Change(Action change, bool isFelt = true)
    {
        change();
        Settings.Save();
        ReadSomeTogglesTextFromVocabulary();
        UpdateContent();
        if (isFelt)
            HapticFeedback.Core.Instance.Select();
    }
}
