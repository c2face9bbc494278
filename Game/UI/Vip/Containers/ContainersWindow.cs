/*
 * Leads the player through three modes: Normal, the walk along the chests; Selected, before one
 * chest; and Reward, before its goods. ChooseContainer changes the chest on show, the StartSelect
 * methods run Select to step up to one, a purchase leads to Reward, and GoBack goes one mode back.
 * m_currentModelId is the chest of the walk, while m_selectedModel and the widget's Position stand
 * for the one stepped up to. Tabs, variants, models and select buttons share the order of
 * ContainerPosition. The scene root is looked up at each use, and its models may be missing.
 */
namespace Game.UI;

/// <summary>
/// The hold with the player's chests. He walks along them, steps up to one, opens it, and sees what was inside; back leads the same way
/// out.
/// </summary>
public sealed partial class ContainersWindow : Window, IStatusPanelButtonsHideBehaviour, IStatusPanelCustomCurrency
{
    /// <summary>A card comes into view.</summary>
    public static readonly Event s_eventRewardSpawned = Event.Custom16;

    /// <summary>How much of the walk to a chest the player need not wait for.</summary>
    private const float FREE_SECONDS = 2;

    /// <summary>
    /// The same event is played on the window, the scene root and the chest widget, so that their
    /// animations run together. On a single model s_evtSelectRight also serves when the walk shows
    /// it, whichever chest it is.
    /// </summary>
    private static readonly Event s_evtIdle = Event.Custom1, s_evtSelectLeft = Event.Custom9, s_evtSelectRight = Event.Custom10;
    /// <summary>
    /// The left chest opens with the first of these, the other three with the second.
    /// </summary>
    private static readonly Event s_eventOpenLeft = Event.Custom11, s_eventOpenRight = Event.Custom12, s_eventSkip = Event.Custom20;

    /// <summary>
    /// One widget serves the four chests. Select gives it the position before its content is
    /// filled.
    /// </summary>
    [Serialize] private ContainerWidget m_container = null!;
    [Serialize] private ContainerReward m_rewardPanel = null!;

    /// <summary>What belongs to the walk along the chests: the panel, and the group in it that makes way first.</summary>
    [Serialize] private Form m_selectPanel = null!;
    [Serialize] private SceneObject m_conteinersUIHolder = null!;
    [Serialize] private UILabel m_title = null!;

    [Serialize, GameTag(Tag_UIForm.Containers_BackButton)] private UIButton2 m_buttonBack = null!;
    [Serialize, GameTag(Tag_UIForm.Containers_ChestsWindowBackButton)] private UIButton2 m_chestPanelButtonBack = null!;

    // One entry for each ContainerPosition. A "select" button steps up to its chest, a tab only shows it.
    [Serialize]
    [GameTag(Tag_UIForm.Containers_OpenRegular, Tag_UIForm.Containers_OpenPremium, Tag_UIForm.Containers_OpenEvent,
        Tag_UIForm.Containers_OpenSkin)]
    private List<UIButton2> m_selectButtons = [];

    [Serialize] private List<SceneObject> m_variants = [];
    [Serialize] private List<ContainerUIModel> m_containerUIModels = [];
    [Serialize] private UIButton2 m_leftButton = null!, m_eventButton = null!, m_skinButton = null!;
    [Serialize, GameTag(Tag_UIForm.Containers_PremiumChestButton)] private UIButton2 m_rightButton = null!;

    private Mode m_currMode;
    /// <summary>
    /// Null during the walk, and also when the scene has no model for the chosen position.
    /// </summary>
    private Form? m_selectedModel;
    /// <summary>
    /// Set by Select together with the approach, and played later by the purchase routine, which
    /// does not look at the position itself.
    /// </summary>
    private Event m_currentOpenEvent = s_eventOpenLeft;
    /// <summary>
    /// Index of the chest on show during the walk. Stepping up to a chest does not change it, so
    /// GoBack can return to the same view. It must be a valid index for the tabs and variants.
    /// </summary>
    private int m_currentModelId;

    public enum Mode { Normal = 0, Selected = 1, Reward = 2 }

    [GameTag(Tag_UIForm.Containers_PurchaseButton)] public UIButton2 PurchaseButton => m_container.PurchaseButton;
    [GameTag(Tag_UIForm.Containers_PurchasePackButton)] public UIButton2 PurchasePackButton => m_container.PurchasePackButton;
    public ContainerWidget PurchaseWidget => m_container;
    public ContainerReward RewardPanel => m_rewardPanel;
    [GameTag(Tag_UIForm.Containers_NextButton)] public UIButton2 RewardPanelNextButton => m_rewardPanel.NextButton;

