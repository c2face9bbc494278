/*
 * Shows one ship, flying in as a presentation or standing still as a preview or tooltip;
 * m_animationType tells which. The opener sets it together with HeroInstance, Blueprints and
 * IsInFleet before the window shows. OnShow resets the poses, loads the model and starts Present,
 * which runs the intros, while OnFill writes the texts of the open tab. Continue begins the
 * hiding; OnHide then clears the options and stops the routines, and OnAfterHide drops the model
 * and runs the stored callback.
 */
namespace Game.UI;

/// <summary>Presents one ship: a new one as a reward, which flies in, or any as a preview, which stands there.</summary>
public sealed partial class ShipCollectedWindow : Window
{
    private static readonly Event s_hideMetagame = Event.Custom1, s_hideBattle = Event.Custom2;
    private static readonly Event s_barrelRoll = Event.Custom3, s_showName = Event.Custom5, s_showTabs = Event.Custom6;
    private static readonly Event s_showParams = Event.Custom8, s_hideParams = Event.Custom9;

    [Serialize] private ShipModelWidget m_shipModel = null!;
    [Serialize] private UICheckbox m_activeCheckbox = null!;
    [Serialize] private UICheckbox m_passiveCheckbox = null!;
    [Serialize] private UICheckbox m_infoCheckbox = null!;
    [Serialize] private ModuleWidgetBase m_activeModule = null!;
    [Serialize] private ModuleWidgetBase m_passiveModule = null!;
    [Serialize, GameTag(Tag_UIForm.ShipCollected_ButtonNext)] private UIButton2 m_nextButton = null!;
    [Serialize] private UILabel m_moduleName = null!;
    [Serialize] private UILabel m_moduleDesc = null!;
    [Serialize] private UILabel m_shipDesc = null!;

    // Both count from the window's first frame.
    [Serialize] private float m_delayCustom5 = 3;
    [Serialize] private float m_delayCustom6 = 1;
    [Serialize] private float m_barrelRollMinDelay = 3;
    [Serialize] private float m_barrelRollMaxDelay = 10;
    [Serialize] private UILabel? m_passiveLockLabel;
    [Serialize] private List<SceneObject> m_hideInTestSceneMode = [];
    [Serialize] private List<ShipCollectedParamWidget> m_params = [];
    [Serialize] private SceneObject? m_effects;
    [Serialize] private UIButton2 m_getShipButton = null!;
    [Serialize] private SceneObject? m_previewPanel;

    /// <summary>These take the colour of the ship's tier.</summary>
    [Serialize] private List<Widget> m_tierLights = [];

    /// <summary>
    /// Whether the parameters are open instead of a module. OnFill reads it to refill the same tab,
    /// and OnHide to play the parameters out.
    /// </summary>
    private bool m_infoMode;
    private bool m_hiding;
    /// <summary>
    /// Set before Hide by whoever wants something opened in this window's place; it runs once the
    /// window is gone.
    /// </summary>
    private Action? m_onHideCallback;

    /// <summary>Shows the ship alone, for pictures.</summary>
    public static bool TestSceneMode { get; set; }

    public HeroInstance? HeroInstance { get; set; }

    /// <summary>What the ship has become, because the player owned it.</summary>
    public ItemPack? Blueprints { get; set; }

    /// <summary>Adds the button that tells where to get the ship.</summary>
    public bool IsInFleet { get; set; }

    public override UILocation AttachedLocation => UILocation.ShipCollected;

    private static bool IsInBattle => GameCore.Instance?.GameState == GameState.Battle;
    private bool IsPresentation => m_animationType == AnimationType.Animator;

