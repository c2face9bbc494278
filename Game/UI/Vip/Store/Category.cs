/*
 * Runs one tab of the store: its look, its sub-tabs and the parts that it shares with the other
 * tabs. Init must come first, as it supplies the shared parts and the data. Select then switches
 * off the tab held in the static SelectedCategory, makes this tab's sub-tabs if there are none
 * yet, and passes control to one that is open. Drop takes the sub-tabs and the tab away.
 */
namespace Game.UI.Vip;

/// <summary>A tab of the VIP store, and the strip of its sub-tabs.</summary>
public sealed class Category : Component
{
    [Serialize] private Label _labelTextArea = null!;
    [Serialize] private Sprite? _iconImage, _disabledIconImage;
    [Serialize] private CanvasButton _selectButton = null!;
    [Serialize] private SceneObject _selectedRoot = null!, _defaultRoot = null!;
    [Serialize] private NotificationWidget _notification = null!;

    private VIPStore.SharedParts m_shared = null!;
    private VipStoreData m_storeData = null!;
    private SpriteAsset? m_backgroundSprite;

    public static Category? SelectedCategory { get; internal set; }

    /// <summary>Made when the tab is first chosen, since most never are.</summary>
    public List<SubCategory> SubCategories { get; } = [];

    public VipStoreData.Category CategoryData { get; private set; } = new();

    internal void Init(VIPStore.SharedParts shared, VipStoreData vipStoreData, VipStoreData.Category categoryData)
    {
        m_shared = shared;
        m_storeData = vipStoreData;
        CategoryData = categoryData;
        // The handler is added, not replaced, so a second Init on the same tab would make each tap
        // select twice.
        _selectButton.clicked += Select;
        m_backgroundSprite = vipStoreData.GetSprite(categoryData.BackgroundIcon);
        _iconImage.ShowIfAny(vipStoreData.GetSprite(categoryData.ActiveIcon));
        _disabledIconImage.ShowIfAny(vipStoreData.GetSprite(categoryData.DefaultIcon));
        UpdateNotification();
        SetLanguage(TextStorage.Language);
        SetSelect(false);
    }

    public void Select() => Select(0);

    public void Select(int subCategoryIndex)
    {
        // The static reference can outlive its object, hence the check that it still exists. A tab
        // chosen again does not deselect itself first.
        if (SelectedCategory is { exists: true } selected && selected != this)
            selected.Deselect();

        SelectedCategory = this;
        // Sub-tabs must exist before SetSelect decides which are active, and that must be settled
        // before the strip counts them: it shows from two active ones up.
        MakeSubCategories();
        if (m_backgroundSprite?.atlas?.texture is { } background)
            m_shared.Background.mainTexture = background;
        SetSelect(true);
        m_shared.SubCategoryStrip.SetActive(SubCategories.Count(subCategory => subCategory.obj.activeSelf) > 1);

        // A shelf that is closed leads to the first.
        SubCategory? shelf = SubCategories.ElementAtOrDefault(subCategoryIndex) is { obj.activeSelf: true } wanted ? wanted
            : SubCategories.Find(entry => entry.obj.activeSelf);
        // With no sub-tab open there is none to pass control to, so the store refreshes its view
        // itself.
        if (shelf is null)
            VIPStore.VipStoreInstance.UpdateView();
        else
            shelf.Select();
    }

    public void Deselect() => SetSelect(false);

    public void UpdateNotification() => _notification.SetValue(VIPStore.GetAvailableFreeItemsCount(CategoryData));

    public void SetLanguage(Language lang)
    {
        _labelTextArea.text = CategoryData.Label?.GetValue() ?? "";
        SubCategories.ForEach(subCategory => subCategory.SetLanguage(lang));
    }

    internal void Drop()
    {
        // Sub-tabs are copied beside the shared model, not under this tab, so they are dropped
        // separately.
        SubCategories.ForEach(subCategory => subCategory.Drop());
        Destroy(obj);
    }

    private void MakeSubCategories()
    {
        if (SubCategories.Count > 0)
            return;

        // Hidden entries get no sub-tab, so the index given to Select skips them: with A, hidden B
        // and C, index 1 is C.
        foreach (VipStoreData.Category.SubCategory data in CategoryData.SubCategories.Where(data => !data.Hide))
        {
            SubCategory subCategory = CardTemplates.Copy(m_shared.SubCategory);
            SubCategories.Add(subCategory);
            subCategory.Init(m_shared, m_storeData, data);
        }
    }

    private void SetSelect(bool select)
    {
        _selectedRoot.SetActive(select);
        _defaultRoot.SetActive(!select);
        if (select)
            m_shared.VipStatus.SetActive(CategoryData.ShowVIPInfo);
        foreach (SubCategory subCategory in SubCategories)
        {
            // The condition is read only on selecting, so a change in it shows when the tab is
            // next chosen.
            subCategory.obj.SetActive(select && StoreConditions.HoldsOrIsEmpty(subCategory.SubCategoryData.ShowCondition));
            if (!select)
                subCategory.Deselect();
        }
    }
}