    /// <summary>For lessons: the walk along the chests, the chest before which the player stands, or what he has got.</summary>
    internal string? Place => m_currMode switch
    {
        Mode.Selected => $"{m_container.Position}Chest",
        Mode.Reward => m_rewardPanel.IsLocked || !m_rewardPanel.Buttons.obj.active ? null : "ChestReward",
        _ => nameof(ContainersWindow),
    };

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public CurrencyType CurrencyType => ItemHelper.GetCurrentDynamicCurrency();
    public int CustomItemId => -1;
    public int DisplayPresetId => 446781197;
    public bool ClickAvailable => true;
    public bool IsVisible => true;

    /// <summary>
    /// OnFill pairs these with the tabs by place, so their order must be that of the tabs.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> Names => ["Container_Base", "Container_Premium", "Container_Rare", "Container_Skin"];

    public void ClickAction() =>
        StatusPanel.PushPopupWindowTask(new WindowTask<StoreWindow>(window => window.StoreState = PlayerData.Current.EventStoreState));

    /// <summary>
    /// Null while no scene root is there, and also for an index outside its list, so callers use
    /// the result with a null check.
    /// </summary>
    public static Form? GetModel(int index) => ContainersSceneCore.Instance?.Models.ElementAtOrDefault(index);

    public void ChooseLeft() => ChooseContainer((int)ContainerPosition.Left);

    public void ChooseRight() => ChooseContainer((int)ContainerPosition.Right);

    public void ChooseEvent() => ChooseContainer((int)ContainerPosition.Event);

    public void ChooseSkin() => ChooseContainer((int)ContainerPosition.Skin);

    /// <summary>Shows another chest. It goes on with the idle motion where the last one stops.</summary>
    public void ChooseContainer(int containerId)
    {
        // The chest already shown is left alone, so its motion does not start anew. This is also
        // why OnShow presents the first chest itself.
        if (containerId == m_currentModelId)
            return;

        // Must be read before the old model is hidden below. An animator at 3.25 rounds gives
        // 0.25, and the next chest starts a quarter of the way through its motion; without an
        // animator it is 0.
        float time = AnimatorOf(m_currentModelId) is { } last ? GetCurrentAnimatorTime(last, 0) : 0;
        GetModel(m_currentModelId)?.StopAnimation(s_evtSelectRight, recursive: true);
        Present(m_currentModelId, isShown: false);
        m_currentModelId = containerId;
        // The model is made active before its animation is played and its time set, since an
        // inactive animator does not play.
        Present(containerId, isShown: true);
        GetModel(containerId)?.PlayAnimation(s_evtSelectRight);
        if (AnimatorOf(containerId) is { } next)
            SetCurrentAnimatorTime(next, time);
        // Both of these read m_currentModelId and so come after its change.
        UpdateLeaderboardButton();
        UpdateContainerNotif();
    }

    public void StartSelectLeft() => StartSelect("containers_select_left", SelectLeft());

    public void StartSelectRight() => StartSelect("containers_select_right", SelectRight());

    public void StartSelectEvent() => StartSelect("containers_select_event", SelectEvent());

    public void StartSelectSkin() => StartSelect("containers_select_skin", SelectSkin());

    /// <summary>Steps back from the chest.</summary>
    public void Deselect()
    {
        // Ends a step towards a chest or a reveal that is still under way. The event's countdown
        // is stopped with them and has to be started again in the next line.
        StopRoutines();
        StartRoutine(EventCheckRoutine());
        ResetModelAnimations();
        // The reset has turned the models on, so they are hidden after it. A caller that goes on
        // with the walk must then Present the current chest, as OnShow and GoBack do.
        ForEachModel(model => model.obj.SetActive(false));
        m_currMode = Mode.Normal;
        m_selectedModel = null;
        m_container.obj.SetActive(false);
        m_rewardPanel.obj.SetActive(false);
        m_selectPanel.obj.SetActive(true);
        m_selectPanel.Alpha = 1;
        m_container.HideShipEffect();
        m_container.StopItemRotation();
        ContainersSceneCore.Instance?.PlayAnimation(s_evtIdle);
        PlayAnimation(s_evtIdle);
    }

    /// <summary>Closes the lids, and lets the chests begin their idle motion anew.</summary>
    public void ResetModelAnimations() => ForEachModel(model =>
    {
        // Both opening events are wound back, so the method need not know which of them the model
        // was opened with.
        model.SampleAnimation(s_eventOpenLeft, SampleMethod.FirstFrame);
        model.SampleAnimation(s_eventOpenRight, SampleMethod.FirstFrame);
        // Turning the model off and on restarts its animators. It ends up active even if it was
        // hidden before, so the callers here set the visibility again right afterwards.
        model.obj.SetActive(false);
        model.obj.SetActive(true);
    });

