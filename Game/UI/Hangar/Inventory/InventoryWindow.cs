/*
 * Runs the inventory screen: a list of cards for the active group, the details of the chosen item,
 * and up to two offers to sell it. ActivateGroup switches groups and ShowGroup rebuilds the cards,
 * then passes the selection on to the info panel and the exchangers. Each group keeps its own
 * list, selection and scroll offset in a GroupData, reached through Group, which follows
 * m_activeGroup; that field must be set before Group is used. Changes of the stock only raise a
 * flag, which OnLateUpdate works off through UpdateContent.
 */
using ItemRankType = Game.UI.InventoryRankFilterPanel.ItemRankType;

namespace Game.UI;

/// <summary>Everything that the player holds, in four groups. He sees what a thing is, finds more of it, or sells it.</summary>
public sealed class InventoryWindow : Window,
    IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour, IStatusPanelCustomCurrency, IShowBackground
{
    public const CurrencyType CUSTOM_CURRENCY_TYPE = CurrencyType.Monocrystal;
    public const int CURRENCY_PRESET = 1539409872;

    /// <summary>
    /// Stands for no item and for no position in the list, so both have to be tested against it
    /// before use.
    /// </summary>
    private const int NONE = -1;

    private static readonly GroupType[] s_allGroupTypes = Enum.GetValues<GroupType>();

    [Serialize] private InventoryItemInfo m_itemInfo = null!;
    [Serialize] private UICheckbox m_groupCurrency = null!;
    [Serialize] private UICheckbox m_groupBlueprints = null!;
    [Serialize] private UICheckbox m_groupSkinParts = null!;
    [Serialize] private UICheckbox m_groupEquipment = null!;

    /// <summary>The first is the pattern for more.</summary>
    [Serialize] private List<ItemWidget> m_itemsWidgets = [];
    [Serialize] private InventorySelectionObject m_selectedItemObject = null!;
    [Serialize] private SceneObject m_exchangerRoot = null!;
    [Serialize] private InventoryItemExchange m_exchangeMin = null!;
    [Serialize] private InventoryItemExchange m_exchangeMax = null!;

    /// <summary>Says how many are sold at once, where the player has fewer.</summary>
    [Serialize] private UILabel m_tooFew = null!;
    [Serialize] private SceneObject m_bottomPanel = null!;
    [Serialize] private UIButton2 m_rulesButton = null!;
    [Serialize] private UIButton2 m_buttonClose = null!;
    [Serialize] private ScrollView m_inventoryScroll = null!;
    [Serialize] private InventoryRankFilterPanel m_rankFilterPanel = null!;
    [Serialize] private SceneObject m_emptyGroupLabelRoot = null!;

    /// <summary>How much larger the cards of blueprints are.</summary>
    [Serialize] private float m_customItemScale = 1.5f;
    [Serialize] private int m_itemSize = 128;

    private readonly Dictionary<GroupType, GroupData> m_groupsData = [];
    /// <summary>
    /// OnHide doesn't reset this, so the window opens again on the group that was last active.
    /// </summary>
    private GroupType m_activeGroup = GroupType.Blueprints;
    /// <summary>
    /// Several stock changes before the next late update lead to one refresh.
    /// </summary>
    private bool m_inventoryChanged;

    /// <summary>Where the list stands when it isn't scrolled.</summary>
    private float m_scrollTop;

    public enum GroupType { None = 0, Currency = 1, Blueprints = 2, SkinParts = 3, Equipment = 4 }

    /// <summary>Whether things can be sold here.</summary>
    public static bool CanSellItems { get; set; } = true;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;
    public CurrencyType CurrencyType => CUSTOM_CURRENCY_TYPE;
    public int CustomItemId => NONE;
    public int DisplayPresetId => CURRENCY_PRESET;
    public bool ClickAvailable => false;
    public bool IsVisible => KnowsFactory;
    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;

    private static Inventory Bag => PlayerData.Current.Inventory;
    private static bool KnowsFactory => PlayerData.Current.Level >= GameParamsStorage.Player.ShipsFactoryPlayerLevel;

    private GroupData Group
    {
        get
        {
            // A group's memory is made at its first use, with nothing chosen and its list marked
            // for building.
            if (!m_groupsData.TryGetValue(m_activeGroup, out GroupData? group))
                m_groupsData[m_activeGroup] = group = new GroupData();
            return group;
        }
    }

    public void ClickAction()
    {
    }

    protected override void OnInit()
    {
        m_buttonClose.OnAction = Close;
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(rules =>
        {
            rules.CurrentMode = RulesWindow.Mode.Intel;
            rules.HintId = HintStorage.Const.InventoryRules?.Id ?? NONE;
        });
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            EventManager.SendNewPlayerAction("inventory_select_back");
            Close();
        });
        // GroupType.None has no checkbox, and the conditional assignment passes over it.
        foreach (GroupType group in s_allGroupTypes)
            GetCheckbox(group)?.onStateChange = (isChecked, source) => OnGroupChanged(group, isChecked, source);
        m_rankFilterPanel.OnSelectedRankChanged = UpdateRankedItems;
    }

    protected override void OnShow()
    {
        // OnFill rebuilds the list anyway, so an older change needs no refresh of its own.
        m_inventoryChanged = false;
        // All remembered groups are marked, not just the active one, because ShowGroup clears the
        // mark only for the group it shows. The others are sorted again when the player turns to
        // them.
        foreach (GroupData group in m_groupsData.Values)
            group.GetSortedItems = true;
        m_rulesButton.obj.SetActive(KnowsFactory && HintStorage.Const.InventoryRules is not null);
        Listen(() => Inventory.OnChanged += OnInventoryChanged, () => Inventory.OnChanged -= OnInventoryChanged);
    }

    /// <summary>
    /// The group usually equals m_activeGroup already, so isNew has to be forced or no cards would
    /// be built.
    /// </summary>
    protected override void OnFill() => ActivateGroup(m_activeGroup, isNew: true);

    protected override Action GetChoice()
    {
        // Group and rank are copied now, so the returned action brings back this choice whatever
        // is picked later.
        GroupType group = m_activeGroup;
        ItemRankType rank = m_rankFilterPanel.SelectedRankType;
        return () =>
        {
            if ((group, rank) == (m_activeGroup, m_rankFilterPanel.SelectedRankType))
                return;

            // The rank comes first because ShowGroup reads it from the panel, and m_activeGroup
            // comes before Group because Group depends on it. Select doesn't call back, so the
            // list is built once, by ActivateGroup.
            m_rankFilterPanel.Select(rank);
            m_activeGroup = group;
            Group.GetSortedItems = true;
            ActivateGroup(group, isNew: true);
        };
    }

    // Only now has the list its final height.
    protected override void OnContentReady() => LoadScrollPosition();

    /// <summary>
    /// Only the rank filter is reset; the groups keep their selection and scroll offset for the
    /// next opening.
    /// </summary>
    protected override void OnHide() => m_rankFilterPanel.ResetFilter();

    protected override void OnLateUpdate()
    {
        if (m_inventoryChanged)
            UpdateContent();
    }

    [Sample]
    private static void Blueprints(InventoryWindow window) => Show(window, GroupType.Blueprints);

    [Sample]
    private static void Equipment(InventoryWindow window)
    {
        PlayerData.Current.Level = GameParamsStorage.Player.ShipsFactoryPlayerLevel;
        Show(window, GroupType.Equipment);
    }

    [Sample]
    private static void Currencies(InventoryWindow window) => Show(window, GroupType.Currency);

    [Sample]
    private static void Empty(InventoryWindow window) => window.m_activeGroup = GroupType.SkinParts;

    private static void Show(InventoryWindow window, GroupType group)
    {
        IEnumerable<ItemData> items = [.. CurrencyStorage.Instance.Items, .. EquipmentStorage.Instance.Items];
        // Only items with a count of zero are added, in amounts from 3 to 402. The item at index
        // 11 gets 3 + 407 % 400 = 10.
        Bag.AddRange(items.Where(item => item.ShowInInventory && !item.IsSkinPart && Bag.GetCount(item.Id) == 0)
            .Select((item, index) => new ItemPack(item.Id, 3 + index * 37 % 400)));
        window.m_activeGroup = group;
    }

    private UICheckbox? GetCheckbox(GroupType group) => group switch
    {
        GroupType.Currency => m_groupCurrency,
        GroupType.Blueprints => m_groupBlueprints,
        GroupType.SkinParts => m_groupSkinParts,
        GroupType.Equipment => m_groupEquipment,
        _ => null,
    };

    private void OnInventoryChanged() => m_inventoryChanged = true;

    private void OnGroupChanged(GroupType group, bool isChecked, UICheckbox.Source source)
    {
        // ActivateGroup ticks the box itself, and that must not count as a choice by the player.
        if (source != UICheckbox.Source.Click)
            return;

        EventManager.SendNewPlayerAction($"inventory_select_{group}");
        // A click on the group that is already active isn't new, so its list and scroll position
        // stay.
        if (isChecked)
            ActivateGroup(group, isNew: group != m_activeGroup);
    }

    private void ActivateGroup(GroupType group, bool isNew)
    {
        // A group without a checkbox changes nothing, not even m_activeGroup.
        if (GetCheckbox(group) is not { } checkbox)
            return;

        checkbox.setChecked(true, tween: false);
        m_activeGroup = group;
        m_selectedItemObject.SetSelectionSprite(group == GroupType.Blueprints ? 1 : 0);
        if (!isNew)
            return;

        // The cards must exist before the scroll position is loaded, since the reach of the list
        // depends on them.
        ShowGroup();
        LoadScrollPosition();
    }

    private void UpdateRankedItems()
    {
        // Another rank means another list, so the old order, offset and selection are dropped. The
        // first item of the new list becomes the chosen one.
        Group.GetSortedItems = true;
        Group.ScrollPositionY = 0;
        ResetSelectedItem();
        UpdateContent();
        LoadScrollPosition();
    }

    /// <summary>
    /// After a change of what the player holds. Items keep their places until one that is chosen runs out, and the list isn't moved under
    /// his hand.
    /// </summary>
    private void UpdateContent()
    {
        m_inventoryChanged = false;
        // Selling the last pieces of the chosen item rebuilds the list without it and chooses the
        // first item. Another item that runs out keeps its card with a count of zero until the
        // next rebuild.
        if (Group.SelectedItemId != NONE && Bag.GetCount(Group.SelectedItemId) == 0)
        {
            Group.GetSortedItems = true;
            ResetSelectedItem();
        }

        ShowGroup();
    }

    private void ShowGroup()
    {
        GroupData group = Group;
        m_rankFilterPanel.obj.SetActive(m_activeGroup == GroupType.Equipment);
        m_bottomPanel.SetActive(CanSellItems);
        List<ItemPack> held = InventoryStock.GetItems(Bag, m_activeGroup, m_rankFilterPanel.SelectedRankType);
        if (group.GetSortedItems)
        {
            group.Items = held;
            group.GetSortedItems = false;
        }
        else
        {
            // What has arrived since the list was made comes last, so that nothing moves under the player's hand.
            group.Items.ForEach(pack => pack.Count = Bag.GetCount(pack.Id));
            // Only packs whose Id isn't listed yet are added. With items 7 and 9 listed and 7, 8
            // and 9 held, the order becomes 7, 9, 8, however many there are of 8.
            group.Items = [.. group.Items, .. held.ExceptBy(group.Items.Select(pack => pack.Id), pack => pack.Id)];
        }

        // With the defaults, a blueprint card measures 128 * 1.5 = 192 and the others 128; a
        // fraction is cut off.
        int size = (int)(m_itemSize * (m_activeGroup == GroupType.Blueprints ? m_customItemScale : 1));
        // The frame leaves its card before the cards are set up again, and OnItemSelected hangs it
        // on the chosen one afterwards.
        m_selectedItemObject.transform.SetParent(m_inventoryScroll.transform, keepWorld: false);
        // Card i shows Items[i]. The selection and the click handler both rely on this match.
        UIHelper.InitWidgets(m_itemsWidgets, group.Items.Count, (index, card) =>
        {
            // The handler keeps the card, not its index; OnItemClick looks up the position at the
            // time of the click.
            GetEventListener(card).onClick = _ => OnItemClick(card);
            if (card.Get<Widget>() is { } area && area.width != size)
                (area.width, area.height) = (size, size);
            card.SetContent(group.Items[index]);
        }, rename: true);
        m_emptyGroupLabelRoot.SetActive(group.Items.Count == 0);
        OnItemSelected(GetSelectedItemIndex());
    }

    /// <summary>Takes the list back to where its last item was picked, as far as it still reaches there.</summary>
    private void LoadScrollPosition()
    {
        // The top is measured right after the reset, and the stored offset counts from there. If
        // the list stood at 40 unscrolled and at 240 when an item was picked, the offset is 200.
        // Restrict comes last, because the list may have become shorter since.
        m_inventoryScroll.ResetPosition();
        m_scrollTop = m_inventoryScroll.transform.localPosition.y;
        m_inventoryScroll.MoveBy(new Vector3(0, Group.ScrollPositionY, 0));
        m_inventoryScroll.Restrict(instant: true);
    }

    private void ResetSelectedItem()
    {
        // With no Id to find, GetSelectedItemIndex falls back on the index, and 0 makes that the
        // first item.
        Group.SelectedItemId = NONE;
        Group.SelectedItemIndex = 0;
    }

    /// <summary>The chosen item wherever it stands now, or what has taken its place.</summary>
    private int GetSelectedItemIndex()
    {
        GroupData group = Group;
        int index = group.Items.FindIndex(pack => pack.Id == group.SelectedItemId);
        // If the chosen item is gone, its old position is used, limited to the list: position 9 in
        // a list of nine becomes 8, and NONE becomes 0. The inner Max keeps the upper limit from
        // falling below zero for an empty list, where Clamp would throw.
        if (index < 0)
            index = Math.Clamp(group.SelectedItemIndex, 0, Math.Max(group.Items.Count - 1, 0));
        (group.SelectedItemIndex, group.SelectedItemId) = group.Items.Count == 0 ? (NONE, NONE) : (index, group.Items[index].Id);
        return group.SelectedItemIndex;
    }

    private void OnItemSelected(int index)
    {
        // NONE comes from an empty group; it hides the details and the frame, and UpdateExchangers
        // then hides the offers too.
        ItemPack? pack = index == NONE ? null : Group.Items[index];
        m_itemInfo.obj.SetActive(pack is not null);
        m_selectedItemObject.obj.SetActive(pack is not null);
        if (pack is not null)
        {
            m_itemInfo.SetContent(pack, customSearchButton: m_activeGroup == GroupType.Blueprints);
            m_selectedItemObject.transform.SetParent(m_itemsWidgets[index].transform, keepWorld: false);
        }

        UpdateExchangers(pack);
    }

    private void OnItemClick(ItemWidget card)
    {
        int index = m_itemsWidgets.IndexOf(card);
        // A card may be gone or stand beyond the list, and a click on the item already chosen has
        // nothing to change.
        if (!card.live || index >= Group.Items.Count || index == Group.SelectedItemIndex)
            return;

        Group.SelectedItemIndex = index;
        Group.SelectedItemId = Group.Items[index].Id;
        OnItemSelected(index);
        // The offset is stored only when an item is picked, so scrolling without a pick isn't
        // remembered.
        Group.ScrollPositionY = m_inventoryScroll.transform.localPosition.y - m_scrollTop;
    }

    private void UpdateExchangers(ItemPack? pack)
    {
        ItemData? item = pack?.ItemData;
        // All conditions must hold: selling allowed, player level reached, pieces in stock, and an
        // item that can be sold. Past the return below, pack and item are therefore not null.
        bool canSell = CanSellItems && KnowsFactory && pack is { Count: > 0 } && item is { CanSell: true };
        m_exchangerRoot.SetActive(canSell);
        if (!canSell)
            return;

        (int small, int all) = InventoryStock.GetOffers(pack!.Count, item!.SellingCount);
        // Both packs count batches, not pieces. With 257 held and batches of 10, the whole offer
        // is 25 batches and the small one 2.
        m_exchangeMin.SetContent(new ItemPack(pack.Id, small));
        m_exchangeMax.SetContent(new ItemPack(pack.Id, all));

        // Of two offers that are the same, one is enough.
        m_exchangeMin.obj.SetActive(small > 0);
        // With 15 held and batches of 10, both offers come to 1 batch and only the small one
        // shows. With fewer than 10 both are 0, and the text about too few takes their place.
        m_exchangeMax.obj.SetActive(all > small);
        m_tooFew.obj.SetActive(all == 0);
        m_tooFew.SetTextById("InventoryWindow_TooFew", item.SellingCount, item.SellingPrice);
    }

    /// <summary>What a group remembers while the window exists.</summary>
    private sealed class GroupData
    {
        public int SelectedItemId { get; set; } = NONE;
        /// <summary>
        /// Kept beside the Id, so that a neighbour can be chosen when the item itself has left the
        /// list.
        /// </summary>
        public int SelectedItemIndex { get; set; } = NONE;

        /// <summary>The list is made anew at the next refresh.</summary>
        public bool GetSortedItems { get; set; } = true;

        /// <summary>
        /// The order stays as first built while the counts in these packs are updated in place.
        /// </summary>
        public List<ItemPack> Items { get; set; } = [];

        /// <summary>How far the list was scrolled when the player last picked an item.</summary>
        public float ScrollPositionY { get; set; }
    }
}
