/*
 * Shows a ship model in one of its skins and lets the player make that skin from parts or look for
 * a place to get it. The static methods build a window task that hands over the ship and ShowGoTo.
 * OnShow then finds the skin by the ship's id and SkinIndex and keeps it with its shortcuts and
 * event state, and OnFill writes the texts from those fields. Parts are not kept: PartsHeld and
 * CanMake ask the inventory at each read. The arrows do not refill this window but hide it and run
 * a new task with a changed copy of the ship.
 */
namespace Game.UI;

/// <summary>Shows a ship in one of its skins, and makes that skin out of its parts.</summary>
public sealed class ShipSkinWindow : Window
{
    [Serialize] private ShipModelWidget m_shipModel = null!;
    [Serialize] private UILabel m_skinName = null!;
    [Serialize] private UIButton2 m_nextButton = null!;

    /// <summary>Both do the same. The plain one takes the place of the main one while parts are missing.</summary>
    [Serialize] private UIButton2 m_goToButton = null!, m_tooFewButton = null!;
    [Serialize] private UILabel m_goToButtonLabel = null!;
    [Serialize] private UILabel m_infoLabel = null!;
    [Serialize] private SceneObject m_skinBlueprintGroup = null!;
    [Serialize] private UISlicedProgressBar m_skinBlueprintsBar = null!;
    [Serialize] private UILabel m_skinBlueprintsCount = null!;
    [Serialize] private ItemWidget m_skinBlueprint = null!;

    /// <summary>Plays while there are enough parts.</summary>
    [Serialize] private Form m_skinAvailableEffect = null!;
    [Serialize] private UIButton2 m_nextSkinButton = null!;
    [Serialize] private UIButton2 m_previousSkinButton = null!;

    /// <summary>
    /// Set by OnShow. It stays null when no stored skin matches the ship's SkinIndex, and the
    /// window then treats the skin as one that cannot be made.
    /// </summary>
    private HeroSkinData? m_skin;
    private List<UIHelper.ShipSearchShortcut> m_shortcuts = [];
    private bool m_isOfferedByEvent;

    /// <summary>A copy that wears the skin.</summary>
    public HeroInstance? HeroInstance { get; set; }

    /// <summary>Adds the button that makes the skin or tells where to get it.</summary>
    public bool ShowGoTo { get; set; }

    private static Inventory Inventory => PlayerData.Current.Inventory;

    /// <summary>
    /// Counted afresh at each read, so the value drops as soon as Make has removed the parts.
    /// Without a skin it is 0.
    /// </summary>
    private int PartsHeld => m_skin is { } skin ? Inventory.GetCount(skin.SkinBlueprintId) : 0;
    /// <summary>
    /// Needs a creatable skin and the full number of parts: with 50 required, 49 gives false and 50
    /// gives true. A true result also proves that m_skin is not null, which GoTo relies on.
    /// </summary>
    private bool CanMake => m_skin is { Creatable: true } skin && PartsHeld >= skin.SkinRequiredBlueprints;

    public static void ShowShipPreview(HeroInstance? heroInstance, bool showGoTo)
    {
        if (heroInstance is not null)
            CreateShipPreviewTask(heroInstance, showGoTo).Run();
    }

    /// <summary>
    /// Differs from ShowShipPreview only in the animation: the window appears without one.
    /// </summary>
    public static void ShowShipAsTooltip(HeroInstance? heroInstance, bool showGoTo)
    {
        if (heroInstance is not null)
            CreateTask(heroInstance, showGoTo, AnimationType.None).Run();
    }

    /// <summary>For the caller to run.</summary>
    public static WindowTask CreateShipPreviewTask(HeroInstance heroInstance, bool showGoTo) =>
        CreateTask(heroInstance, showGoTo, AnimationType.AlphaTween);

    protected override void OnInit()
    {
        m_nextButton.OnAction = Leave;
        BindInputEvent(InputEvent.ButtonBack, m_nextButton);
        m_goToButton.OnAction = m_tooFewButton.OnAction = GoTo;
        m_nextSkinButton.OnAction = () => ChangePreview(ShipWindow.TryGetNextUnavailableSkin);
        m_previousSkinButton.OnAction = () => ChangePreview(ShipWindow.TryGetPreviousUnavailableSkin);
    }