    /// <summary>The share of the present round that is over.</summary>
    public static float GetCurrentAnimatorTime(Animator animator, int layer) => animator.state.time01 % 1;

    /// <summary>
    /// Starts the state that is playing now again at the given share of its length: 0.25 is a
    /// quarter of the way through.
    /// </summary>
    public static void SetCurrentAnimatorTime(Animator animator, float time) => animator.Play(animator.state.name, 0, time);

    protected override void OnInit()
    {
        m_buttonBack.OnAction = GoBack;
        // The input for back goes through the same button, so it works in the three modes alike.
        BindInputEvent(InputEvent.ButtonBack, m_buttonBack);
        m_chestPanelButtonBack.OnAction = () =>
        {
            // Outside Selected mode this button does nothing; during the reveal GoBack would
            // otherwise lead back to the closed chest from here.
            if (m_currMode == Mode.Selected)
                GoBack();
        };
        // The order must be that of m_selectButtons. Zip stops at the shorter of the two, so a
        // chest without a button is simply left out.
        Action[] select = [StartSelectLeft, StartSelectRight, StartSelectEvent, StartSelectSkin];
        foreach ((UIButton2 button, Action step) in m_selectButtons.Zip(select))
            button.OnAction = step;
        m_leftButton.OnAction = ChooseLeft;
        m_rightButton.OnAction = ChooseRight;
        m_eventButton.OnAction = ChooseEvent;
        m_skinButton.OnAction = ChooseSkin;
    }