    protected override void OnInit()
    {
        m_nextButton.OnAction = Continue;
        BindInputEvent(InputEvent.Next, m_nextButton);
        BindInputEvent(InputEvent.ButtonBack, m_nextButton);
        OnBackgroundClick(() =>
        {
            if (TestSceneMode)
                TriggerInput(InputEvent.Next);
        });
        OnChosen(m_activeCheckbox, "ship_collected_active", () => SetModule(ModuleType.Active));
        OnChosen(m_passiveCheckbox, "ship_collected_passive", () => SetModule(ModuleType.Passive));
        OnChosen(m_infoCheckbox, "ship_collected_info", ShowParams);
        m_getShipButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("ship_collected_get_ship");
            if (HeroInstance is { } ship)
                UIHelper.OpenShipSearchShortcutMenu(ship, () => TriggerInput(InputEvent.Next), showName: false);
        };
        InitGhostSkin();
    }

    protected override void OnShow()
    {
        if (HeroInstance is not { } ship)
            return;

        // May change the ship's SkinIndex, so it comes before the model is loaded.
        ShowGhostSkin(ship);
        m_hiding = false;
        m_infoMode = false;
        m_effects?.SetActive(IsPresentation);
        // The window is used again, so poses that the last ship left at their end go back to the
        // start.
        foreach (Event pose in (Event[])[s_barrelRoll, s_showParams, s_showName, s_showTabs])
            SampleAnimation(pose, SampleMethod.FirstFrame);
        if (IsPresentation)
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipCollected);
        if (TestSceneMode)
            m_hideInTestSceneMode.ForEach(part => part.SetActive(false));

        m_activeCheckbox.setChecked(true, tween: false);
        m_shipModel.LoadModel(ship);
        m_shipModel.SetEnabled(true);
        // Only a faded-in preview of a ship that the player lacks gets the panel. Comparing with
        // true makes a missing working copy count as not owned.
        m_previewPanel?.SetActive(m_animationType == AnimationType.AlphaTween
            && PlayerData.WorkingCopy?.HeroCollection.Contains(ship.Id) != true);
        m_getShipButton.obj.SetActive(IsInFleet);
        // Only the hue comes from the tier; each light keeps its own alpha. A ship without a tier
        // gets white.
        m_tierLights.ForEach(light => light.color = (ship.BaseData?.Tier?.Color ?? Color.white).WithAlpha(light.color.a));
        StartRoutine(Present(ship));
    }

    protected override void OnFill()
    {
        if (HeroInstance is not { } ship)
            return;

        m_shipModel.SetContent(ship);
        m_activeModule.SetContent(ship, ModuleType.Active);
        m_passiveModule.SetContent(ship, ModuleType.Passive);
        m_passiveLockLabel?.SetTextById("ShipCollectedWindow_PassLock", HeroStorage.Const.PassiveAvailableLevel);
        if (m_infoMode)
            FillParams(ship);
        else
            FillModule(ship, m_passiveCheckbox.isChecked ? ModuleType.Passive : ModuleType.Active);
    }

    /// <summary>
    /// In battle, closing the last presentation also leaves the battle. With two ships queued, the
    /// first to close finds the other not yet shown and stays; the second one leaves, provided no
    /// trophies are waiting.
    /// </summary>
    protected override void OnHide()
    {
        // What is waiting would be lost with the battle's windows.
        if (IsInBattle && TrophiesState.Instance.ItemCount == 0 && !HasMorePresentations())
        {
            // The page that has handed the ship over.
            if (WindowStack.Instance is { Empty: false } pages)
                pages.Pop();
            // A task of its own, since StopRoutines below would cut off a routine of this window
            // during its wait.
            DelegateTask.Run(GoToPreviousState());
        }

        if (m_infoMode)
            PlayAnimation(s_hideParams);
        Blueprints = null;
        IsInFleet = false;
        StopRoutines();
    }

    protected override void OnAfterHide()
    {
        m_shipModel.DestroyModel();
        m_animationType = AnimationType.Animator;
        // Previews and tooltips pass here too without having been counted, so the count is held at
        // 0: closing a preview at 0 would otherwise give -1.
        s_collectedCount = Math.Max(s_collectedCount - 1, 0);
        // Taken out before it is called, so that it runs once and a callback set during the call
        // is not wiped.
        Action? next = m_onHideCallback;
        m_onHideCallback = null;
        next?.Invoke();
    }

    [Sample]
    private static void NewShip(ShipCollectedWindow window)
    {
        window.HeroInstance = SampleFleets.Ship(13);
        window.m_animationType = AnimationType.Animator;
    }

    [Sample]
    private static void Preview(ShipCollectedWindow window)
    {
        window.HeroInstance = HeroInstance.Create(SampleFleets.Ship(3).Id, 1);
        window.IsInFleet = true;
        window.m_animationType = AnimationType.AlphaTween;
    }

    /// <summary>
    /// A tab acts only when a click turns it on. Being switched off, or changed from another
    /// source, neither reports the action nor rewrites the texts.
    /// </summary>
    private static void OnChosen(UICheckbox tab, string action, Action choose) => tab.onStateChange = (isChecked, source) =>
    {
        if (!isChecked || source != UICheckbox.Source.Click)
            return;

        EventManager.SendNewPlayerAction(action);
        choose();
    };

    private static IEnumerator GoToPreviousState()
    {
        yield return Wait.Seconds(0.8f);

        // A lost session may have led out of the battle meanwhile.
        if (IsInBattle && GameStateTransitionTask.Started == 0)
            GameStateTransitionTask.Start(GameState.Context_PreviousState);
    }

    private void SetModule(ModuleType type)
    {
        // Asked before the flag is cleared: the parameters are played out only if they were open,
        // not on a change between the two modules.
        if (m_infoMode)
            PlayAnimation(s_hideParams);
        m_infoMode = false;
        FillModule(HeroInstance!, type);
    }

    private void ShowParams()
    {
        m_infoMode = true;
        FillParams(HeroInstance!);
        PlayAnimation(s_showParams);
    }

    private void FillModule(HeroInstance ship, ModuleType type)
    {
        // Of the passive abilities the first is shown. Without an ability both texts are empty,
        // and Write hides their labels. The lock label appears only for a passive that is not
        // available yet.
        AbilityBase? ability = type == ModuleType.Active ? ship.GetActiveAbility() : ship.GetPassiveAbilities(true).FirstOrDefault();
        Write("", ability?.IData?.Name ?? "", ability is null ? "" : UIHelper.EvaluateAbilityDesc(ship, ability));
        m_passiveLockLabel?.obj.SetActive(type == ModuleType.Passive && !ship.IsPassiveAvailable);
    }

    private void FillParams(HeroInstance ship)
    {
        m_params.ForEach(row => row.SetContent(ship));
        Write(ship.BaseData?.Desc ?? "", "", "");
        m_passiveLockLabel?.obj.SetActive(false);
    }

    /// <summary>
    /// Sets all three labels at once, so nothing of the previous tab remains. ShowParams passes
    /// only the ship's description, which switches both module labels off.
    /// </summary>
    private void Write(string ship, string module, string ability)
    {
        foreach ((UILabel label, string text) in ((UILabel, string)[])[(m_shipDesc, ship), (m_moduleName, module), (m_moduleDesc, ability)])
        {
            label.text = text;
            label.obj.SetActive(text.Length > 0);
        }
    }

    private void Continue()
    {
        // A second press while the window is closing would report the action and play the sound
        // again. OnShow lifts this for the next ship.
        if (m_hiding)
            return;

        m_hiding = true;
        if (TutorialLogic.Current.IsActivated(TutorialType.SecondMission))
            GatelineReportingAnalyticsController.SendFirstTutorialObtainedShipRewardEvent();
        EventManager.SendNewPlayerAction("ship_collected_continue");
        m_shipModel.RotateWidget?.Reset(instant: false);
        PlayAnimation(IsInBattle ? s_hideBattle : s_hideMetagame);
        if (IsPresentation)
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipCollected_Hide);
        Hide();
    }

    private IEnumerator Present(HeroInstance ship)
    {
        yield return null;
        // A ship at rest counts as skipped from the start, so it waits for nothing. A running
        // tutorial keeps a presentation from being skipped.
        bool mayBeSkipped = !TutorialLogic.Current.IsAnyInProgress(), isSkipped = !IsPresentation;
        double start = Time.real;
        (Event, float)[] intros = [(s_showName, m_delayCustom5), (s_showTabs, m_delayCustom6)];
        // Both delays run from the same start, not one after the other. With 3 and 1 the name
        // plays after 3 seconds and the tabs follow at once, as their second has long passed.
        // After a skip the remaining intros of a presentation still play, only without waiting.
        foreach ((Event intro, float delay) in intros)
        {
            while (!isSkipped && Time.real - start < delay)
            {
                yield return null;
                isSkipped = mayBeSkipped && PressGate.IsSkipping(start);
            }

            if (IsPresentation)
                PlayAnimation(intro);
            else
                SampleAnimation(intro, SampleMethod.LastFrame);
        }

        // Comes after the intros, so the ship has been named before the player reads what she has
        // become.
        if (Blueprints is { } blueprints)
            ShipToBlueprintsMessageWindow.CreateTask(blueprints, "ShipToBlueprintsMessage_Text").Run();
        while (!isSkipped && IsAnimationPlaying())
        {
            yield return null;
            isSkipped = mayBeSkipped && PressGate.IsSkipping(start);
        }

        // Holds for ships at rest as well, which puts the opening animation at its end at once.
        if (isSkipped)
            SampleAnimation(Event.Show, SampleMethod.LastFrame);
        // Has no end of its own: an Interceptor rolls after each random pause until OnHide stops
        // the routine. For other classes the routine is over here.
        while (ship.BaseData?.Class == UnitClass.Interceptor)
        {
            yield return Wait.Seconds(Rng.Range(m_barrelRollMinDelay, m_barrelRollMaxDelay));
            PlayAnimation(s_barrelRoll);
        }
    }
}
