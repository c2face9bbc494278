/*
 * Connects one battle to its displays and switches. OnShow reads BattleInstance, so it has to be
 * set before the window is shown; it picks the ability panel and prepares the header and the boss
 * panels. OnFill writes the texts, and OnWindowUpdate refreshes the parts while the window fades
 * in or is active. A pause request sets m_pausePending, which OnLateUpdate turns into a menu. The
 * auto and speed switches change BattleCore.ArenaMain through Flip, and UpdateButtons reads the
 * result back from there, so the driver holds the true state.
 */
namespace Game.UI;

/// <summary>
/// What lies over every battle: abilities below, the battle's state above, and the switches for pause, speed and auto battle.
/// </summary>
[StaysOnBack]
public sealed partial class BattleHud : Window
{
    public static readonly Event EVT_ACTIVATE = Event.Get("checkbox_activate");
    public static readonly Event EVT_DEACTIVATE = Event.Get("checkbox_deactivate");

    /// <summary>What its refresh costs in each frame.</summary>
    public static readonly FrameMeter Meter = new("hud");

    /// <summary>
    /// While one of these is started, OnLateUpdate opens the smaller menu, without restart and
    /// quit.
    /// </summary>
    private static readonly TutorialType[] s_battleLessons =
        [TutorialType.FirstMission, TutorialType.SecondMission, TutorialType.DragAbility, TutorialType.DragAbility2];

    [Serialize] private AbilityPanel m_oldAbilityPanel = null!;
    [Serialize] private AbilityPanel m_newAbilityPanel = null!;
    [Serialize] private BossAbilityPanel m_bossAbilityPanel = null!;
    [Serialize] private ImmortalBossBattlePanel m_immortalBossBattlePanel = null!;
    [Serialize] private BattleHeader m_header = null!;
    [Serialize, GameTag(Tag_UIForm.BattleHud_AutoButton)] private UIButton2 m_autoBattleSwitch = null!;

    /// <summary>In place of the switch where the ships always choose for themselves.</summary>
    [Serialize] private SceneObject m_automaticSign = null!;
    [Serialize, GameTag(Tag_UIForm.BattleHud_SpeedButton)] private UIButton2 m_fastBattleSwitch = null!;
    [Serialize, GameTag(Tag_UIForm.BattleHud_PauseButton)] private UIButton2 m_pauseButton = null!;

    /// <summary>The padlocks of the switches that open with the lesson of the first chest.</summary>
    [Serialize] private List<SceneObject> m_padlocks = [];
    [Serialize] private UIButton2 m_recordButton = null!;
    [Serialize] private SceneObject m_recordIndicator = null!;

    /// <summary>
    /// Null until UsePanel has first run; the AbilityPanel property then makes the choice on
    /// demand, which also activates and fills a panel.
    /// </summary>
    private AbilityPanel? m_abilityPanel;
    /// <summary>
    /// What the switches showed last, so that Light can tell a change from a repeat. The settings
    /// themselves live in the driver.
    /// </summary>
    private bool m_autoBattleState, m_fastBattleState;
    /// <summary>
    /// Set by the button, the back key or the web page, and used up in OnLateUpdate. OnShow and
    /// OnHide clear it, so a request can't carry over to another battle.
    /// </summary>
    private bool m_pausePending;

    public BattleInstance? BattleInstance { get; set; }
    public Player? Player => BattleInstance?.Agressor;
    public AbilityPanel AbilityPanel => m_abilityPanel ?? SetupAbilityPanel();
    public override UILocation AttachedLocation => UILocation.Battle;

    /// <summary>Whether one of the lessons of the first battles runs.</summary>
    public static bool IsTutorial => Array.Exists(s_battleLessons, TutorialLogic.Current.IsStarted);

    [GameTag(Tag_UIForm.AbilityPanel_FrontButton, Tag_UIForm.AbilityPanel_LeftButton, Tag_UIForm.AbilityPanel_RightButton,
        Tag_UIForm.AbilityPanel_BackButton)]
    private IReadOnlyList<AbilityWidget> OldButtons => m_oldAbilityPanel.Abilities;

    [GameTag(Tag_UIForm.NewAbilityPanel_FrontButton, Tag_UIForm.NewAbilityPanel_LeftButton, Tag_UIForm.NewAbilityPanel_RightButton,
        Tag_UIForm.NewAbilityPanel_BackButton)]
    private IReadOnlyList<AbilityWidget> NewButtons => m_newAbilityPanel.Abilities;

