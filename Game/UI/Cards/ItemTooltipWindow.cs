/*
 * Fills the tooltip from Item, which has to be set before OnFill runs; without one the labels keep
 * their content.
 */
namespace Game.UI;

/// <summary>Explains a piece of equipment, beside its card.</summary>
public sealed class ItemTooltipWindow : TooltipWindowBase
{
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_rank = null!;
    [Serialize] private UILabel m_level = null!;
    [Serialize] private UILabel m_desc = null!;
    [Serialize] private UILabel m_inventoryCount = null!;

    public EquipmentData? Item { get; set; }

    /// <summary>Stands in place of the item's own.</summary>
    public string? AlternativeDescription { get; set; }

    protected override void OnFill()
    {
        if (Item is not { } item)
            return;

        // One colour, taken from the rank, tints both the name and the rank's label.
        Color rank = EquipmentStorage.Const.GetFrameColor(item.Rank);
        m_item.SetContent(item.Id, 1);
        m_name.text = UIHelper.GetColoredText(item.Name, rank);
        m_rank.text = UIHelper.GetColoredText(UIHelper.GetItemRankName(item.Rank), rank);
        m_level.SetTextById("ItemTooltipWindow_ItemLevel", item.RequiredLevel);
        // Only null falls back to the item's own description.
        m_desc.text = AlternativeDescription ?? item.Desc;
        // Counts what the player's working copy holds, and shows 0 if there is no such copy.
        m_inventoryCount.text = Figures.Grouped(PlayerData.WorkingCopy?.Inventory.GetCount(item.Id) ?? 0);
    }

    /// <summary>
    /// Takes the last item in storage, so the storage must not be empty.
    /// </summary>
    [Sample]
    private static void Typical(ItemTooltipWindow window) => window.Item = EquipmentStorage.Instance.Items[^1];
}
