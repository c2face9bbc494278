/*
 * Runs the hangar page for one ship, with everything it shows taken from Context. OnShow brings
 * the context up to date and calls ShowShip, which fills the page through UpdateContent and loads
 * the model; a change of the inventory fills it again. Arrows, swipes and the main buttons send an
 * Action code through TriggerInput to Act, which refuses it while m_blockers is above zero. Longer
 * flows run inside WhileBlocked, which raises and lowers that count. OnHide stops the routines,
 * and OnAfterHide drops the context, after which the refreshing methods return at once.
 */
namespace Game.UI;

/// <summary>One ship in the hangar: its level, stars, modules, paint and escort, and the way to the next ship.</summary>
public sealed partial class ShipWindow : Window
{
    private const float EXP_START = 0.08f, EXP_LENGTH = 0.83f;
    private const float SWITCH_SECONDS = 0.3f, FOCUS_SECONDS = 2;

    private static readonly Event s_eventPower = Event.Custom9, s_eventReady = Event.Custom10;

    [Serialize] private ShipWidget m_shipWidget = null!;
    [Serialize] private UILabel m_level = null!;
    [Serialize] private UILabel m_exp = null!;
    [Serialize] private UIButton2 m_maxLevelButton = null!;
    [Serialize] private UISlicedProgressBar m_expBar = null!;
    [Serialize, GameTag(Tag_UIForm.ShipWindow_AddExpButton)] private UIButton2 m_addExpButton = null!;
    [Serialize] private NotificationWidget m_addExpNotif = null!;
    [Serialize] private ShipRotateWidget m_shipRotation = null!;
    [Serialize] private UILabel m_power = null!;
    [Serialize] private ShipRankWidget m_rank = null!;
    [Serialize] private SceneObject m_prevShipButton = null!;
    [Serialize] private SceneObject m_nextShipButton = null!;
    [Serialize] private SwipeNotifier m_swipe = null!;
    [Serialize] private ShipWindowUpgrades m_upgrades = null!;
    [Serialize] private SceneObject m_focusEffect = null!;
    [Serialize] private UIButton2 m_shipsFactoryButton = null!;
    [Serialize] private UIButton2 m_favouriteButton = null!;
    [Serialize] private SceneObject m_favouriteMark = null!;

    /// <summary>
    /// The running FocusForm, kept so that a newer request can stop it before it hides the newer
    /// mark.
    /// </summary>
    private Routine? m_focus;

    /// <summary>How many flows hold back the player's input.</summary>
    private int m_blockers;

    /// <summary>Codes of the input <see cref="Window.InputEvent.Action"/>.</summary>
    public enum Action { AddExp = 0, ShipNext = 1, ShipPrev = 2, IncRarity = 3, ChangeSkin = 4 }

    /// <summary>The opener makes it before it pushes the window, which forgets it whenever a page covers it.</summary>
    public CContext? Context { get; set; }

    public override UILocation AttachedLocation => UILocation.Ship;

    /// <summary>
    /// Read afresh at each use, so that no inventory is held on to from before the player's data
    /// was replaced.
    /// </summary>
    private static Inventory Bag => PlayerData.Current.Inventory;

    /// <summary>The first lesson in the hangar is about one ship.</summary>
    public static bool TutorialBlockShip() => DataSync.IsInit && TutorialLogic.Current.IsStarted(TutorialType.Fleet);

    public void UpdateContent()
    {
        if (Context is { } context)
            UpdateContent(context.Ship, updatePower: true);
    }

    /// <param name="ship">A copy from before an upgrade can be shown in the place of the context's ship.</param>
    public void UpdateContent(HeroInstance ship, bool updatePower)
    {
        if (Context is not { } context)
            return;

        // Comes first because it sets SkinIndex to 0 when the player lacks the worn skin; the
        // widgets filled below then get the corrected ship.
        ShowSkin(ship);
        m_prevShipButton.SetActive(context.AllShips.Count > 1);
        m_nextShipButton.SetActive(context.AllShips.Count > 1);
        m_shipWidget.SetContent(ship);
        ShowLevel(ship);
        m_rank.SetRank(ship);
        ShowRarity(ship);
        ShowModules(ship, context);
        // UpdatePower reads the context's ship, not the one passed in. For a copy from before an
        // upgrade it must be left out, or the new power would stand beside the old level and
        // modules.
        if (updatePower)
            UpdatePower(playEffect: false);
        UpdateNotif(ship);
        // Each refresh takes the focus mark away, so FocusForm has to be started after the page is
        // filled, as OnShow does.
        m_focusEffect.SetActive(false);
        m_favouriteButton.obj.SetActive(PlayerData.WorkingCopy is not null);
        m_favouriteMark.SetActive(PlayerData.WorkingCopy?.FavouriteShips.Contains(ship.Id) == true);
        UpdateDestroyerUpgrade(ship);
    }

