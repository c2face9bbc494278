using Game.UI.Vip;

namespace Game.UI;

/// <summary>
/// The store in which real money is spent: tabs with sub-tabs with cards, as the server sends them. What it sells, and whether the player
/// can have it, stands in the other file.
/// </summary>
public sealed partial class VIPStore : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    private const float COUNTDOWN_SECONDS = 0.5f;

    [Serialize] private VipStoreEventSystem? eventSystem;
    [Serialize] private CanvasGroup _canvasGroup = null!;
    [Serialize] private UIButton2 _closeButton = null!;
    [Serialize] private UIButton2 _toBaseButton = null!;

    /// <summary>Copied for each tab.</summary>
    [Serialize] private Category _defaultCategory = null!;

    /// <summary>Stands where the shelf leaves room, and has something to say about gold.</summary>
    [Serialize] private SceneObject m_trader = null!, _goldTrader = null!;
    [Serialize] private CanvasVipLevelWidget _vipLevelWidget = null!;
    [Serialize] private MessagePopUp _messagePopUp = null!;
    [Serialize] private PurchaseInfoPopUp _purchaseInfoPopUp = null!;
    [Serialize] private PurchaseApprovePopUp _purchaseApprovePopUp = null!;
    [Serialize] private Label _limitsText = null!;
    [Serialize] private Label _timerText = null!;
    [Serialize] private Table _gridLayoutGroup = null!;
    [Serialize] private GridLayoutGroupSettings _defaultGridLayoutGroupSettings = new(), _goldGridLayoutGroupSettings = new(),
        _specialPacksGridLayoutGroupSettings = new(), _skinsGridLayoutGroupSettings = new();
    [Serialize] private UGUIItemTooltip _rewardTooltip = null!;
    [Serialize] private UITexture _backgroundImage = null!;
    [Serialize] private SceneObject _subSelectedRoot = null!;
    [Serialize] private SubCategory _defaultSubCategory = null!;
    [Serialize] private SceneObject _vipStatusRoot = null!;
    [Serialize] private Item _defaultItem = null!;

    /// <summary>One for each kind of goods.</summary>
    [Serialize] private List<BaseSettings> m_looks = [];
    [Serialize] private SceneObject _defaultEmpty = null!;
    [Serialize] private ScrollView _scrollView = null!;
    [Serialize] private SubCategory.Counter _counter = null!;

    private static int s_startCategory, s_startSubCategory;

    private VipStoreData? m_data;

    /// <summary>What the tabs were built from: other goods, other goods on sale, or other prices need other tabs.</summary>
    private (VipStoreData.Category[] Tree, IAPStoreData Slots, List<VipStoreData.Category.SubCategory.Gift> Shown)? m_built;

    /// <summary>The tabs, hidden ones left out.</summary>
    public static List<Category> ItemCategories { get; } = [];

    public static VIPStore VipStoreInstance => UICore.Instance.GetWindow<VIPStore>();

    /// <summary>What scripts and tests press: the tabs, and the cards of the chosen sub-tab.</summary>
    internal List<Category> Tabs => ItemCategories.FindAll(tab => tab.obj.activeSelf);

    /// <inheritdoc cref="Tabs"/>
    internal List<Item> Cards => SubCategory.SelectedSubCategory?.ItemUnits.FindAll(card => card.obj.activeSelf) ?? [];

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>For the windows that sell such packs, too.</summary>
    public SoundType SuccessPurchaseSound => SoundType.MtGame_ShopPurchase;

    /// <inheritdoc cref="SuccessPurchaseSound"/>
    public string FailurePurchaseKey => "store_async_purchase_failure";

    /// <summary>The window, if it is on screen. Asking for it never makes it: that would look through all offers.</summary>
    private static VIPStore? OpenInstance => UICore.Instance?.ActiveWindows.OfType<VIPStore>().FirstOrDefault();

    public static void Open() => Open(0, 0);

    /// <param name="categoryIndex">Positions among the tabs that aren't hidden.</param>
    public static void Open(int categoryIndex, int subCategoryIndex)
    {
        UIState.LastIAPPurchaseWindowType = UIState.IAPWindowTypes.None;
        s_startCategory = categoryIndex;
        s_startSubCategory = subCategoryIndex;
        if (OpenInstance is { } open)
        {
            open.OnShow();
            return;
        }

        WindowStack.Create().Push<VIPStore>();
    }

    /// <summary>Opens it at the first shelf of this kind.</summary>
    public static void Open(VipStoreSubCategoryTypes subCategoryType)
    {
        foreach ((int tab, VipStoreData.Category category) in ItemCategoriesData.Where(entry => !entry.Hide).Index())
        {
            int shelf =
                Array.FindIndex(Array.FindAll(category.SubCategories, entry => !entry.Hide), entry => entry.Type == subCategoryType);
            if (shelf < 0)
                continue;

            Open(tab, shelf);
            return;
        }
    }

    public static bool TryOpenOffer(int offerId)
    {
        if (!CanOpenOffer(offerId, out int category, out int subCategory))
            return false;

        Open(category, subCategory);
        return true;
    }

    /// <summary>Closes the store if it is open, also when a sale window lies over it.</summary>
    public static new void Close()
    {
        if (OpenInstance is not { } open)
            return;

        open.SetVisible(false);
        ((Window)open).Close();
    }

    public static void ShowWithUnlock() => SetLock(true);

    /// <summary>For a window over it, which brings the store back when it closes.</summary>
    public static void HideWithLock() => SetLock(false);

    /// <param name="state">Whether it can be seen. It stays where it is among the pages.</param>
    public static void SetLock(bool state) => OpenInstance?.SetVisible(state);

    public static void ToBase()
    {
        Close();
        LobbyWindow.GoHome();
    }

    /// <summary>Shows first what a pack of gold comes to.</summary>
    public static void StartPurchaseViaInfo(IAPSlotBase slot, UIButton2? button) => VipStoreInstance.ShowPurchaseInfo(slot, button);

    /// <summary>Asks first, since a tap would spend what the player has.</summary>
    public static void StartPurchaseViaApprove(IAPSlotBase slot, UIButton2? button) => VipStoreInstance.ShowPurchaseApprove(slot, button);

    public static void StartPurchase(IAPSlotBase? slot, UIButton2? button)
    {
        button?.isEnabled = false;
        if (slot is null)
            return;

        (int category, int subCategory) = SelectedPositions;
        new SlotPurchase(slot)
        {
            IsApproved = true,
            OnStarted = () =>
            {
                Close();
                UIState.LastVipStoreCategoryIndex = category;
                UIState.LastVipStoreSubCategoryIndex = subCategory;
                UIState.LastVipStoreSlotId = slot.Price is IAPPrice ? 0 : slot.SlotId;
            },
            OnPaid = () =>
            {
                if (slot.Price is IAPPrice)
                    UIState.LastIAPPurchaseWindowType = UIState.IAPWindowTypes.VipStore;
            },

            // Whoever couldn't pay still stands before the shelf, also when a sale window has hidden it.
            OnGivenUp = () =>
            {
                ShowWithUnlock();
                OpenInstance?.UpdateView();
            },
        }.Queue();
    }

    public void ShowMessage(string message) => _messagePopUp.Show(message);

    public void ShowPurchaseInfo(IAPSlotBase slot, UIButton2? button) => _purchaseInfoPopUp.Show(slot, button);

    public void ShowPurchaseApprove(IAPSlotBase slot, UIButton2? button) => _purchaseApprovePopUp.Show(slot, button);

    public void ProcessRewardClick(UGUIItemWidget widget)
    {
        if (widget.ItemPack is not { } pack)
            return;

        _rewardTooltip.SetState(true);
        _rewardTooltip.SetData(pack, widget.RectTransform, hideCount: false, reposition: true);
    }

    public VipStoreSubCategoryTypes GetSelectedSubCategoryType() =>
        SubCategory.SelectedSubCategory?.SubCategoryData.Type ?? VipStoreSubCategoryTypes.Default;

    /// <summary>Brings tabs and cards in line with what is on sale.</summary>
    public void UpdateData()
    {
        UpdateStates();
        List<VipStoreData.Category.SubCategory.Gift> shown = [.. AllGifts().Select(entry => entry.Item3).Where(SubCategory.IsOnSale)];
        if (m_built is var (tree, slots, before) && ReferenceEquals(tree, ItemCategoriesData) && ReferenceEquals(slots, StoreConfig)
            && before.SequenceEqual(shown))
        {
            return;
        }

        m_built = (ItemCategoriesData, StoreConfig, shown);
        Category.SelectedCategory = null;
        SubCategory.SelectedSubCategory = null;
        ItemCategories.ForEach(category => category.Drop());
        ItemCategories.Clear();
        var shared = new SharedParts(
            _backgroundImage, _subSelectedRoot, _defaultSubCategory, _vipStatusRoot, _defaultItem, m_looks, _defaultEmpty, _scrollView,
            _counter);
        foreach (VipStoreData.Category data in ItemCategoriesData.Where(data => !data.Hide))
        {
            Category category = CardTemplates.Copy(_defaultCategory);
            ItemCategories.Add(category);
            category.Init(shared, m_data!, data);
        }

        TraverseTree();
    }

    public void UpdateView()
    {
        foreach (Category category in ItemCategories)
        {
            category.obj.SetActive(StoreConditions.HoldsOrIsEmpty(category.CategoryData.ShowCondition));
            category.UpdateNotification();
        }

        Category.SelectedCategory?.SubCategories.ForEach(subCategory => subCategory.UpdateNotification());
        VipStoreCategoryTypes type = Category.SelectedCategory?.CategoryData.Type ?? VipStoreCategoryTypes.Default;
        bool hasPacks = type == VipStoreCategoryTypes.SpecialPacks;
        _goldTrader.SetActive(type == VipStoreCategoryTypes.Gold);
        _limitsText.obj.SetActive(hasPacks);
        _timerText.obj.SetActive(hasPacks);
        if (hasPacks)
        {
            bool isWeekly = GetSelectedSubCategoryType() == VipStoreSubCategoryTypes.WeeklySpecialPacks;
            UIHelper.SetTextByIdIfNotNull(
                _limitsText, isWeekly ? "VipStore_Weekly_Special_Packs_Limit" : "VipStore_Daily_Special_Packs_Limit");
            UpdateTimerText();
        }

        GridLayoutGroupSettings grid = type switch
        {
            VipStoreCategoryTypes.SpecialPacks => _specialPacksGridLayoutGroupSettings,
            VipStoreCategoryTypes.Gold => _goldGridLayoutGroupSettings,
            _ when SubCategory.SelectedSubCategory is { HoldsSkins: true } => _skinsGridLayoutGroupSettings,
            _ => _defaultGridLayoutGroupSettings,
        };
        grid.ApplyTo(_gridLayoutGroup);
        m_trader.SetActive(!hasPacks && HasRoomBesideGoods(grid));
        _vipLevelWidget.UpdateContent();
    }

    /// <summary>
    /// Whether the last cell in view, lower right, is free, or as much room beside the cells. A high card has an empty cell beside its own.
    /// </summary>
    private bool HasRoomBesideGoods(GridLayoutGroupSettings grid)
    {
        float width = _scrollView.Get<Widget>()!.localSize.x, pitch = grid.CellSize.x + grid.Spacing.x;
        int columns = (int)((width + grid.Spacing.x) / pitch);
        int cells = columns * SubCategory.ROWS, filled = SubCategory.SelectedSubCategory?.Items.Count(cell => cell.activeSelf) ?? 0;
        return filled < cells || (filled == cells && width - columns * pitch >= m_trader.Get<Widget>()!.width);
    }

    /// <summary>Until when the packs of a shelf stay taken.</summary>
    public static TimeSpan GetTimeUntilNewPacks(VipStoreSubCategoryTypes type, DateTime now)
    {
        int daysLeft = type switch
        {
            // The day that ends a week is its seventh.
            VipStoreSubCategoryTypes.WeeklySpecialPacks => 8 - (now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)now.DayOfWeek),
            VipStoreSubCategoryTypes.DailySpecialPacks => 1,
            _ => 0,
        };
        return daysLeft == 0 ? TimeSpan.Zero : now.Date.AddDays(daysLeft) - now;
    }

    public static string FormatTimeUntilNewPacks(TimeSpan left)
    {
        string hours = UIHelper.GetDoubleDigits(left.Hours), minutes = UIHelper.GetDoubleDigits(left.Minutes),
            seconds = UIHelper.GetDoubleDigits(left.Seconds);
        return left <= TimeSpan.Zero ? ""
            : left > TimeSpan.FromDays(1) ? TextStorage.GetText("VipStore_Days_TTL_Format", left.Days, hours, minutes, seconds)
            : TextStorage.GetText("VipStore_Hours_TTL_Format", hours, minutes, seconds);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        m_data = VipStoreData.Load();
        Array.ForEach(
            [_defaultCategory.obj, _defaultSubCategory.obj, _defaultItem.obj, _defaultEmpty, _counter.obj],
                template => template.SetActive(false));
        _rewardTooltip.SetState(false);
        TaskManager.Instance.Host.StartRoutine(PrepareShop());
    }

    protected override void OnInit()
    {
        _closeButton.OnAction = Close;
        _toBaseButton.OnAction = ToBase;
        BindInputEvent(InputEvent.ButtonBack, GoBack);
        _vipLevelWidget.Init();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        eventSystem?.ForceFocusedState();
    }

    protected override void OnShow()
    {
        SetVisible(true);
        HidePopUps();
        UpdateData();
        UpdateView();

        Select(s_startCategory, s_startSubCategory);

        // It may be open already.
        StopRoutines();
        StartRoutine(CountDown());
    }

    protected override Action GetChoice()
    {
        (int category, int subCategory) = SelectedPositions;
        return () => Select(category, subCategory);
    }

    protected override void OnFill()
    {
        foreach (Category category in ItemCategories)
            category.SetLanguage(TextStorage.Language);
        UpdateView();
    }

    protected override void OnHide()
    {
        StopRoutines();
        SetVisible(true);
    }

    /// <summary>Whoever asks for a tab that is gone gets the first.</summary>
    private static void Select(int category, int subCategory)
    {
        Category? tab = ItemCategories.ElementAtOrDefault(category) is { obj.activeSelf: true } wanted ? wanted
            : ItemCategories.Find(entry => entry.obj.activeSelf);
        tab?.Select(subCategory);
    }

    private static (int Category, int SubCategory) SelectedPositions
    {
        get
        {
            int category =
                Math.Max(ItemCategories.FindIndex(entry => entry.CategoryData.Id == Category.SelectedCategory?.CategoryData.Id), 0);
            int? selected = SubCategory.SelectedSubCategory?.SubCategoryData.Id;
            return (category, Math.Max(ItemCategories.ElementAtOrDefault(category)?.SubCategories.FindIndex(
                entry => entry.SubCategoryData.Id == selected) ?? 0, 0));
        }
    }

    /// <summary>A pop-up of the store goes first.</summary>
    private void GoBack()
    {
        if (!HidePopUps())
            Close();
    }

    private bool HidePopUps()
    {
        bool wasOpen = _rewardTooltip.obj.activeSelf | _messagePopUp.Hide() | _purchaseInfoPopUp.Hide() | _purchaseApprovePopUp.Hide();
        _rewardTooltip.SetState(false);
        return wasOpen;
    }

    private void SetVisible(bool state)
    {
        _canvasGroup.alpha = state ? 1 : 0;
        _canvasGroup.interactable = state;
        _canvasGroup.blocksHits = state;
        BackgroundCollider?.SetActive(state);
    }

    private void UpdateTimerText() =>
        _timerText.text = FormatTimeUntilNewPacks(GetTimeUntilNewPacks(GetSelectedSubCategoryType(), TimeManager.CurrentDateTime));

    private IEnumerator CountDown()
    {
        while (true)
        {
            yield return Wait.RealSeconds(COUNTDOWN_SECONDS);
            if (_timerText.obj.activeSelf)
                UpdateTimerText();
        }
    }

    private IEnumerator PrepareShop()
    {
        while (PlayerData.WorkingCopy is null || HeroStorage.Instance.Count == 0)
            yield return null;

        yield return new SpinnerTask(new PreparePurchasesTask());
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: false);
        if (!exists || !IsActive())
            yield break;

        UpdateData();
        if (Category.SelectedCategory is null)
            ItemCategories.ElementAtOrDefault(s_startCategory)?.Select(s_startSubCategory);
        UpdateView();
    }

    [Sample]
    private static void Gold(VIPStore window) => Show(0, 0);

    [Sample]
    private static void Subscriptions(VIPStore window)
    {
        SampleSubscriptions.Begin(30);
        Show(1, 0);
    }

    [Sample]
    private static void Ships(VIPStore window)
    {
        // Nobody is offered ships before the first episode is won.
        PlayerData.Current.Level = 9;
        foreach (MissionData mission in MissionStorage.Instance.Items.Where(mission => mission.Episode?.GetNumber() == 1))
            PlayerData.Current.GetMissionStats(mission).GetStats(MissionDifficulty.Normal).CompleteTimes = 1;
        Show(2, 0);
    }

    [Sample]
    private static void Skins(VIPStore window) => Show(3, 0);

    [Sample]
    private static void Packs(VIPStore window) => Show(4, 1);

    [Sample]
    private static void Supplies(VIPStore window) => Show(5, 0);

    [Sample, StaysOnBack]
    private static void Info(VIPStore window)
    {
        Show(0, 0);
        ModalWindowManager.Instance.AddModalTask(new DelegateTask(window.ShowInfoWhenOpen()));
    }

    private static void Show(int category, int subCategory)
    {
        s_startCategory = category;
        s_startSubCategory = subCategory;
    }

    /// <summary>What all tabs use in turn: the strip of sub-tabs, the grid, and the models of what stands in them.</summary>
    /// <param name="SubCategoryStrip">Shown only where there is something to choose.</param>
    /// <param name="EmptyCell">Stands where a high card covers a second cell.</param>
    /// <param name="Counter">How much the player has of a currency that the goods ask for.</param>
    internal sealed record SharedParts(
        UITexture Background, SceneObject SubCategoryStrip, SubCategory SubCategory, SceneObject VipStatus, Item Card,
        List<BaseSettings> Looks, SceneObject EmptyCell, ScrollView Scroll, SubCategory.Counter Counter);

    private IEnumerator ShowInfoWhenOpen()
    {
        yield return null;
        if (StoreConfig.Slots.MaxBy(slot => slot.VIPExp) is { } pack)
            ShowPurchaseInfo(pack, null);
    }
}

/// <summary>What the store's canvas tells its input.</summary>
public sealed class VipStoreEventSystem : Component
{
    /// <summary>It answers at once, although the game may not have the focus yet.</summary>
    public void ForceFocusedState() => enabled = true;
}
