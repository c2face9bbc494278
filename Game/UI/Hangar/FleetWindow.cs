/*
 * Fills the hangar's list from the player's collection and from the designs he doesn't own.
 * UpdateContent is the centre: GetGameShips gathers three groups, the filter drops some, and Fill
 * binds the rest to two pools of reused cards. A tap runs through OnShipClick to
 * OnShipClick_Normal, which starts a building, previews a ship or opens it. ResetScroll and
 * IsExchange are static, so they belong to no single window and can be set before one is shown.
 * CurrentMode has to be set before OnShow, which reads it at once.
 */
namespace Game.UI;

/// <summary>The hangar's first page: the player's ships, and below them those that are still to be built.</summary>
public class FleetWindow : Window,
    IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour
{
    [Serialize, GameTag(Tag_UIForm.FleetWindow_BackButton)] private UIButton2? m_buttonClose;
    [Serialize] private UIButton2? m_rulesButton;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private FleetFilter m_fleetFilter = null!;
    [Serialize] private UILabel? m_shipsCount;
    [Serialize] private UILabel? m_power;
    [Serialize] private SceneObject? m_lockedShipsDivider;

    // The first card of each list is the pattern for more.
    [Serialize, GameTag(Tag_UIForm.FleetWindow_Slot01, Tag_UIForm.FleetWindow_Slot02, Tag_UIForm.FleetWindow_Slot03,
        Tag_UIForm.FleetWindow_Slot04, Tag_UIForm.FleetWindow_Slot05)]
    private List<FleetShipWidget> m_openedShips = [];
    [Serialize] private List<FleetShipWidget> m_lockedShips = [];

    /// <summary>The player's ships in the order of the list.</summary>
    protected List<HeroInstance> m_allShips = [];

    /// <summary>
    /// In Factory mode this class lists no ships of its own, a tap gives only the event and the
    /// sound, and Leave closes the window instead of changing the game state.
    /// </summary>
    public enum Mode { Game = 0, Factory = 1 }

    /// <summary>The next refresh shows the list from its top.</summary>
    public static bool ResetScroll { get; set; } = true;

    /// <summary>The player picks a ship whose blueprints he asks his clan for.</summary>
    public static bool IsExchange { get; set; }

    public Mode CurrentMode { get; set; }
    /// <summary>
    /// Built anew at each read, opened cards first. It includes spare cards, whose Ship and Preview
    /// are both null.
    /// </summary>
    public IReadOnlyList<ShipWidgetPlayer> ShipWidgets => [.. m_openedShips, .. m_lockedShips];
    public override UILocation AttachedLocation => UILocation.Fleet;
    public virtual bool HideStatusPanel => true;
    public virtual bool HidePanelBackButton => true;
    public virtual bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;

    protected FleetFilter Filter => m_fleetFilter;

    private static HeroCollection Collection => PlayerData.Current.HeroCollection;

    /// <summary>Goes to the hangar, with its list at the top.</summary>
    public static void Enter()
    {
        ResetScroll = true;
        GameStateTransitionTask.Start(GameState.Hangar);
    }

    /// <summary>Lists the ships anew, after a change of the player's ships or of the filter.</summary>
    public virtual void UpdateContent()
    {
        (List<HeroInstance> owned, List<HeroPreview> buildable, List<HeroPreview> locked) =
            CurrentMode == Mode.Game ? GetGameShips() : ([], [], []);
        // Counted before the two filters below, so they don't change it: 12 owned, 3 buildable and
        // 20 locked give (12/35), and (0/35) when only locked ships are asked for. The role filter
        // has already acted inside GetGameShips.
        int total = owned.Count + buildable.Count + locked.Count;
        bool showsAvailable = m_fleetFilter.AvailableShipsFilter?.IsEnabled == true;
        bool showsLocked = m_fleetFilter.LockedShipsFilter?.IsEnabled == true;
        // Buildable ships go with the available ones. With both filters on, or both off, nothing
        // is dropped.
        if (showsAvailable && !showsLocked)
        {
            locked = [];
        }
        else if (showsLocked && !showsAvailable)
        {
            owned = [];
            buildable = [];
        }

        // OpenShip hands this list to the ship window, so it has to match the cards on display.
        m_allShips = owned;
        List<HeroPreview> previews = [.. SortHeroPreviews(buildable), .. SortHeroPreviews(locked)];
        ShowOwned(owned, (_, _) => { });
        // The two groups were sorted apart and then joined, so a buildable ship precedes a locked
        // one in any sort mode.
        Fill(m_lockedShips, previews.Count, (index, card) =>
        {
            // A tap is decided by which of Ship and Preview is set, so filling one always clears
            // the other.
            card.Ship = null;
            card.Preview = Dressed(previews[index]);
        });
        m_shipsCount?.text = Figures.Text($"({owned.Count}/{total})");
        // Asked of the whole collection, so no filter changes it.
        m_power?.text = Figures.Grouped(Figures.Rounded(Collection.GetSummaryPower()));
        m_lockedShipsDivider?.SetActive(owned.Count > 0 && previews.Count > 0);
        ApplyResetScroll();
    }

    public virtual void OnShipClick(ShipWidgetPlayer ship)
    {
        EventManager.SendNewPlayerAction("fleet_ship_click");
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        if (!IsExchange && CurrentMode == Mode.Game)
            OnShipClick_Normal(ship);
    }

    /// <summary>Does what a tap on a ship's card does.</summary>
    public void SelectShip(int heroId)
    {
        // Looks only at bound cards: a ship that the filter hides isn't found, and nothing
        // happens. It goes past OnShipClick, so there is no event, no sound and no check of the
        // mode.
        if (ShipWidgets.FirstOrDefault(card => card.Ship?.Id == heroId) is { } card)
            OnShipClick_Normal(card);
    }

    public void SetWidgetOnScreen(ShipWidgetPlayer? widget)
    {
        if (widget is { live: true })
            m_scroll.Reveal(widget.transform);
    }

    /// <param name="onFill">May change a card before it is drawn.</param>
    protected void ShowOwned(IReadOnlyList<HeroInstance> ships, Action<HeroInstance, FleetShipWidget> onFill) =>
        Fill(m_openedShips, ships.Count, (index, card) =>
        {
            card.Ship = ships[index];
            card.Preview = null;
            onFill(ships[index], card);
        });

    /// <summary>
    /// Works once per request: the flag is cleared here, so a refresh after a change of the
    /// inventory leaves the list where the player has scrolled it.
    /// </summary>
    protected void ApplyResetScroll()
    {
        if (!ResetScroll)
            return;

        ResetScroll = false;
        Memory?.Forget(m_scroll);
        m_scroll.ResetPosition();
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Leave);
        m_fleetFilter.InitialiseFleetFilter(() =>
        {
            ResetScroll = true;
            UpdateContent();
        });
        m_buttonClose?.OnAction = Leave;
        m_rulesButton?.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(rules =>
        {
            rules.CurrentMode = RulesWindow.Mode.Fleet;
            rules.HintId = HintStorage.Const.FleetRules?.Id ?? -1;
        });
    }

    protected override void OnShow()
    {
        // Has to precede UpdateContent below, which reads the filters.
        m_fleetFilter.SetAllFiltersActive(TutorialLogic.Current.IsCompleted(TutorialType.FirstChest));
        m_rulesButton?.obj.SetActive(CurrentMode == Mode.Game);
        // Kept in a local so that the handler is removed from the same collection it was added to,
        // even if PlayerData.Current has changed by then.
        HeroCollection ships = Collection;
        Listen(() => ships.OnHeroAdded += OnHeroAdded, () => ships.OnHeroAdded -= OnHeroAdded);
        Listen(() => Inventory.OnChanged += UpdateContent, () => Inventory.OnChanged -= UpdateContent);
        UpdateContent();
    }

    protected override void OnHide() => IsExchange = false;

    /// <summary>The flagship of the ghosts is shown in the paint that the player holds for it.</summary>
    private static HeroPreview Dressed(HeroPreview preview)
    {
        // Only while blueprints are lacking; once there are enough, the preview keeps the skin it
        // was created with.
        bool isGhost = preview.Hero.Id == HalloweenEventHelper.BlackSwarmShipId && preview.CurrentBlueprints < preview.RequiredBlueprints
            && PlayerData.Current.Inventory.GetCount(HalloweenEventHelper.BlackGhostSkinId) > 0;
        if (isGhost)
            preview.Hero.SkinIndex = HalloweenEventHelper.BlackGhostSkinIdOfBlackSwarmShip;
        return preview;
    }

    /// <summary>In the first lesson about building, the silver is never short.</summary>
    private static void HelpInLesson(HeroPreview preview)
    {
        TutorialLogic lessons = TutorialLogic.Current;
        bool isTaught = lessons.IsStarted(TutorialType.Quest) && lessons.GetStage(TutorialType.Quest) == 1;
        // Adds the full price and not the difference: with 30 of 100 silver, 100 are added.
        if (isTaught && preview.CurrentSilver < preview.RequiredSilver)
            PlayerData.Current.Inventory.AddResource(CurrencyType.Silver, preview.RequiredSilver);
    }

    /// <summary>
    /// The sorter takes ships and not previews, so each preview is found again by its ship's id.
    /// That needs ids to be unique within the list, and a sorter that returns only ships it was
    /// given.
    /// </summary>
    private List<HeroPreview> SortHeroPreviews(List<HeroPreview> previews) =>
        [.. FleetSorter.ShipsComparerBySortMode[m_fleetFilter.CurrentSortMode](previews.Select(preview => preview.Hero))
            .Select(ship => previews.Find(preview => preview.Hero.Id == ship.Id)!)];

    private void OnHeroAdded(HeroInstance hero) => UpdateContent();

    private void Leave()
    {
        EventManager.SendNewPlayerAction("fleet_back");
        // In these two cases the page is closed as a window; otherwise leaving it is a change of
        // the game state.
        if (CurrentMode == Mode.Factory || IsExchange)
        {
            IsExchange = false;
            Close();
        }
        else
        {
            GameStateTransitionTask.Start(GameState.Context_PreviousState);
        }
    }

    /// <summary>
    /// Blueprints alone part buildable from locked: 40 of 40 is buildable, 39 of 40 locked, and
    /// silver is looked at only when the player builds. Designs for which no preview can be created
    /// are left out.
    /// </summary>
    private (List<HeroInstance> Owned, List<HeroPreview> Buildable, List<HeroPreview> Locked) GetGameShips()
    {
        PlayerData player = PlayerData.Current;
        bool IsAdmitted(HeroData? design) => !m_fleetFilter.IsAnyRoleChosen || m_fleetFilter.IsRoleAdmittedByFilter(design?.Role);

        // Favourites lead the list whatever their role, in the order in which the player has marked them.
        IEnumerable<HeroInstance> favourites = player.FavouriteShips.Distinct().Select(Collection.TryGet).OfType<HeroInstance>();
        // Favourites are left out here, or they would get a second card. Only these others are
        // filtered by role and sorted.
        IEnumerable<HeroInstance> others = FleetSorter.ShipsComparerBySortMode[m_fleetFilter.CurrentSortMode](
            Collection.Heroes.Where(ship => !player.FavouriteShips.Contains(ship.Id) && IsAdmitted(ship.HeroData)));
        ILookup<bool, HeroPreview> previews = HeroStorage.Instance.Items
            .Where(design => design.MatchmackingReady && !Collection.Contains(design.Id) && IsAdmitted(design))
            .Select(design => HeroPreview.Create(design, player.Inventory))
            .OfType<HeroPreview>()
            .ToLookup(preview => preview.CurrentBlueprints >= preview.RequiredBlueprints);
        // A lookup gives an empty sequence for a key it lacks, so neither list of previews is ever
        // null.
        return ([.. favourites, .. others], [.. previews[true]], [.. previews[false]]);
    }

    /// <summary>
    /// The data is set before card.UpdateContent, which draws from it. The click handler is
    /// assigned and not added, so a card filled many times still answers a tap once.
    /// </summary>
    private void Fill(List<FleetShipWidget> cards, int count, Action<int, FleetShipWidget> onFill)
    {
        UIHelper.InitWidgets(cards, count, (index, card) =>
        {
            onFill(index, card);
            card.UpdateContent();
            GetEventListener(card).onClick = _ => OnShipClick(card);
        });
        // Cleared so that SelectShip can't match a card that still holds a ship from a longer
        // list.
        foreach (FleetShipWidget spare in cards.Skip(count))
        {
            spare.Ship = null;
            spare.Preview = null;
        }
    }

    private void OnShipClick_Normal(ShipWidgetPlayer card)
    {
        // Comes first, so a ship that can be built is offered even while ShipCollectedWindow is
        // open; that window holds back only the other two cases. A card without ship or preview
        // does nothing.
        if (card.Preview is { } preview && preview.CurrentBlueprints >= preview.RequiredBlueprints)
            ConfirmBuilding(preview);
        else if (UICore.Instance.WindowIsActive<ShipCollectedWindow>())
            return;
        else if (card.Preview is { } lacking)
            ShipCollectedWindow.ShowShipPreview(lacking.Hero, isInFleet: true);
        else if (card.Ship is HeroInstance ship)
            OpenShip(ship.Id);
    }

    private void ConfirmBuilding(HeroPreview preview)
    {
        // A recycled card may show another ship by the time of the answer.
        int heroId = preview.Hero.Id;
        // A ship that costs no silver is built without a question.
        if (preview.RequiredSilver < 1)
        {
            OnCompleteShipConf(heroId);
            return;
        }

        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "FleetWindow_CompleteShipConf";
            dialog.OnAcceptClick = () => OnCompleteShipConf(heroId);
            dialog.SetParams(Figures.Grouped(preview.RequiredSilver));
        });
    }

    private void OnCompleteShipConf(int heroId)
    {
        Inventory inventory = PlayerData.Current.Inventory;
        // Created afresh, since the inventory may have changed while the dialog was open; for the
        // same reason the blueprints are checked again below.
        if (HeroPreview.Create(HeroData.Get(heroId), inventory) is not { } preview)
            return;

        // Has to run before the price check, which would otherwise find the silver short.
        HelpInLesson(preview);
        TutorialLogic.Current.OnShipAsked(preview.RequiredSilver);
        if (preview.CurrentBlueprints < preview.RequiredBlueprints)
        {
            Notice.Queue("purchase_not_enough_resources");
            return;
        }

        // MakeHero runs only once the price check has passed, and a null from it ends the building
        // without a presentation.
        if (!UIHelper.CheckPriceAndShowOffer(new ResourcePrice(CurrencyType.Silver, preview.RequiredSilver))
            || Collection.MakeHero(heroId, inventory) is not { } ship)
            return;

        ShipCollectedWindow.PresentBuilt(ship).OnCompletedCallback = _ =>
        {
            // Until the Quest tutorial is completed, the player stays on this page after the
            // presentation.
            if (TutorialLogic.Current.IsCompleted(TutorialType.Quest))
                OpenShip(heroId);
        };
    }

    private void OpenShip(int heroId)
    {
        if (Collection.TryGet(heroId) is not { } ship)
            return;

        // Hiding the ship window makes it forget its context, and returning to it runs the callback again.
        var context = new ShipWindow.CContext(m_allShips, ship, GameState.None);
        WindowStack.Instance?.Push<ShipWindow>(window => window.Context = context);
    }
}