    /// <summary>Called with the effect once the texts of an upgrade have floated up.</summary>
    public void UpdatePower(bool playEffect)
    {
        if (Context is not { } context)
            return;

        m_power.text = Figures.Grouped(Figures.Whole(context.Ship.Power));
        if (playEffect)
            PlayAnimation(s_eventPower);
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, GoBack);
        // The code comes back as the number that the buttons below cast from Action, so clicks and
        // swipes share the checks in Act.
        BindInputEvent(InputEvent.Action, action => Act((Action)action));
        InitModules();
        m_maxLevelButton.OnAction = ExplainMaxLevel;
        m_swipe.onSwipe = OnSwipe;
        GetEventListener(m_prevShipButton).onClick = _ => TriggerInput(InputEvent.Action, (int)Action.ShipPrev);
        GetEventListener(m_nextShipButton).onClick = _ => TriggerInput(InputEvent.Action, (int)Action.ShipNext);
        m_addExpButton.OnAction = () => TriggerInput(InputEvent.Action, (int)Action.AddExp);
        m_increaseRarityButton.OnAction = () => TriggerInput(InputEvent.Action, (int)Action.IncRarity);
        m_changeSkinButton.OnAction = () => TriggerInput(InputEvent.Action, (int)Action.ChangeSkin);
        m_halloweenFlagshipSkinButton.OnAction = HalloweenEventHelper.ChangeFlagshipSkin;
        m_shipsFactoryButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("ship_window_factory");
            OpenFactory();
        };
        m_favouriteButton.OnAction = ToggleFavourite;
        m_destroyerUpgradeButton.OnAction = UpgradeEscort;
        m_destroyerCurrencyButton.OnAction = () =>
            ExplainCurrency("ship_window_destroyer_currency", DestroyerStorage.Const.ShipsExpCurrencyId, m_destroyerCurrencyButton);
    }

    protected override void OnShow()
    {
        if (Context is not { } context)
            return;

        // A resynchronisation replaces every ship of the player's.
        HeroCollection collection = PlayerData.Current.HeroCollection;
        // Looks the ship up again by its id, and keeps the old object when the collection no
        // longer has it, for instance for a ship that is not the player's.
        context.Ship = collection.TryGet(context.Ship.Id) ?? context.Ship;
        UICore.Instance.HideWindow<ChatWindow>();

        // A page that has covered this one may have stopped them half-way.
        Array.ForEach(s_eventStars, star => SampleAnimation(star, SampleMethod.LastFrame));
        SampleAnimation(s_eventStepForward, SampleMethod.LastFrame, recursive: false);
        m_upgrades.Clear();
        Listen(() => Inventory.OnChanged += OnInventoryChanged, () => Inventory.OnChanged -= OnInventoryChanged);
        // Has to be set before ShowShip, which hands the context with its mode on to ShowModules.
        if (TutorialBlockShip())
            context.ModuleMode = ModuleWidget.Mode.Rank;
        ShowShip(context);
        m_insertAllItemsButton.obj.SetActive(TutorialLogic.Current.IsCompleted(TutorialType.FirstChest));
        CheckAndStartBlueprintPurchaseTutorial(context.Ship);
        if (context.FocusRequired is not { } tag)
            return;

        // Cleared before the routine starts, so that showing the page again with the same context
        // does not point a second time.
        context.FocusRequired = null;
        StopRoutine(m_focus);
        m_focus = StartRoutine(FocusForm(tag));
    }

    /// <summary>The lesson on where blueprints come from needs something to buy for this ship.</summary>
    private static void CheckAndStartBlueprintPurchaseTutorial(HeroInstance ship)
    {
        // Checked at each showing: the lesson starts when it is enabled and not yet done, the
        // first chest lesson is done, no other lesson runs, a purchase event is active and the
        // ship suits it.
        TutorialLogic lessons = TutorialLogic.Current;
        if (TutorialLogic.IsEnabled(TutorialType.BlueprintPurchase) && !lessons.IsCompleted(TutorialType.BlueprintPurchase)
            && lessons.IsCompleted(TutorialType.FirstChest) && !lessons.IsAnyInProgress()
            && GameplayEvents.GetActiveEvents(EventType.BlueprintPurchase, EventActivity.Any).Count > 0
            && PlayerData.Current.IAPStore.IsShipSuitableForContextPurchaseTutorial(ship))
            lessons.Start(TutorialType.BlueprintPurchase);
    }

    protected override void OnAfterShow()
    {
        if (UICore.Instance.WindowIsActive<StatusPanel>())
            UICore.Instance.GetWindow<StatusPanel>().UpdateContent();
    }

    /// <summary>
    /// Stopping the routines also ends any WhileBlocked flow, whose finally block gives its share
    /// of m_blockers back.
    /// </summary>
    protected override void OnHide() => StopRoutines();

    protected override void OnAfterHide() => Context = null;

    protected override void OnWindowUpdate()
    {
        // Runs on every update of the window, but the points are redrawn only when the seconds
        // left differ from m_secondsToPoint.
        if (CyclicResourceRegen.ModuleUpgradePointRegen.SecondsLeft != m_secondsToPoint)
            UpdateUpgradePoints();
    }

    [Sample]
    private static void Typical(ShipWindow window) => Show(window, ModuleWidget.Mode.Rank);

    [Sample]
    private static void Levels(ShipWindow window) => Show(window, ModuleWidget.Mode.Level);

    [Sample]
    private static void Information(ShipWindow window) => Show(window, ModuleWidget.Mode.Info);

    /// <summary>
    /// Needs a player with at least one ship, since it takes the first. GameState.None means that
    /// going back changes no game state.
    /// </summary>
    private static void Show(ShipWindow window, ModuleWidget.Mode mode)
    {
        List<HeroInstance> ships = PlayerData.Current.HeroCollection.Heroes;
        window.Context = new CContext(ships, ships[0], GameState.None) { ModuleMode = mode };
    }

    /// <summary>
    /// The change of state is handed over as a callback, so it happens only if CheckLevelAndStart
    /// runs it after looking at the required player level.
    /// </summary>
    private static void OpenFactory() => LobbyWindow.CheckLevelAndStart(
        GameParamsStorage.Player.ShipsFactoryPlayerLevel, () => GameStateTransitionTask.Start(GameState.Factory));

    private static void ExplainCurrency(string action, int itemId, UIButton2 button)
    {
        EventManager.SendNewPlayerAction(action);
        ModalWindowManager.Instance.AddModalTask<CurrencyTooltipWindow>(tooltip =>
        {
            tooltip.Item = ItemData.Get(itemId);
            tooltip.StickTo = button.transform;
        });
    }

    private static void ExplainMaxLevel()
    {
        EventManager.SendNewPlayerAction("ship_window_max_level");
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "ExpWindow_MaxLevel";
            dialog.AcceptKey = "ExpWindow_Campaign";
            dialog.CancelKey = "Button_Close";
            // The message is given the player's level, not the ship's; accepting it leads to the
            // current campaign episode.
            dialog.SetParams(PlayerData.Current.Level);
            dialog.OnAcceptClick = () => GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.None);
        });
    }

    /// <summary>Sets up the model on the platform and everything that is said of the ship.</summary>
    private void ShowShip(CContext context)
    {
        // An item was fitted in another window: the page first shows the ship as it was, and the
        // routine then plays the change. The power is held back because the context's ship is
        // already the improved one.
        if (context.Upgrade_Ship is { } before)
        {
            // Taken out at once, so that the next ShowShip shows the present ship and does not
            // play the same effect again.
            context.Upgrade_Ship = null;
            UpdateContent(before, updatePower: false);
            StartRoutine(WhileBlocked(OnModuleEquipEffectRoutine(before, context.Upgrade_ModuleType, context.Upgrade_PartIndex)));
        }
        else
        {
            UpdateContent();
        }

        if (HangarCore.Instance is not { } hangar)
            return;

        if (!hangar.IsModelLoaded(context.Ship))
            hangar.LoadModel(context.Ship);
        // Set after the loading step, so that the rotation gets the view of this ship; with no
        // view it gets null.
        m_shipRotation.SetObject(hangar.ShipView?.obj);
    }

    private void OnInventoryChanged()
    {
        // While an item is being fitted, a change of the inventory does not redraw the page under
        // the running effect.
        if (!m_isEquipping)
            UpdateContent();
    }

    private void ShowLevel(HeroInstance ship)
    {
        m_level.SetTextById(ship.IsMaxLevel ? "ShipWindow_MaxLevel" : "ShipWindow_Level", ship.Level);
        m_maxLevelButton.obj.SetActive(ship.IsMaxLevel);
        m_exp.SetTextById("ShipWindow_Exp", Figures.Grouped(ship.Experience), Figures.Grouped(ship.ExpForNextLevel));
        m_expBar.SetValue(FactoryFigures.BarOf(Figures.Share(ship.Experience, ship.ExpForNextLevel), EXP_START, EXP_LENGTH));
    }

    private void UpdateNotif(HeroInstance ship)
    {
        m_moduleRankUpgradeNotif.SetValue(UIHelper.GetAvailableModuleRankUpgradeCount(ship));
        m_moduleLevelUpgradeNotif.SetValue(UIHelper.GetAvailableModuleLevelUpgradeCount(ship));
        m_addExpNotif.SetValue(UIHelper.GetAddExpUpgradeCount(ship));
        if (m_addExpNotif.live)
            m_addExpNotif.PlayAnimation(s_eventReady);

        // Silver is ignored as in TryIncreaseRarity, so the mark can light up for a ship that
        // lacks nothing but silver. Any count above zero is shown as 1.
        bool canPromote = UIHelper.GetBlueprintsUpgradeCount(ship, checkSilver: false) > 0;
        m_increaseRarityNotif.SetValue(canPromote ? 1 : 0);
        m_soulsAvailableFx.SetActive(canPromote);
        if (canPromote)
            m_increaseRarityButton.PlayAnimation(s_eventReady);
    }

    private void Act(Action action)
    {
        // Input is dropped, not queued, while a flow runs or when there is no context.
        if (m_blockers > 0 || Context is not { } context)
            return;

        switch (action)
        {
            case Action.AddExp:
                EventManager.SendNewPlayerAction("ship_window_add_exp");
                // Held in a local, so that the new window gets the ship of this press even if the
                // context moves on to another.
                HeroInstance ship = context.Ship;
                WindowStack.Instance?.Push<AddExpWindow>(window => window.Ship = ship);
                break;
            // During the first lesson neither arrow case matches, so the press does nothing and no
            // event is sent.
            case Action.ShipNext when !TutorialBlockShip():
                EventManager.SendNewPlayerAction("ship_window_next");
                Switch(context, 1);
                break;
            case Action.ShipPrev when !TutorialBlockShip():
                EventManager.SendNewPlayerAction("ship_window_previous");
                Switch(context, -1);
                break;
            case Action.IncRarity:
                EventManager.SendNewPlayerAction("ship_window_upgrade_rank");
                TryIncreaseRarity(context.Ship);
                break;
            case Action.ChangeSkin:
                EventManager.SendNewPlayerAction("ship_window_change_skin");
                ChangeSkin(context.Ship);
                break;
        }
    }

    private void OnSwipe(SwipeEventData swipe)
    {
        // Repeats the lesson check of Act and also ignores swipes when there is one ship or
        // another page lies on top.
        if (TutorialBlockShip() || Context is not { AllShips.Count: > 1 } || !IsTopPage)
            return;

        if (swipe.direction == SwipeDirection.Right)
            TriggerInput(InputEvent.Action, (int)Action.ShipPrev);
        else if (swipe.direction == SwipeDirection.Left)
            TriggerInput(InputEvent.Action, (int)Action.ShipNext);
    }

    private void GoBack()
    {
        EventManager.SendNewPlayerAction("ship_window_back");
        // The state is read before Close, because hiding the window clears Context.
        if (Context is { ChangeGameStateOnHide: not GameState.None and var state })
            GameStateTransitionTask.Start(state);
        HangarCore.Instance?.DestroyModel();
        Close();
    }

    /// <summary>From either end of the list it goes on at the other.</summary>
    private void Switch(CContext context, int step)
    {
        int count = context.AllShips.Count, index = context.AllShips.ToList().FindIndex(ship => ship.Id == context.Ship.Id);
        // An empty list must leave here, or the remainder by count below would divide by zero.
        if (count == 0)
            return;

        // A gain that comes late would be reckoned from one ship to the other.
        StopRoutine(m_levelEffect);
        m_upgrades.Clear();
        // With three ships, index 2 and step 1 give (2 + 1 + 3) % 3 = 0, and index 0 and step -1
        // give 2. A ship missing from the list has index -1: forwards it stays -1 and leads to the
        // first ship, backwards it is raised to 0 and leads to the last.
        HeroInstance next = context.AllShips[(Math.Max(index, step > 0 ? -1 : 0) + step + count) % count];
        context.Ship = PlayerData.Current.HeroCollection.TryGet(next.Id) ?? next;
        StartRoutine(WhileBlocked(SwitchShipRoutine(context, playSound: true)));
    }

    private IEnumerator SwitchShipRoutine(CContext context, bool playSound)
    {
        // The pause lets the click be heard before the model loads. It is skipped when no sound
        // was played, and for a change of skin, which passes false.
        if (playSound && SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick) is not null)
            yield return Wait.RealSeconds(SWITCH_SECONDS);
        ShowShip(context);
    }

    /// <summary>Lets nothing be pressed while a flow runs, and also lets go when that is stopped.</summary>
    private IEnumerator WhileBlocked(IEnumerator flow)
    {
        // A count and not a flag, because flows can overlap: with two running, the first to end
        // brings it to 1 and the collider stays until the second is done.
        m_blockers++;
        UICore.Instance.ShowWindow<ColliderWindow>();
        try
        {
            yield return flow;
        }
        finally
        {
            if (--m_blockers == 0)
                UICore.Instance.HideWindow<ColliderWindow>();
        }
    }

    private void ToggleFavourite()
    {
        if (PlayerData.WorkingCopy is not { } player || Context is not { } context)
            return;

        EventManager.SendNewPlayerAction("ship_window_favourite");
        int id = context.Ship.Id, most = PlayerSession.Config.MaxFavouriteShips;
        // Remove tells whether the ship was a favourite, so this one call both tests and takes it
        // off. The limit matters only when adding: at the maximum a message is shown, and nothing
        // is changed or saved.
        if (!player.FavouriteShips.Remove(id))
        {
            if (player.FavouriteShips.Count >= most)
            {
                string text = TextStorage.GetText("ShipWindow_MaxFavouriteShips_Reached", most);
                new WindowTask<MessageWindow>(message => message.Text = text).Run();
                return;
            }

            player.FavouriteShips.Add(id);
        }

        m_favouriteMark.SetActive(player.FavouriteShips.Contains(id));
        DataSync.SaveSoon();
    }

    /// <summary>Points at a control for a moment, if that can be used.</summary>
    private IEnumerator FocusForm(Tag_UIForm tag)
    {
        // The control must exist and be live, a button must be enabled as well, and the passive's
        // control needs a ship whose passive is available. Otherwise the routine ends without a
        // mark.
        if (GameTags.Get<Tag_UIForm, Form>(this, tag) is not { live: true } form || form is UIButtonBase { isEnabled: false }
            || (tag == Tag_UIForm.ShipWindow_UpgrageLevelPassive && Context?.Ship.IsPassiveAvailable != true))
            yield break;

        m_focusEffect.transform.position = form.transform.position;
        m_focusEffect.SetActive(true);
        yield return Wait.RealSeconds(FOCUS_SECONDS);
        m_focusEffect.SetActive(false);
    }

    /// <summary>What the window shows. Other windows above it leave their requests here for its next showing.</summary>
    /// <param name="AllShips">The ships that the arrows walk through.</param>
    /// <param name="Ship">The one shown.</param>
    /// <param name="ChangeGameStateOnHide">Where the game goes when the window closes.</param>
    public sealed class CContext(IList<HeroInstance> AllShips, HeroInstance Ship, GameState ChangeGameStateOnHide)
    {
        public IList<HeroInstance> AllShips { get; } = AllShips;
        /// <summary>
        /// Can be replaced while the window is open: Switch moves it along the list, and OnShow
        /// swaps it for the current object of the same ship.
        /// </summary>
        public HeroInstance Ship { get; set; } = Ship;
        public GameState ChangeGameStateOnHide { get; } = ChangeGameStateOnHide;
        public ModuleWidget.Mode ModuleMode { get; set; }

        /// <summary>A control to point at, once.</summary>
        public Tag_UIForm? FocusRequired { get; set; }

        /// <summary>The ship before an item was fitted: that is shown next.</summary>
        public HeroInstance? Upgrade_Ship { get; set; }

        /// <summary>
        /// This and the part index go with Upgrade_Ship: ShowShip passes them to the effect when
        /// that is set and otherwise ignores them.
        /// </summary>
        public ModuleType Upgrade_ModuleType { get; set; }
        public int Upgrade_PartIndex { get; set; }
    }
}
