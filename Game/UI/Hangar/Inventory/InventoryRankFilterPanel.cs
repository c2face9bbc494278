/*
 * Keeps the chosen equipment rank and the checkboxes in step. A click reaches OnRankChanged, which
 * stores the rank and invokes OnSelectedRankChanged; a choice made by code goes through Select,
 * which stores the rank and ticks the box without invoking that callback. Callers of Select must
 * therefore refresh their own list.
 */
namespace Game.UI;

/// <summary>The chips that narrow the equipment to one rank.</summary>
public sealed class InventoryRankFilterPanel : Form
{
    private static readonly ItemRankType[] s_allRankTypes = Enum.GetValues<ItemRankType>();

    [Serialize] private UICheckbox m_groupAllRanks = null!;
    [Serialize] private UICheckbox m_groupRank1 = null!;
    [Serialize] private UICheckbox m_groupRank2 = null!;
    [Serialize] private UICheckbox m_groupRank3 = null!;
    [Serialize] private UICheckbox m_groupRank4 = null!;
    [Serialize] private UICheckbox m_groupRank5 = null!;

    /// <summary>The numbers are ranks.</summary>
    public enum ItemRankType { AllEquipment = 0, ItemRank1 = 1, ItemRank2 = 2, ItemRank3 = 3, ItemRank4 = 4, ItemRank5 = 5 }

    /// <summary>The player has picked another rank.</summary>
    public Action? OnSelectedRankChanged { get; set; }

    public ItemRankType SelectedRankType { get; private set; }

    /// <summary>
    /// AllEquipment and values outside the enum both lead to the box for all ranks.
    /// </summary>
    public UICheckbox GetEquipmentRankCheckbox(ItemRankType type) => type switch
    {
        ItemRankType.ItemRank1 => m_groupRank1,
        ItemRankType.ItemRank2 => m_groupRank2,
        ItemRankType.ItemRank3 => m_groupRank3,
        ItemRankType.ItemRank4 => m_groupRank4,
        ItemRankType.ItemRank5 => m_groupRank5,
        _ => m_groupAllRanks,
    };

    public void ResetFilter() => Select(ItemRankType.AllEquipment);

    /// <summary>The window lists the items itself.</summary>
    public void Select(ItemRankType type)
    {
        SelectedRankType = type;
        GetEquipmentRankCheckbox(type).setChecked(true, tween: false);
    }

    protected override void OnInit()
    {
        // The loop variable is new in each round, so each handler keeps its own rank.
        foreach (ItemRankType type in s_allRankTypes)
            GetEquipmentRankCheckbox(type).onStateChange = (isChecked, source) => OnRankChanged(type, isChecked, source);
    }

    private void OnRankChanged(ItemRankType type, bool isChecked, UICheckbox.Source source)
    {
        // Ticks set by code end here; Select has already stored the rank by then.
        if (source != UICheckbox.Source.Click)
            return;

        EventManager.SendNewPlayerAction($"inventory_select_rank_{type}");
        // A click that unticks a box is reported as a player action but leaves the chosen rank
        // alone.
        if (!isChecked)
            return;

        SelectedRankType = type;
        OnSelectedRankChanged?.Invoke();
    }
}
