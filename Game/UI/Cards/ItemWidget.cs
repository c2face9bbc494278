// Shell: the badge of skin parts, and the own tooltips and previews of equipment, blueprints and skins.
namespace Game.UI;

/// <summary>The card of an item and its count. A tap says what it is.</summary>
public class ItemWidget : Form
{
    [Serialize] private Sprite? m_sprite;
    [Serialize] private UILabel? m_name;
    [Serialize] private UILabel? m_count;
    [Serialize] private string m_countLocKey = "";
    [Serialize] private Widget? m_frame;
    [Serialize] private Widget? m_background;
    [Serialize] private SceneObject? m_blueprintFrame;
    [Serialize] private Color m_blueprintColor = Color.white, m_goldColor = Color.white, m_plainGround = Color.white;
    [Serialize] private bool m_tooltipOnClick = true;
    [Serialize] private bool m_stickTooltip = true;

    public SecureItemPack? ItemPack { get; set; }
    public UILabel? CountLabel => m_count;
    public Action? OnTooltipOpen { get; set; }

    /// <summary>Gets the task of a skin's preview before it runs.</summary>
    public Action<WindowTask>? OnTooltipTaskOpen { get; set; }

    public ItemData? GetItemData() => ItemPack is null ? null : ItemHelper.GetCurrentItemData(ItemPack.Id);

    public void SetContent(int itemId, int count) => SetContent(new ItemPack(itemId, count));

    public virtual void SetContent(IItemPack itemPack)
    {
        ItemPack = new SecureItemPack(itemPack);
        UpdateContent();
    }

    public virtual void UpdateContent()
    {
        if (GetItemData() is not { } item)
            return;

        string count = NumberFormatHelper.BaseFormat(ItemPack!.Count);
        m_name?.text = item.Name;
        m_count?.text = m_countLocKey == "" ? count : TextStorage.GetText(m_countLocKey, count);
        m_sprite.ShowIcon(IconOf(item));
        m_blueprintFrame?.SetActive(item.IsBlueprint);

        Color? rarity = item switch
        {
            { IsBlueprint: true } => m_blueprintColor,
            EquipmentData { Rank: > EquipmentStorage.MIN_RANK } equipment => EquipmentStorage.Const.GetFrameColor(equipment.Rank),
            _ => item.Id == CurrencyStorage.Const.GoldId ? m_goldColor : null,
        };
        m_frame?.color = rarity ?? EquipmentStorage.Const.GetFrameColor(EquipmentStorage.MIN_RANK);
        m_background?.color = rarity ?? m_plainGround;
    }

    protected virtual void OnClick()
    {
        if (!m_tooltipOnClick)
            return;

        EventManager.SendNewPlayerAction("item_widget_click");
        if (GetItemData() is not { } item || item is HeroTicketData { HeroData: null })
            return;

        if (ShipWidget.CanShowTooltip())
            TooltipOf(item).Run();
        OnTooltipOpen?.Invoke();
    }

    private static string? IconOf(ItemData item) => item switch
    {
        { IsBlueprint: true, AssociatedShip: { } ship } => ship.Icon,
        { IsSkinPart: true } when string.IsNullOrWhiteSpace(item.Icon) => item.SkinIcon,
        _ => item.Icon,
    };

    private WindowTask TooltipOf(ItemData item) => item is HeroTicketData ticket
        ? new WindowTask<ShipTooltipWindow>(tooltip => (tooltip.Ship, tooltip.ShowExp) = (HeroInstance.Create(ticket), false))
        : new WindowTask<CurrencyTooltipWindow>(tooltip => (tooltip.Item, tooltip.StickTo) = (item, m_stickTooltip ? transform : null));
}
