namespace Game.UI;

/// <summary>Says where an item can be found, and leads to a mission that pays it.</summary>
public sealed class ItemSearchWindow : Window
{
    [Serialize] private SearchInMissionPanel m_searchPanel = null!;
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private UILabel m_title = null!, m_info = null!;

    /// <summary>Shown as a card; without one the text of <see cref="InfoKey"/> stands there.</summary>
    public ItemData? Item { get; set; }

    public string? TitleKey { get; set; }
    public string? InfoKey { get; set; }

    /// <summary>Which items to look for; without one that is <see cref="Item"/>.</summary>
    public Predicate<int>? ItemCondition { get; set; }

    /// <summary>Which missions are worth listing.</summary>
    public Func<int, MissionDifficulty, bool>? MissionCondition { get; set; }

    /// <summary>Begins with the first missions instead of the latest.</summary>
    public bool IsInverted { get; set; }

    /// <summary>Sets what to look for; whatever an earlier opener has set is forgotten.</summary>
    public void Look(string titleKey, ItemData? item, Predicate<int>? condition = null)
    {
        TitleKey = titleKey;
        Item = item;
        ItemCondition = condition;
        InfoKey = null;
        MissionCondition = null;
        IsInverted = false;
    }

    protected override void OnInit()
    {
        m_searchPanel.OnStartMission = (mission, difficulty) =>
        {
            var context = CampaignBriefingWindow.Context.CreateMission(mission);
            context.MissionDifficulty = difficulty;
            WindowStack.Instance?.Push<CampaignBriefingWindow>(briefing => briefing.CurrentContext = context);
        };
        BindInputEvent(InputEvent.ButtonBack, Close);
    }

    protected override void OnShow()
    {
        int? itemId = Item?.Id;
        m_item.obj.SetActive(Item is not null);
        if (Item is not null)
            m_item.SetContent(new ItemPack(Item.Id, 1));
        m_searchPanel.ItemCondition = ItemCondition ?? (id => id == itemId);
        m_searchPanel.IsInverted = IsInverted;
        m_searchPanel.MissionCondition = MissionCondition;
    }

    protected override void OnFill()
    {
        m_info.obj.SetActive(Item is null && !string.IsNullOrEmpty(InfoKey));
        if (!string.IsNullOrEmpty(InfoKey))
            m_info.SetTextById(InfoKey);
        if (!string.IsNullOrEmpty(TitleKey))
            m_title.SetTextById(TitleKey);
        m_searchPanel.UpdateContent();
    }

    protected override void OnHide()
    {
        Item = null;
        MissionCondition = null;
        ItemCondition = null;
        IsInverted = false;
    }

    [Sample]
    private static void Missions(ItemSearchWindow window) => window.Look(
        "SearchItems_Title", ItemData.Get(ItemHelper.GetDroppedItems(SampleModes.Mission, MissionDifficulty.Normal).First()));

    [Sample]
    private static void Elsewhere(ItemSearchWindow window) =>
        window.Look("SearchItems_Title", ItemData.Get(CurrencyStorage.GetResourceId(CurrencyType.Monocrystal)));

    [Sample]
    private static void Logbooks(ItemSearchWindow window)
    {
        window.Look("ItemSearchWindow_ExpDataBanks", null, AddExpData.Exist);
        window.InfoKey = "ItemSearchWindow_ExpDataBanks_Info";
        window.IsInverted = true;
    }
}
