namespace Game.UI.Vip;

/// <summary>A sub-tab of the VIP store, and the cards that stand in the store's grid while it is chosen.</summary>
public sealed class SubCategory : Component
{
    /// <summary>Of the grid, which is filled column by column.</summary>
    internal const int ROWS = 2;

    [Serialize] private Label _labelTextArea = null!;
    [Serialize] private Sprite? _iconImage, _disabledIconImage;
    [Serialize] private NotificationWidget _notification = null!;
    [Serialize] private CanvasButton _selectButton = null!;
    [Serialize] private SceneObject _selectedRoot = null!, _defaultRoot = null!;

    private VIPStore.SharedParts m_shared = null!;
    private VipStoreData? m_storeData;

    public static SubCategory? SelectedSubCategory { get; internal set; }

    public VipStoreData.Category.SubCategory SubCategoryData { get; private set; } = new();

    /// <summary>All that stands in the grid. Made when the sub-tab is first chosen, since most never are.</summary>
    public List<SceneObject> Items { get; } = [];

    public List<Item> ItemUnits { get; } = [];

    /// <summary>Ships in other colours, which get wide cards.</summary>
    internal bool HoldsSkins =>
        Array.TrueForAll(SubCategoryData.Gifts, gift => gift.Award == VipStoreData.Category.SubCategory.Gift.AwardType.Skin);

    /// <summary>Whether a gift gets a card.</summary>
    public static bool IsOnSale(VipStoreData.Category.SubCategory.Gift gift) =>
        !gift.Hide
        && GeneralData.Current.IAPStore.GetSlotBySlotId(gift.SlotId) is { } slot
        && (!SlotChecker.TryGetCondition(slot, out bool isShown) || isShown);

    /// <summary>
    /// Where a cell must stay empty before a card, so that high ones stand in a column of their own.
    /// </summary>
    /// <param name="cards">For each card in order, whether it is high.</param>
    public static bool[] FindGaps(IReadOnlyList<bool> cards)
    {
        bool[] gaps = new bool[cards.Count];
        int filled = 0;
        for (int i = 0; i < cards.Count; i++)
        {
            gaps[i] = cards[i] && filled % ROWS != 0;
            filled += cards[i] ? ROWS + (gaps[i] ? 1 : 0) : 1;
        }

        return gaps;
    }

    internal void Init(VIPStore.SharedParts shared, VipStoreData vipStoreData, VipStoreData.Category.SubCategory subCategoryData)
    {
        m_shared = shared;
        m_storeData = vipStoreData;
        SubCategoryData = subCategoryData;
        _selectButton.clicked += Select;
        _iconImage.ShowIfAny(vipStoreData.GetSprite(subCategoryData.ActiveIcon));
        _disabledIconImage.ShowIfAny(vipStoreData.GetSprite(subCategoryData.DefaultIcon));
        UpdateNotification();
        SetLanguage(TextStorage.Language);
        Deselect();
    }

    public void Select()
    {
        if (SelectedSubCategory is { exists: true } selected && selected != this)
            selected.Deselect();

        SelectedSubCategory = this;
        BuildCards();
        SetSelect(true);
        m_shared.Counter.Check(Enum.TryParse(SubCategoryData.CurrencyCounter, out CurrencyType currency) ? currency : null);
        VIPStore.VipStoreInstance.UpdateView();
        m_shared.Scroll.ResetPosition();
    }

    public void Deselect()
    {
        SetSelect(false);
        if (SelectedSubCategory is null || SelectedSubCategory == this)
            m_shared.Counter.Hide();
    }

    public void SetSelect(bool select)
    {
        _selectedRoot.SetActive(select);
        _defaultRoot.SetActive(!select);
        Items.ForEach(item => item.SetActive(select));
        if (!select)
            return;

        // At once, so that nothing can be tapped that isn't to be had.
        ItemUnits.ForEach(item => item.OnUpdate());
        Arrange();
    }

    public void UpdateNotification() => _notification.SetValue(VIPStore.GetAvailableFreeItemsCount(SubCategoryData));

    public void SetLanguage(Language language)
    {
        _labelTextArea.text = SubCategoryData.Label?.GetValue() ?? "";
        ItemUnits.ForEach(item => item.OnUpdate());
    }

    /// <summary>Closes the gaps that a card which has gone would leave.</summary>
    internal void Arrange()
    {
        List<Item> shown = ItemUnits.FindAll(item => item.obj.activeSelf);
        foreach ((Item item, bool hasGap) in shown.Zip(FindGaps(shown.ConvertAll(item => item.IsHigh))))
            item.SetGap(hasGap);
    }

    internal void Drop()
    {
        Items.ForEach(item => Destroy(item));
        Destroy(obj);
    }

    private void BuildCards()
    {
        if (Items.Count > 0)
            return;

        foreach (VipStoreData.Category.SubCategory.Gift gift in SubCategoryData.Gifts.Where(IsOnSale))
        {
            bool isHigh = Item.TakesTwoCells(gift);
            SceneObject? before = isHigh ? AddToGrid(CardTemplates.Copy(m_shared.EmptyCell)) : null;
            Item item = CardTemplates.Copy(m_shared.Card);
            AddToGrid(item.obj);
            ItemUnits.Add(item);
            item.Init(m_storeData!, this, gift, m_shared.Looks.Find(look => look.Suits(gift.Award)));
            if (before is null)
                continue;

            item.SetPastEmptyUnit(before);
            item.AddEmptyUnits([AddToGrid(CardTemplates.Copy(m_shared.EmptyCell))]);
        }

        InParents<Form>(inactive: true)?.TraverseTree();
    }

    private SceneObject AddToGrid(SceneObject added)
    {
        Items.Add(added);
        return added;
    }

    /// <summary>The amount of one currency, beside the sub-tabs.</summary>
    public sealed class Counter : Component
    {
        [Serialize] private Sprite _icon = null!;
        [Serialize] private Label _count = null!;

        /// <param name="currencyType">None, or one that nobody counts, shows nothing.</param>
        public void Check(CurrencyType? currencyType)
        {
            obj.SetActive(currencyType is not null);
            if (currencyType is not { } type)
                return;

            _icon.Show(IconsData.GetSpriteById(CurrencyStorage.GetResourceId(type)));
            _count.text = Figures.Short(PlayerData.Current.Inventory.GetResource(type));
        }

        public void Hide() => obj.SetActive(false);
    }
}
