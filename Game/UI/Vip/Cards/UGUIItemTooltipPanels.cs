/*
 * Fills the panels of the item tooltip. UGUIItemTooltip picks the panel by the kind of item,
 * activates it and calls its SetData, which first hands the item to a card and then writes the
 * texts, with the design markup converted. The blueprint panel also leads back: it keeps its
 * tooltip, so that a tap on the ship's card can switch that tooltip to the ship.
 */
namespace Game.UI;

/// <summary>What a tooltip says of a piece of equipment.</summary>
public sealed class UGUIItemTooltipEquipmentSettings : Form
{
    [Serialize] private CanvasText? _nameText, _rankText, _levelText, _descText, _inventoryText, _inventoryAmountText;
    [Serialize] private UGUIItemWidget _itemWidget = null!;

    public void SetData(EquipmentData item, int count, bool hideCount)
    {
        _itemWidget.Show(item, count, hideCount);
        _inventoryText?.text = TextStorage.GetText("ItemTooltipWindow_Stock");
        // What the player owns, not the count on the card; 0 while there is no player data.
        _inventoryAmountText?.text = Figures.Grouped(PlayerData.WorkingCopy?.Inventory.GetCount(item.Id) ?? 0);
        _levelText?.text = TextStorage.GetText("ItemTooltipWindow_ItemLevel", item.RequiredLevel);
        Color rank = EquipmentStorage.Const.GetFrameColor(item.Rank);
        _nameText?.text = UGUIItemTooltip.GetColoredText(UGUIItemTooltip.ConvertPlexiText(item.Name), rank);
        _rankText?.text = UGUIItemTooltip.GetColoredText(UIHelper.GetItemRankName(item.Rank), rank);
        _descText?.text = UGUIItemTooltip.ConvertPlexiText(item.Desc);
    }
}

/// <summary>What a tooltip says of a ship.</summary>
public sealed class UGUIItemTooltipShipSettings : Form
{
    [Serialize] private CanvasText? _nameText, _roleText, _damageText, _infoText;
    [Serialize] private UGUIItemWidget _itemWidget = null!;

    public void SetData(HeroTicketData ticket, int count, bool hideCount)
    {
        _itemWidget.Show(ticket, count, hideCount);
        // Without a ship or its base data only the card is filled, and the texts keep what they
        // held before.
        if (HeroInstance.Create(ticket) is not { BaseData: { } design } ship)
            return;

        _nameText?.text = TextStorage.GetText(
            "ShipTooltipWindow_Name", UIHelper.GetClassName(design.Class), UGUIItemTooltip.ConvertPlexiText(ship.Name));
        _infoText?.text = UGUIItemTooltip.ConvertPlexiText(design.Desc);
        _damageText?.text = UGUIItemTooltip.ConvertPlexiText(TextStorage.GetText(
            "ShipTooltipWindow_Damage", Figures.Grouped((int)UIHelper.EvaluateAbility(ship, ship.GetActiveAbility()))));
        // Set both ways, since the panel is filled again for other ships: one with a role must
        // bring back the label that one without had hidden.
        _roleText?.obj.SetActive(design.Role is not null);
        if (design.Role is { } role)
            _roleText?.text = UGUIItemTooltip.GetColoredText(UIHelper.GetRoleName(role), role.Color);
    }
}

/// <summary>What a tooltip says of a ship's blueprint. A tap on the ship explains the ship.</summary>
public sealed class UGUIItemTooltipBlueprintSettings : Form
{
    [Serialize] private CanvasText? _nameText, _descText;
    [Serialize] private UGUIItemWidget _blueprintWidget = null!, _shipWidget = null!;

    /// <summary>
    /// Renewed by each SetData, because the tap handler is attached only once and needs the tooltip
    /// later.
    /// </summary>
    private UGUIItemTooltip? m_owner;

    public void SetData(UGUIItemTooltip owner, ItemData item, int count, bool hideCount)
    {
        m_owner = owner;
        HeroTicketData? ticket = UGUIItemWidget.FindTicket(item.Id);
        _shipWidget.obj.SetActive(ticket is not null);
        if (ticket is not null)
        {
            _shipWidget.Show(ticket, 1, hideCount: true);
            // Must follow Show, which sets the stars from the ticket's own rank; here the rank of
            // its hero data replaces them, or 0 where there is none.
            _shipWidget.SetRank(ticket.HeroData?.Rank ?? 0);
        }

        _blueprintWidget.Show(item, count, hideCount);
        _nameText?.text = UGUIItemTooltip.ConvertPlexiText(item.Name);
        _descText?.text = UGUIItemTooltip.ConvertPlexiText(item.Desc);
    }

    /// <summary>
    /// The ship card holds the ticket's pack, so the owner fills itself anew from that ticket. The
    /// tooltip stays where it is, as no card is given to stand beside.
    /// </summary>
    protected override void OnInit() => _shipWidget.OnClicked += ship =>
    {
        if (ship.ItemPack is { } ticket)
            m_owner?.SetData(ticket, null, hideCount: true, reposition: false);
    };
}

/// <summary>What a tooltip says of anything else.</summary>
public sealed class UGUIItemTooltipCurrencySettings : Form
{
    [Serialize] private CanvasText? _nameText, _infoText;
    [Serialize] private UGUIItemWidget _itemWidget = null!;

    public void SetData(ItemData item, int count, bool hideCount)
    {
        _itemWidget.Show(item, count, hideCount);
        _nameText?.text = UGUIItemTooltip.ConvertPlexiText(item.Name);

        // Some packs hold more for patrons, and their text names the number.
        int packSize = CrewStorage.Const.GetExpPackSize(item.Id, PlayerData.WorkingCopy?.VIPLevel ?? 0);
        string info = UGUIItemTooltip.ConvertPlexiText(item.Desc);
        // A size of 0 leaves the text as it is, so that only sized packs have their number filled
        // in.
        _infoText?.text = packSize > 0 ? Figures.Fill(info, packSize) : info;
    }

    public void SetData(CustomRewardData reward)
    {
        _itemWidget.SetContent(reward);
        // After SetContent, which switches the count on.
        _itemWidget.HideCount();
        // Name and description go in as given, without markup conversion.
        _nameText?.text = reward.Name;
        _infoText?.text = reward.Description;
    }
}

internal static class TooltipCards
{
    public static void Show(this UGUIItemWidget card, ItemData item, int count, bool hideCount)
    {
        card.SetContent(item.Id, count);
        // Hiding comes last because filling the card can show the count again. A false hideCount
        // forces nothing: a ship ticket's card shows no count either way.
        if (hideCount)
            card.HideCount();
    }
}
