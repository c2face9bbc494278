/*
 * Asks the player to confirm a purchase and shows the goods beforehand. The opener sets either
 * Slot or PromoSlot, together with OnAccept; OnFill reads them, lays out a single good or an offer
 * of several, and ends with the ships that need the good. Accepting only runs OnAccept and hides
 * the window: checking the price and paying are left to that callback. OnHide clears all three
 * properties, so each opening has to set them anew.
 */
namespace Game.UI;

/// <summary>Says what a shop's card holds, and who needs it, before the player pays.</summary>
public sealed class StoreConfirmationWindow : Window
{
    private const float PICTURE_SCALE = 1.2f;

    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private SceneObject m_itemImage = null!;

    /// <summary>Of a special offer; copied from the first.</summary>
    [Serialize] private List<ItemWidget> m_items = [];

    /// <summary>The player's ships that need the thing.</summary>
    [Serialize] private SceneObject m_shipPanel = null!;
    [Serialize] private ScrollView m_shipScroll = null!;
    [Serialize] private List<ShipWidget> m_ships = [];

    [Serialize] private SceneObject m_regularPanel = null!;
    [Serialize] private UILabel m_name = null!, m_rank = null!, m_desc = null!, m_inventoryCount = null!;

    [Serialize] private SceneObject m_blueprintPanel = null!;
    [Serialize] private UILabel m_blueprintName = null!, m_blueprintDesc = null!, m_blueprintCount = null!;
    [Serialize] private ModuleWidgetBase m_module = null!, m_passiveModule = null!;

    [Serialize] private PriceWidget m_price = null!;
    [Serialize] private UIButton2 m_cancelButton = null!, m_acceptButton = null!, m_skinPreviewButton = null!;

    /// <summary>
    /// A single good from the shelf. Without an Item in it, OnFill lays out nothing but the ships
    /// panel.
    /// </summary>
    public StoreSlotState? Slot { get; set; }

    /// <summary>Comes before <see cref="Slot"/>.</summary>
    public StorePromoSlotState? PromoSlot { get; set; }

    /// <summary>
    /// Runs when the player agrees, while the window is still open. Cancel, the back button and a
    /// tap on the background leave it uncalled.
    /// </summary>
    public Action? OnAccept { get; set; }

    private static PlayerData Player => PlayerData.Current;

    /// <summary>How far the player's blueprints of a ship are from the next step; empty for a ship that needs no more.</summary>
    internal static string GetMissingBlueprints(HeroData design)
    {
        // A ship that the player lacks is counted towards getting it, an owned one towards its
        // next rank.
        if (Player.HeroCollection.TryGet(design.Id) is not { } owned)
        {
            // With 30 blueprints required and 12 at hand this gives 18. Without a preview it gives
            // 0.
            int missing = HeroPreview.Create(design, Player.Inventory) is { } preview
                ? preview.RequiredBlueprints - preview.CurrentBlueprints : 0;
            // A surplus would make the number negative, 35 of 30 giving -5, so it is held at 0.
            return TextStorage.GetText("StoreConfirmationWindow_RequiredToGetShip", Math.Max(missing, 0));
        }

        // Has to come before the sum below, which asks for the cost of rank + 1.
        if (owned.IsMaxRank)
            return "";

        // If the next rank costs 50 blueprints and the inventory holds 20, 30 are needed.
        int needed = HeroStorage.Const.GetBlueprintsForRankUpgrade(owned.Rank + 1, owned.RankUpgradeCount)
            - Player.Inventory.GetCount(design.BlueprintId);
        return TextStorage.GetText("StoreConfirmationWindow_RequiredToUpgradeShip", Math.Max(needed, 0));
    }

    protected override void OnInit()
    {
        m_cancelButton.OnAction = Hide;
        BindInputEvent(InputEvent.ButtonBack, m_cancelButton);
        OnBackgroundClick(Hide);
        m_acceptButton.OnAction = () =>
        {
            // Comes before Hide, because OnHide sets OnAccept to null.
            Guard(OnAccept);
            Hide();
        };
        m_skinPreviewButton.OnAction = PreviewSkin;
    }

    /// <summary>
    /// PromoSlot wins if both are set. The panels are switched on and off explicitly in either
    /// branch, since the window may still show the layout of its last opening.
    /// </summary>
    protected override void OnFill()
    {
        bool isPromo = PromoSlot is not null;
        m_item.obj.SetActive(!isPromo);
        if (PromoSlot is { } promo)
            SetPromoSlot(promo);
        else if (Slot is { Item: { } item })
            SetNormalSlot(item);
        // Runs for offers too: there it gets an empty list, which puts away the ships of an
        // earlier good.
        SetShips();
    }

    /// <summary>
    /// A PromoSlot left behind would take precedence over the Slot of the next opening, and an old
    /// OnAccept would buy the wrong thing.
    /// </summary>
    protected override void OnHide()
    {
        Slot = null;
        PromoSlot = null;
        OnAccept = null;
    }

    /// <summary>
    /// Takes the equipment that the largest number of the player's ships need, so that the ships
    /// panel has something to show.
    /// </summary>
    [Sample]
    private static void Equipment(StoreConfirmationWindow window) =>
        Fill(window, EquipmentStorage.Instance.Items.MaxBy(
            item => Player.HeroCollection.Heroes.Count(ship => ItemHelper.IsItemRequired(ship, item)))!.Id);

