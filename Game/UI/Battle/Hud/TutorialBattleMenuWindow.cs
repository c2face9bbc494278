namespace Game.UI;

/// <summary>
/// The pause menu of the first battles, which can't be left: time stands while it is open, and sound and picture can be set.
/// </summary>
public class TutorialBattleMenuWindow : Window
{
    private const float VERSION_ALPHA_PER_PIXEL = 0.001f;

    [Serialize] private UIButton2 m_continueButton = null!;
    [Serialize] private UIButton2 m_musicToggle = null!;
    [Serialize] private Sprite m_musicIcon = null!;
    [Serialize] private UIButton2 m_soundToggle = null!;
    [Serialize] private Sprite m_soundIcon = null!;
    [Serialize] private UIButton2 m_qualityToggle = null!;
    [Serialize] private UIButton2? m_battleShake;

    /// <summary>Invisible until it is rubbed, for players who are asked for their version.</summary>
    [Serialize] private UILabel m_version = null!;

    /// <summary>Runs until the player has said whether he really wants to close the game.</summary>
    private static Routine? s_question;

    static TutorialBattleMenuWindow() => App.reset += () => s_question = null;

    /// <summary>A pause menu is fading out. Until it is gone it can't open again, and the game runs on behind it.</summary>
    public static bool IsClosing => UICore.Instance.ActiveWindows.Any(
        static window => window is TutorialBattleMenuWindow { CWindowState: WindowState.HideAnimation });

    private static LocalSettings Settings => LocalSettings.Instance;

    public void UpdateContent()
    {
        m_musicIcon.spriteName = Settings.MusicIsOn ? "music" : "sound_off";
        m_musicToggle.SetLabelTextById(Settings.MusicIsOn ? "PlayerProfileWindow_MusicToggleOn" : "PlayerProfileWindow_MusicToggleOff");
        m_soundIcon.spriteName = Settings.SoundIsOn ? "sound_on" : "sound_off";
        m_soundToggle.SetLabelTextById(Settings.SoundIsOn ? "PlayerProfileWindow_SoundToggleOn" : "PlayerProfileWindow_SoundToggleOff");
        m_qualityToggle.obj.SetActive(GraphicSettings.Enabled);
        m_qualityToggle.SetLabelTextById(Settings.GraphicsQuality != 0 ? "OptionsWindow_QualityHigh" : "OptionsWindow_QualityLow");
        m_battleShake?.SetLabelText(ShakeConfig.GetButtonText(Settings.ShakeStrength));
    }

    /// <summary>Asks before the whole game is closed in the middle of something. Whoever closes it again isn't held back.</summary>
    /// <param name="question">The key of what is asked.</param>
    /// <param name="pause">Opens the pause menu, where something has to stand still meanwhile.</param>
    public static bool MayClose(string question, Action? pause = null)
    {
        if (s_question is { done: false } || UICore.Instance.WindowIsActive<DialogWindow>())
            return true;

        s_question = TaskManager.Instance.Host.StartRoutine(Ask());
        return false;

        IEnumerator Ask()
        {
            while (IsClosing)
                yield return null;
            pause?.Invoke();

            // The menu may have to wait for its turn, and would then lie over the question.
            yield return Wait.While(() => pause is not null
                && !UICore.Instance.ActiveWindows.Any(static window => window is TutorialBattleMenuWindow));
            var dialogTask = new WindowTask<DialogWindow>(dialog =>
            {
                dialog.MessageKey = question;
                dialog.OnAcceptClick = () => App.Quit();
            });

            // A choice for which the battle stood still may just be closing.
            TaskBase asking = UICore.Instance.WindowIsActive<BattleHud>()
                ? DelegateTask.Run(UIHelper.WhileTimeStands(dialogTask))
                : dialogTask.Run();
            yield return Wait.While(() => !asking.HasFinished);
        }
    }

    /// <summary>Gives up at once, or, where something is lost with that, when the player has read what and still wants to.</summary>
    /// <param name="question">The key of what is asked.</param>
    protected static void GiveUp(string? question, Action quit)
    {
        if (question is null)
        {
            quit();
            return;
        }

        new WindowTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = question;
            dialog.AcceptKey = "BattleMenuWindow_Quit";
            dialog.OnAcceptClick = quit;
        }).Run();
    }

    protected virtual void Continue() => Hide();

    protected override void OnInit()
    {
        m_continueButton.OnAction = Continue;
        BindInputEvent(InputEvent.ButtonBack, Continue);
        OnBackgroundClick(Continue);
        GetEventListener(m_version).onClick = _ => Continue();
        GetEventListener(m_version).onDrag = (_, delta) =>
        {
            UiCamera.touch!.click = ClickMode.None;
            m_version.alpha = MathF.Min(1, m_version.alpha + delta.length * VERSION_ALPHA_PER_PIXEL);
        };

        m_musicToggle.OnAction = () =>
            Change("tutorial_pause_music_toggle", () => GameCore.SetMusicEnabled(Settings.MusicIsOn = !Settings.MusicIsOn));
        m_soundToggle.OnAction = () =>
            Change("tutorial_pause_sound_toggle", () => GameCore.SetSoundEnabled(Settings.SoundIsOn = !Settings.SoundIsOn));
        m_qualityToggle.OnAction = () => Change("tutorial_pause_quality_toggle", GraphicSettings.SwitchQuality, isFelt: false);
        m_battleShake?.OnAction = () => Change(null, () => Settings.ShakeStrength = ShakeConfig.GetNextValue(Settings.ShakeStrength));
        foreach (UIButton2? step in (UIButton2?[])[m_musicToggle, m_soundToggle, m_qualityToggle, m_battleShake])
            step?.GetEventListener().IsTappedOn = true;
    }

    protected override void OnShow()
    {
        m_version.alpha = 0;
        m_version.text = VersionNumber.AppVersionString;
        TimeScaleManager.StopTime(0);
    }

    protected override void OnFill() => UpdateContent();

    protected override void OnHide()
    {
        EventManager.SendNewPlayerAction("tutorial_pause_hide");
        TimeScaleManager.EnsureTimeRestore();
        Settings.Save();
    }

    private void Change(string? action, Action change, bool isFelt = true)
    {
        if (action is not null)
            EventManager.SendNewPlayerAction(action);
        change();
        Settings.Save();
        UpdateContent();
        if (isFelt)
            HapticFeedback.Core.Instance.Select();
    }
}
