/*
 * Fills a sale window from the packs in Data: the first hero ticket among them becomes a ship that
 * feeds the model, the texts and the four module widgets, and each pack gets a reward card. The
 * base class decides when UpdateContent runs and handles buttons, price and countdown. The lights
 * behind ship cards come from a pool and are cleared before each refill and after hiding. Looking
 * at a skin's tooltip hides the window, and the end of that tooltip's task opens it again with the
 * same Data.
 */
namespace Game.UI;

/// <summary>
/// Sells a ship of the VIP store: the ship itself, its modules, what comes with it, and the Patron level that it leads to.
/// </summary>
public sealed class VipStoreShipPurchaseWindow : VipStoreSaleWindow
{
    private readonly PooledEffects m_lights = new(PooledEffects.SILVER);

    [Serialize] private UILabel m_shipDesc = null!, m_shipPower = null!, m_vipLevelUp = null!;
    [Serialize] private ShipRankWidget m_shipRank = null!;
    [Serialize] private Sprite m_fraction = null!;
    [Serialize] private List<BattlepassRewardWidget> m_contentRewards = [];
    [Serialize] private SceneObject m_vipGroup = null!;
    [Serialize] private ModuleWidgetBase m_activeModule = null!, m_passiveModule = null!, m_autoAttackModule = null!,
        m_defenseModule = null!;

    /// <summary>Shines behind the card of the ship.</summary>
    [Serialize] private SceneObject m_lightTemplate = null!;

    protected override bool HidesEndedTimer => true;

    public override void UpdateContent()
    {
        if (Data is not { } data)
            return;

        // Needs both a ticket among the packs and base data for the ship made from it. If either
        // is lacking, the ship's part is left untouched while the cards, price and timer below are
        // still filled.
        if (data.Items.Select(pack => pack.ItemData).OfType<HeroTicketData>().FirstOrDefault() is { } ticket
            && HeroInstance.Create(ticket) is { BaseData: { } design } ship)
        {
            ShowShip(ship);
            m_shipDesc.text = design.Desc;
            m_shipRank.SetRank(ship);
            m_fraction.ShowIcon(design.Faction?.Icon);
            m_fraction.color = design.Faction?.Color ?? Color.white;
            m_shipPower.text = Figures.Grouped((long)HeroPower.GetPower([ship]));
            m_activeModule.SetContent(ship, ModuleType.Active);
            m_passiveModule.SetContent(ship, ModuleType.Passive);
            m_autoAttackModule.SetContent(ship, ModuleType.Auto);
            m_defenseModule.SetContent(ship, ModuleType.Protection);
        }

        // UpdateContent can run repeatedly, so the old lights go first; otherwise each refill
        // would add another to the card of the ship.
        m_lights.Clear();
        UIHelper.InitWidgets(m_contentRewards, data.Items.Count, (index, card) =>
        {
            if (data.Items[index].ItemData is HeroTicketData)
                m_lights.Add(m_lightTemplate, card.transform);
            card.UpdateContent(new SecureItemPack(data.Items[index]));
            card.OnTooltipOpen = TooltipOpenCallback;
        });
        SetupPrice();
        UpdateTimer();
        UpdateVipPrediction();
        ApplyTables();
    }

    public void UpdateVipPrediction()
    {
        int level = PlayerData.Current.VIPLevel;
        // Without Data or a pack of VIP points the prediction equals the present level, which
        // hides the group. At level 3, a prediction of 5 shows the group with 3 and 5, while a
        // prediction of 3 hides it.
        int next = Data?.Items.Find(pack => pack.Id == CurrencyStorage.Const.VipPointsId) is { } points
            ? PlayerData.Current.GetVIPLevelPrediction(points.Count)
            : level;
        m_vipGroup.SetActive(next != level);
        m_vipLevelUp.SetTextById("StoreOffers_VIPPrediction_new", level, next);
    }

    protected override void OnAfterHide() => m_lights.Clear();

    [Sample]
    private static void Typical(VipStoreShipPurchaseWindow window) => window.Data = VipStorePurchaseDataWrapper.Create(
        GeneralData.Current.IAPStore.OfferSlots.First(slot => SlotChecker.TryGetShipId(slot, out _, out _)), withTimer: false);

    /// <summary>A skin is shown on a ship, for which this window makes room.</summary>
    private void TooltipOpenCallback(ItemWidget itemWidget, WindowTask windowTask)
    {
        if (itemWidget.GetItemData() is not HeroSkinData || Data is not { } data)
            return;

        // The callback holds the local data, so the reopened window keeps the same price, timer
        // and delegates. Hide is called directly, not PlayerCloseIntent, so that OnCloseIntent
        // does not run while the tooltip is up.
        windowTask.OnCompletedCallback += _ => VipStoreOpenShipSellWindowTask.Open(data);
        Hide();
    }
}