    private BattleType Type => BattleInstance?.Type ?? BattleType.Unknown;
    /// <summary>
    /// Governs the padlocks, and in Flip whether a switch may be turned on.
    /// </summary>
    private static bool AreSwitchesOpen => TutorialLogic.Current.IsCompleted(TutorialType.FirstChest);

    /// <summary>
    /// Takes the layout that the player has chosen. A destroyer's buttons are abilities, not ships, so it has the old one.
    /// </summary>
    public AbilityPanel SetupAbilityPanel() =>
        UsePanel(isNew: PlayerData.WorkingCopy?.BattleHudUI.NewBattleHudUI == true && Type != BattleType.Destroyer);

    public void UpdateContent()
    {
        // Without a battle there is nothing to read, and the header has no content object to ask.
        if (BattleInstance is null)
            return;

        AbilityPanel.UpdateContent();
        m_header.UpdateContent();
        if (Type == BattleType.ClanBoss)
            m_bossAbilityPanel.UpdateContent();
        else if (Type == BattleType.ImmortalBoss)
            m_immortalBossBattlePanel.UpdateContent();
    }

    /// <summary>Lights the two switches as the scene's driver has them.</summary>
    /// <param name="initial">They are lit or dark at once, rather than seen to change.</param>
    public void UpdateButtons(bool initial)
    {
        // Without a driver both switches count as off.
        Light(m_autoBattleSwitch, ref m_autoBattleState, BattleCore.ArenaMain?.AgressorAiEnabled == true, initial);
        Light(m_fastBattleSwitch, ref m_fastBattleState, BattleCore.ArenaMain?.FastBattleEnabled == true, initial);
        m_padlocks.ForEach(padlock => padlock.SetActive(!AreSwitchesOpen));
    }

    public void HandlePauseEventFromWeb()
    {
        // A request that already waits, or an active FocusWindow, makes this one needless; it is
        // then not reported either.
        if (m_pausePending || UICore.Instance.WindowIsActive<FocusWindow>())
            return;

        EventManager.SendNewPlayerAction("web_battle_hud_pause_lost_focus");
        m_pausePending = true;
    }