    protected override void OnShow()
    {
        m_conteinersUIHolder.SetActive(true);
        // The window may have been closed at another chest, so the variants and tab markers are
        // cleared before the first one is presented.
        m_variants.ForEach(variant => variant.SetActive(false));
        m_containerUIModels.ForEach(tab => tab.selectorObject.SetActive(false));
        // If the state asks for the event chest but no event runs, this gives the left one.
        m_currentModelId = (int)GetFirstPosition(GameCore.Instance?.GameState, IsEventRunning);
        Deselect();
        // Has to follow Deselect, which hides the models.
        Present(m_currentModelId, isShown: true);
        GetModel(m_currentModelId)?.PlayAnimation(s_evtSelectRight);

        m_rewardPanel.AddCallbacks();
        m_container.AddCallbacks();
        // Links the widget to the reveal: after a purchase it hands over the goods, the tasks for
        // new ships and the sound.
        m_container.OnPurchased = OnPurchased;
        // Each handler is passed along with the action that takes it off again; OnHide has no
        // removal of its own for them.
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Containers.TIMER_SOURCE, OnTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(Containers.TIMER_SOURCE, OnTimerCompleted));
        Listen(() => TimerManager.Handlers.AppendTickHandler(Containers.TIMER_SOURCE, OnTimerTick),
            () => TimerManager.Handlers.RemoveTickHandler(Containers.TIMER_SOURCE, OnTimerTick));
        // Comes last because it needs the current chest and the mode that Deselect has set.
        UpdateLeaderboardButton();
    }

    /// <summary>
    /// Notes where the player is, and returns an action that brings him back there. With the event
    /// chest on show and the player before the right one, it shows the event chest and then invokes
    /// the right one's select button. From Reward mode it leads to the closed chest, not to the
    /// goods.
    /// </summary>
    protected override Action GetChoice()
    {
        int chest = m_currentModelId;
        // Null stands for the walk, in which the widget's position says nothing about where the
        // player is.
        ContainerPosition? before = m_currMode == Mode.Normal ? null : m_container.Position;
        return () =>
        {
            ChooseContainer(chest);
            if (before is { } position)
                m_selectButtons[(int)position].OnAction?.Invoke();
        };
    }

    protected override void OnFill()
    {
        m_title.SetTextById("MainMenu_Button_Chest");
        foreach ((ContainerUIModel tab, string key) in m_containerUIModels.Zip(Names))
            tab.description.SetTextById(key);
        UpdateTimers();
        // Fills just the panel of the present mode; Select and the purchase routine fill theirs
        // when they bring it up.
        if (m_currMode == Mode.Selected)
            m_container.UpdateContent();
        else if (m_currMode == Mode.Reward)
            m_rewardPanel.UpdateContent();
    }

    protected override void OnHide()
    {
        m_container.RemoveCallbacks();
        m_rewardPanel.RemoveCallbacks();
        m_containerUIModels[m_currentModelId].selectorObject.SetActive(false);
        m_container.StopItemRotation();
        // This also ends the event's countdown, so its closing message does not come up once the
        // window is hidden.
        StopRoutines();
    }

    /// <summary>The chest before which the player arrives.</summary>
    internal static ContainerPosition GetFirstPosition(GameState? state, bool isEventRunning) => state switch
    {
        GameState.EventContainers when isEventRunning => ContainerPosition.Event,
        GameState.SkinContainers => ContainerPosition.Skin,
        GameState.PremiumContainers => ContainerPosition.Right,
        _ => ContainerPosition.Left,
    };

    /// <summary>
    /// Without a scene root the list is empty, and act is not called.
    /// </summary>
    private static void ForEachModel(Action<Form> act)
    {
        foreach (Form model in ContainersSceneCore.Instance?.Models ?? [])
            act(model);
    }

    // The chest's own motion. Its form has another animator, which answers the window's events.
    private static Animator? AnimatorOf(int index) => GetModel(index)?.InChildren<ChestShipAnimatorRandomize>(inactive: true)?.Animator;

    /// <summary>
    /// Switches tab marker, variant and model together, so that they do not drift apart. The first
    /// two must exist for the index, while the model may be missing.
    /// </summary>
    private void Present(int index, bool isShown)
    {
        m_containerUIModels[index].selectorObject.SetActive(isShown);
        m_variants[index].SetActive(isShown);
        GetModel(index)?.obj.SetActive(isShown);
    }

    private void StartSelect(string action, IEnumerator routine)
    {
        EventManager.SendNewPlayerAction(action);
        // The group goes at once, before the approach begins. Deselect does not bring it back;
        // GoBack and OnShow do that themselves.
        m_conteinersUIHolder.SetActive(false);
        StartRoutine(routine);
    }

    private IEnumerator SelectLeft() => Select(ContainerPosition.Left, s_evtSelectLeft, s_eventOpenLeft);

    private IEnumerator SelectRight() => Select(ContainerPosition.Right, s_evtSelectRight, s_eventOpenRight);

    /// <summary>
    /// Like the skin chest, this one shares approach and opening with the right chest; they differ
    /// in position alone.
    /// </summary>
    private IEnumerator SelectEvent() => Select(ContainerPosition.Event, s_evtSelectRight, s_eventOpenRight);

    private IEnumerator SelectSkin() => Select(ContainerPosition.Skin, s_evtSelectRight, s_eventOpenRight);

    /// <summary>
    /// Sets up everything that the later steps read: the mode, the model, the opening event and the
    /// position of both panels. Then it plays the approach, with the collider window up for the
    /// first part of it.
    /// </summary>
    private IEnumerator Select(ContainerPosition position, Event approach, Event opening)
    {
        UICore.Instance.ShowWindow<ColliderWindow>();
        try
        {
            m_currMode = Mode.Selected;
            m_selectedModel = GetModel((int)position);
            m_currentOpenEvent = opening;
            m_rewardPanel.Position = position;
            m_rewardPanel.UpdateContent();
            m_container.obj.SetActive(true);
            m_rewardPanel.obj.SetActive(false);
            // The position has to be there before UpdateContent, which fills the widget for that
            // chest.
            m_container.Position = position;
            m_container.UpdateContent();
            m_container.StartItemRotation();
            AnimatorOf((int)position)?.Trigger("Choose");
            ContainersSceneCore.Instance?.PlayAnimation(approach);
            // Puts the widget in the first pose of the approach, so that a pose left from an
            // earlier visit is not seen before the window's animation takes over.
            m_container.SampleAnimation(approach, SampleMethod.FirstFrame);
            // PlayAnimation gives the length of the approach. Of 5 seconds, 3 are waited for; then
            // the walk's panel and the collider window go, and the last 2 play on while the player
            // can already act.
            yield return Wait.RealSeconds(PlayAnimation(approach) - FREE_SECONDS);
            m_selectPanel.obj.SetActive(false);
        }
        finally
        {
            // Also when the player leaves meanwhile.
            UICore.Instance?.HideWindow<ColliderWindow>();
        }
    }

    private void GoBack()
    {
        switch (m_currMode)
        {
            case Mode.Normal:
                EventManager.SendNewPlayerAction("containers_quit");
                GameStateTransitionTask.Start(GameState.Context_PreviousState);
                break;
            case Mode.Selected:
                EventManager.SendNewPlayerAction("containers_back");
                Deselect();
                m_conteinersUIHolder.SetActive(true);
                // Deselect has hidden the models, so the chest of the walk is shown again. It is
                // the one from m_currentModelId, which need not be the one just left.
                Present(m_currentModelId, isShown: true);
                GetModel(m_currentModelId)?.PlayAnimation(s_evtSelectRight);
                break;
            // Leads to Selected and not to the walk, so the player needs a second step back to
            // reach the other chests.
            case Mode.Reward:
                EventManager.SendNewPlayerAction("containers_back_reward");
                LeaveReward();
                break;
        }
    }

    [Sample]
    private static void InTheHold(ContainersWindow window) => SampleModes.OpenScene(ContainersSceneCore.s_sceneWithAllChests);
}