    [Sample]
    private static void Blueprint(StoreConfirmationWindow window) => Fill(window, HeroStorage.Instance.Items[^1].BlueprintId);

    [Sample]
    private static void Avatar(StoreConfirmationWindow window) => Fill(window, AvatarStorage.Instance.Items[^1].Id);

    [Sample]
    private static void Promo(StoreConfirmationWindow window) => window.PromoSlot = new StorePromoSlotState
    {
        Items = [.. SampleBattles.Rewards().Take(4)],
        Price = new ResourcePrice(CurrencyType.Gold, 120),
    };

    private static void Fill(StoreConfirmationWindow window, int itemId) =>
        window.Slot = new StoreSlotState(1, new ItemPackWithPrice(itemId, 5, new ResourcePrice(CurrencyType.Silver, 1500)));

    private void SetNormalSlot(ItemPackWithPrice pack)
    {
        // A count of zero puts away the cards of an earlier special offer.
        UIHelper.InitWidgets(m_items, 0);
        m_item.SetContent(pack);
        m_item.OnSearchOpen = Hide;
        m_price.SetContent(pack.Price);

        // Read back from the widget, so SetContent has to come first. The result may be null,
        // hence the null checks below.
        ItemData? item = m_item.GetItemData();
        bool isPicture = item is AvatarData or FrameData;
        // Decides between the two panels: only a blueprint with an associated ship gets the
        // blueprint panel, everything else the regular one.
        HeroData? design = item is { IsBlueprint: true } ? item.AssociatedShip : null;
        m_skinPreviewButton.obj.SetActive(item is HeroSkinData);
        m_regularPanel.SetActive(design is null);
        m_blueprintPanel.SetActive(design is not null);
        m_inventoryCount.obj.SetActive(!isPicture);
        m_inventoryCount.SetTextById("StoreConfirmationWindow_Inventory", Player.Inventory.GetCount(pack.Id));
        // The scale is set back to one for other goods, or the enlargement of a picture would stay
        // for the next item.
        m_itemImage.transform.localScale = isPicture ? new Vector3(PICTURE_SCALE, PICTURE_SCALE, 1) : Vector3.one;
        if (design is not null)
        {
            SetBlueprint(item!, design);
            return;
        }

        // Stays null for anything but equipment, and Colored then returns the text as it is.
        Color? rank = item is EquipmentData equipment ? EquipmentStorage.Const.GetFrameColor(equipment.Rank) : null;
        m_name.text = Colored(item?.Name ?? "", rank);
        m_rank.text = item is EquipmentData { Rank: var itemRank } ? Colored(UIHelper.GetItemRankName(itemRank), rank) : "";
        // A size of 0 means that the description takes no number; any other size is passed to it
        // as its parameter.
        int packSize = CrewStorage.Const.GetExpPackSize(pack.Id, Player.VIPLevel);
        UIHelper.SetTextIfNotNull(m_desc, item?.Desc, packSize == 0 ? [] : [packSize]);
    }

    private static string Colored(string text, Color? color) => color is { } known ? UIHelper.GetColoredText(text, known) : text;

    private void SetBlueprint(ItemData item, HeroData design)
    {
        m_blueprintName.text = item.Name;
        m_blueprintDesc.text = design.Desc;
        m_blueprintCount.text = GetMissingBlueprints(design);
        // An owned ship shows its modules as they are; for one that the player lacks, the ship of
        // the preview takes its place.
        if ((Player.HeroCollection.TryGet(design.Id) ?? HeroPreview.Create(design, Player.Inventory)?.Hero) is not { } ship)
            return;

        m_module.SetContent(ship, ModuleType.Active);
        m_passiveModule.SetContent(ship, ModuleType.Passive);
    }

    /// <summary>Its cards explain themselves.</summary>
    private void SetPromoSlot(StorePromoSlotState promo)
    {
        // What SetNormalSlot may have switched on for a single good is switched off here.
        m_skinPreviewButton.obj.SetActive(false);
        m_regularPanel.SetActive(false);
        m_blueprintPanel.SetActive(false);
        m_inventoryCount.obj.SetActive(false);
        UIHelper.InitWidgets(m_items, promo.Items.Count, (index, card) =>
        {
            card.SetContent(promo.Items[index]);
            card.OnSearchOpen = Hide;
        }, rename: true);
        m_price.SetContent(promo.Price);
    }

    private void SetShips()
    {
        // Only a single piece of equipment has ships to list. Offers and other goods give an empty
        // list, which hides the panel.
        List<HeroInstance> ships = PromoSlot is null && Slot?.Item?.ItemData is EquipmentData item
            ? [.. Player.HeroCollection.Heroes.Where(ship => ItemHelper.IsItemRequired(ship, item))]
            : [];
        m_shipPanel.SetActive(ships.Count > 0);
        UIHelper.InitWidgets(m_ships, ships.Count, (index, card) =>
        {
            card.SetContent(ships[index]);
            card.OnSearchOpen = Hide;
        });
        // The list may be shorter than the last one, so the scroll starts afresh.
        m_shipScroll.ResetPosition();
    }

    private void PreviewSkin()
    {
        if (m_item.GetItemData() is not HeroSkinData skin || HeroInstance.Create(skin.HeroId, 1) is not { } ship)
            return;

        // The skin goes on an instance created for the preview, not on the ship in the player's
        // collection.
        ship.SkinIndex = skin.SkinIndex;
        ShipSkinWindow.ShowShipPreview(ship, showGoTo: false);
    }
}