    protected override void OnInit()
    {
        m_pauseButton.OnAction = Pause;
        BindInputEvent(InputEvent.ButtonBack, Pause);
        m_autoBattleSwitch.OnAction = () =>
        {
            // The mode is asked at the time of the press, because this handler is set once in
            // OnInit while the battle type differs from one showing to the next.
            if (!BattleCore.GetMode(Type).IsAutomatic)
                Flip("battle_hud_auto_battle", driver => driver.AgressorAiEnabled, (driver, on) => driver.AgressorAiEnabled = on);
        };
        m_fastBattleSwitch.OnAction = () =>
            Flip("battle_hud_fast_battle", driver => driver.FastBattleEnabled, (driver, on) => driver.FastBattleEnabled = on);
        m_recordButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("battle_hud_record");
            ReplayBase.Instance.StartRecording();
        };
    }

    protected override void OnShow()
    {
        m_pausePending = false;
        SetupAbilityPanel();
        m_header.OnShow(BattleInstance);
        m_automaticSign.SetActive(BattleCore.GetMode(Type).IsAutomatic);
        // Reads the sign that was set just above, so exactly one of the two is visible; the order
        // of these lines matters.
        m_autoBattleSwitch.obj.SetActive(!m_automaticSign.activeSelf);
        // Null makes the panel hide itself and forget its former battle, so it is called for other
        // battle types too.
        m_bossAbilityPanel.OnShow(Type == BattleType.ClanBoss ? BattleInstance : null);
        m_immortalBossBattlePanel.obj.SetActive(Type == BattleType.ImmortalBoss);
        if (Type == BattleType.ImmortalBoss)
            m_immortalBossBattlePanel.OnShow(BattleInstance!);
        UpdateButtons(initial: true);
        UpdateRecorder();
        // The two actions mirror each other: what the first subscribes, the second removes. A
        // handler left behind would let a hidden HUD react to the web page.
        Listen(() => WebGLReceiver.OnPauseRequired += HandlePauseEventFromWeb,
            () => WebGLReceiver.OnPauseRequired -= HandlePauseEventFromWeb);
        Listen(() => App.closing += MayClose, () => App.closing -= MayClose);
    }

    protected override void OnFill()
    {
        if (BattleInstance is null)
            return;

        // Must come before UpdateContent, which then finds the remembered values cleared and
        // writes the wave and the arena time again.
        m_header.ShowTexts();
        UpdateContent();
        // A button writes its ship's name by itself when its ship or ability changes, so for an
        // unchanged ship the name has to be asked for here.
        foreach (AbilityWidget button in AbilityPanel.Abilities)
            button.ShowName();
    }

    protected override void OnAfterShow()
    {
        if (Type == BattleType.ImmortalBoss)
            m_immortalBossBattlePanel.OnAfterShow();
    }

    protected override void OnWindowUpdate()
    {
        // While it fades out, its battle may be gone already.
        if (CWindowState is not (WindowState.ShowAnimation or WindowState.Active))
            return;

        using FrameMeter.Span measured = Meter.Measure();
        UpdateContent();
        UpdateRecorder();
    }

    // Late, so that two requests in one frame open one menu.
    protected override void OnLateUpdate()
    {
        // While the former menu is closing, the request is kept rather than dropped, and a later
        // frame opens the menu.
        if (!m_pausePending || TutorialBattleMenuWindow.IsClosing)
            return;

        m_pausePending = false;
        if (IsTutorial)
            UICore.Instance.ShowWindow<TutorialBattleMenuWindow>();
        else
            UICore.Instance.ShowWindow<BattleMenuWindow>();
    }

    protected override void OnHide()
    {
        m_pausePending = false;
        StopRoutines();
        // Called for every battle type; the panel copes with having no boss, as it checks for null
        // before it unsubscribes.
        m_immortalBossBattlePanel.OnHide();
    }

    /// <summary>
    /// OnShow hides the switch in automatic modes; it comes back once the window is gone, so the
    /// change isn't seen.
    /// </summary>
    protected override void OnAfterHide() => m_autoBattleSwitch.obj.SetActive(true);

    private static void Light(Form button, ref bool isLit, bool on, bool atOnce)
    {
        // Jumps to the end of the animation whatever was lit before, since the remembered state
        // may stem from an earlier battle.
        if (atOnce)
            button.SampleAnimation(on ? EVT_ACTIVATE : EVT_DEACTIVATE, SampleMethod.LastFrame);
        else if (on != isLit)
            button.PlayAnimation(on ? EVT_ACTIVATE : EVT_DEACTIVATE);
        isLit = on;
    }

    private AbilityPanel UsePanel(bool isNew)
    {
        // One layout is active at a time, and only the chosen one is given the battle, so a change
        // of layout has to go through here.
        m_newAbilityPanel.obj.SetActive(isNew);
        m_oldAbilityPanel.obj.SetActive(!isNew);
        m_abilityPanel = isNew ? m_newAbilityPanel : m_oldAbilityPanel;
        m_abilityPanel.OnShow(BattleInstance);
        return m_abilityPanel;
    }

    /// <summary>
    /// Only a battle that is lost with the game is worth a question, from its first wave to its last. While the destroyer's upgrades are
    /// chosen, time stands already.
    /// </summary>
    private bool MayClose() => BattleInstance is not { GoesOn: true } || !BattleCore.GetMode(Type).IsLostWithGame
        || TutorialBattleMenuWindow.MayClose("BattleMenuWindow_CloseGame",
            TimeManager.TimeScale == 0 ? null : () => UICore.Instance.ShowWindow<BattleMenuWindow>());

    private void Pause()
    {
        EventManager.SendNewPlayerAction("battle_hud_pause");
        m_pausePending = true;
    }

    private void Flip(string action, Func<ArenaMain, bool> read, Action<ArenaMain, bool> write)
    {
        if (BattleCore.ArenaMain is not { } driver)
            return;

        EventManager.SendNewPlayerAction(action);
        // Turning off is allowed at any time, turning on needs the finished lesson. A switch that
        // is off and locked brings up the message instead, and the driver stays as it was.
        if (read(driver) || AreSwitchesOpen)
            write(driver, !read(driver));
        else
            DelegateTask.Run(
                UIHelper.WhileTimeStands(new WindowTask<MessageWindow>(message => message.MessageKey = "NeedToCompleteMission4")));
        // Reads the driver again, so a refused press leaves the switch dark.
        UpdateButtons(initial: false);
    }

    private void UpdateRecorder()
    {
        ReplayBase recorder = ReplayBase.Instance;
        // Where recording is supported, either the button or the indicator shows; elsewhere both
        // are hidden.
        m_recordButton.obj.SetActive(recorder.IsSupported && !recorder.IsRecording);
        m_recordIndicator.SetActive(recorder.IsSupported && recorder.IsRecording);
    }
}