    protected override void OnShow()
    {
        if (HeroInstance is not { } ship)
            return;

        // A skin is identified by the pair of ship id and SkinIndex, so the index must be set on
        // the ship before the window opens.
        m_skin = HeroSkinStorage.GetByHeroId(ship.Id).FirstOrDefault(skin => skin.SkinIndex == ship.SkinIndex);
        m_shortcuts = m_skin is { } skin ? FindShortcuts(skin) : [];
        m_isOfferedByEvent = m_skin is not null && IsOfferedByEvent(m_skin.Id);
        m_shipModel.LoadModel(ship);
        m_shipModel.SetEnabled(true);
        // Only a creatable skin can be short of parts. One that cannot be made keeps the main
        // button, which then opens the shortcuts.
        bool isShort = m_skin is { Creatable: true } && !CanMake;
        // With ShowGoTo exactly one of the two buttons is visible, without it neither, because
        // isShort picks between them.
        m_goToButton.obj.SetActive(ShowGoTo && !isShort);
        m_tooFewButton.obj.SetActive(ShowGoTo && isShort);
        // The button needs the FirstChest tutorial completed and something to lead to: at least
        // one shortcut, or enough parts to make the skin now.
        m_goToButton.isEnabled = m_tooFewButton.isEnabled =
            TutorialLogic.Current.IsCompleted(TutorialType.FirstChest) && (m_shortcuts.Count > 0 || CanMake);
        m_skinAvailableEffect.obj.SetActive(CanMake);
        if (CanMake)
            m_skinAvailableEffect.PlayAnimation(Event.Custom10);

        // A search that finds nothing, or comes back to the index already worn, means that there
        // is no other skin to show. The forward search decides for both arrows.
        bool hasOther = ShipWindow.TryGetNextUnavailableSkin(ship) is { } next && next != ship.SkinIndex;
        m_nextSkinButton.obj.SetActive(hasOther);
        m_previousSkinButton.obj.SetActive(hasOther);
    }

    protected override void OnFill()
    {
        bool isCreatable = m_skin is { Creatable: true };
        // The label speaks of events, so it shows only for skins that are not made from parts, or
        // when no skin was found.
        m_infoLabel.obj.SetActive(!isCreatable);
        m_infoLabel.SetTextById(m_isOfferedByEvent ? "ShipSkinWindow_ActiveEvent" : "ShipSkinWindow_InactiveEvent", HeroInstance?.Name);
        m_skinBlueprintGroup.SetActive(isCreatable);
        m_goToButtonLabel.SetTextById(isCreatable ? "Button_Collect" : "Button_Claim");
        m_shipModel.UpdateContent();
        m_skinName.text = m_skin?.SkinName ?? "";
        if (m_skin is not { } skin)
            return;

        m_skinBlueprintsBar.SetValue(Figures.Share(PartsHeld, skin.SkinRequiredBlueprints));
        m_skinBlueprintsCount.SetTextById("ShipSkinWindow_Blueprints", PartsHeld, skin.SkinRequiredBlueprints);
        m_skinBlueprint.SetContent(skin.SkinBlueprintId, 0);
    }

    /// <summary>
    /// Counterpart of LoadModel in OnShow: the model lives only as long as the window is shown.
    /// </summary>
    protected override void OnAfterHide() => m_shipModel.DestroyModel();

    private static WindowTask CreateTask(HeroInstance ship, bool showGoTo, AnimationType animation) =>
        new WindowTask<ShipSkinWindow>(window =>
        {
            // OnShow and OnFill read the ship and ShowGoTo, so they have to be in place before the
            // window is shown.
            window.m_animationType = animation;
            window.HeroInstance = ship;
            window.ShowGoTo = showGoTo;
        });

    /// <summary>
    /// True when at least one running leaderboard has a reward table in which some place may bring
    /// the item. The activity check comes first, as it supplies the event whose reward id the table
    /// is looked up by; boards without a table are passed over.
    /// </summary>
    private static bool IsOfferedByEvent(int itemId) =>
        (from board in GameplayEvents.LeaderboardsWithRewards
         from activity in board.Activities
         where GameplayEvents.IsLeaderboardActive(board.Type, activity, out GameplayEvent? running)
            && GeneralData.Current.LeaderboardRewards.Get(running.LeaderboardRewardId) is { } table
            && table.Rewards.Exists(place => ItemHelper.MayBring(place.items, id => id == itemId))
         select board).Any();

