/*
 * Fills the detail panel for one item pack: name, description, count held, and the parts that only
 * some items have. SetContent drives it all; equipment adds rank and level, and a blueprint adds
 * the name, text, role and faction of its ship. It ends by building the search shortcuts, which
 * decide whether one of the two search buttons appears.
 */
namespace Game.UI;

/// <summary>Says what the chosen item is, how many the player holds, and where there are more.</summary>
public sealed class InventoryItemInfo : Form
{
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_rank = null!;
    [Serialize] private UILabel m_level = null!;
    [Serialize] private UILabel m_description = null!;
    [Serialize] private UILabel m_totalCount = null!;

    // The second is for blueprints.
    [Serialize] private UIButton2 m_searchButton = null!;
    [Serialize] private UIButton2 m_searchButton2 = null!;
    [Serialize] private Sprite m_shipRole = null!;
    [Serialize] private Sprite m_shipFaction = null!;

    /// <summary>Shows where the item can be got.</summary>
    public static WindowTask StartSearch(List<UIHelper.ShipSearchShortcut> shortcuts)
    {
        WindowTask menu = ShortcutMenuWindow.CreateTask(shortcuts);
        menu.Run();
        return menu;
    }

    public void SetContent(ItemPack? itemPack, bool customSearchButton)
    {
        // Without item data nothing is touched, so the panel keeps what it showed before.
        if (itemPack is not { ItemData: { } item })
            return;

        m_item.SetContent(itemPack);
        // A ship instance exists only for a blueprint with an associated ship. For anything else
        // it is null, and role and faction are then set with a null icon.
        HeroInstance? ship = item is { IsBlueprint: true, AssociatedShip: { } design } ? HeroInstance.Create(design.Id, 1) : null;
        SetRole(ship);
        SetFaction(ship);

        var equipment = item as EquipmentData;
        m_rank.obj.SetActive(equipment is not null);
        m_level.obj.SetActive(equipment is not null);
        m_name.text = item.Name;
        if (equipment is not null)
        {
            // Equipment replaces the plain name set above with one in the colour of its rank.
            Color color = EquipmentStorage.Const.GetFrameColor(equipment.Rank);
            m_name.text = UIHelper.GetColoredText(item.Name, color);
            m_rank.text = UIHelper.GetColoredText(UIHelper.GetItemRankName(equipment.Rank), color);
            m_level.SetTextById("ItemTooltipWindow_ItemLevel", equipment.RequiredLevel);
        }

        string description = ship is null ? item.Desc : $"{item.Desc}\n\n[b]{ship.Name}[/b]\n{ship.BaseData?.Desc}";
        // The scroll goes back to the top only when the text differs. A refresh of the same item,
        // such as after a change of its count, leaves the reader where he is.
        if (m_description.text != description)
            m_description.InParents<ScrollView>()?.ResetPosition();
        m_description.text = description;
        m_totalCount.text = $"{TextStorage.GetText("ItemTooltipWindow_Stock")} {Figures.Grouped(itemPack.Count)}";
        SetSearch(item, customSearchButton);
        ApplyAligners();
    }

    public void SetRole(IUnitInstance? ship) => m_shipRole.ShowIcon(ship?.BaseData?.Role?.Icon, Color.white);

    public void SetFaction(IUnitInstance? ship) =>
        m_shipFaction.ShowIcon(ship?.BaseData?.Faction?.Icon, ship?.BaseData?.Faction?.Color ?? Color.white);

    private void SetSearch(ItemData item, bool customSearchButton)
    {
        // An item without InventorySearch gets an empty list, which hides both buttons below.
        List<UIHelper.ShipSearchShortcut> shortcuts = !item.InventorySearch ? [] : UIHelper.GetSearchShortcuts(
            () => UICore.Instance.HideWindow<ShortcutMenuWindow>(),
            id => id == item.Id,
            () => WindowStack.Create().Push<ItemSearchWindow>(
                search => search.Look(item.IsBlueprint ? "SearchSouls_Title" : "SearchItems_Title", item)),
            showMinCampaignLevel: false);
        // The flag picks which button may appear, so the two are never active together.
        m_searchButton.obj.SetActive(shortcuts.Count > 0 && !customSearchButton);
        m_searchButton2.obj.SetActive(shortcuts.Count > 0 && customSearchButton);
        m_searchButton.OnAction = m_searchButton2.OnAction = () => StartSearch(shortcuts);
    }
}