    [Sample]
    private static void Makeable(ShipSkinWindow window) => Show(window, skin => skin.Creatable, share: 1);

    [Sample]
    private static void TooFewParts(ShipSkinWindow window) => Show(window, skin => skin.Creatable, share: 0.75f);

    private static void Show(ShipSkinWindow window, Func<HeroSkinData, bool> condition, float share)
    {
        // First throws when no stored skin meets the condition, so a sample needs at least one
        // such skin.
        HeroSkinData skin = HeroSkinStorage.Instance.Items.First(condition);
        window.HeroInstance = HeroInstance.Create(skin.HeroId, 20)!;
        window.HeroInstance.SkinIndex = skin.SkinIndex;
        window.ShowGoTo = true;
        // The held parts are cleared first, so that the count is exactly the wanted share. The
        // cast cuts off fractions: 50 required at 0.75 is 37.5 and gives 37 parts, while a share
        // of 1 gives all 50 and makes CanMake true.
        Inventory.RemoveAll(skin.SkinBlueprintId);
        Inventory.Add(new ItemPack(skin.SkinBlueprintId, (int)(skin.SkinRequiredBlueprints * share)));
    }

    /// <summary>
    /// The id test accepts the finished skin as well as its parts, so sources of either count. The
    /// first callback closes the shortcut menu together with this window, as the player is going
    /// elsewhere.
    /// </summary>
    private List<UIHelper.ShipSearchShortcut> FindShortcuts(HeroSkinData skin) => UIHelper.GetSearchShortcuts(
        () =>
        {
            UICore.Instance.HideWindow<ShortcutMenuWindow>();
            Leave();
        },
        id => id == skin.Id || id == skin.SkinBlueprintId,
        () => WindowStack.Instance?.Push<ItemSearchWindow>(search => search.Look("SearchItems_Title", skin)),
        showMinCampaignLevel: false);

    private void Leave()
    {
        // Turns the model back gradually while the window hides. The rotate widget may be absent,
        // and then the window only hides.
        m_shipModel.RotateWidget?.Reset(instant: false);
        Hide();
    }

    private void GoTo()
    {
        // Decided by the parts held at this press, not by what OnShow saw. Enough parts make the
        // skin, too few only bring a notice, and a skin that is not made from parts opens the
        // shortcuts.
        if (CanMake)
            Make(m_skin!);
        else if (m_skin is { Creatable: true })
            Notice.Queue("ShipSkinWindow_NotEnoughBlueprints");
        else
            ModalWindowManager.Instance.AddModalTask(ShortcutMenuWindow.CreateTask(m_shortcuts));
    }

    /// <summary>The parts were counted at this press: a second one finds them gone.</summary>
    private void Make(HeroSkinData skin)
    {
        // The same list goes to the inventory and to the notification, so what is announced is
        // what was added.
        List<SecureItemPack> made = [new(skin.Id, 1)];
        Inventory.Remove(skin.SkinBlueprintId, skin.SkinRequiredBlueprints);
        Inventory.AddRange(made);
        Leave();
        ModalWindowManager.Instance.AddModalTask(new PurchaseNotificationWindowTask(made), ModalWindowManager.s_exceptBattlePredicate);

        // It may have been opened from anywhere.
        if (UICore.Instance.WindowIsActive<ShipWindow>() && UICore.Instance.GetWindow<ShipWindow>() is { Context.Ship: { } shown } window
            && shown.Id == skin.HeroId)
            window.Wear(skin.SkinIndex);
        // The fleet list may be showing this ship, so it is redrawn after the change.
        if (UICore.Instance.WindowIsActive<FleetWindow>())
            UICore.Instance.GetWindow<FleetWindow>().UpdateContent();
    }

    private void ChangePreview(Func<HeroInstance, int?> find)
    {
        // Works on a clone, so that trying on another index leaves the ship given by the caller as
        // it was.
        if (HeroInstance?.Clone() is not { } ship)
            return;

        Leave();
        // A search without a result keeps the current index, and the same skin is then shown
        // again.
        ship.SkinIndex = find(ship) ?? ship.SkinIndex;
        ShowShipPreview(ship, showGoTo: true);
    }
}
