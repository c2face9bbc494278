namespace Game.Economy;

/// <content>The special offer of the day, which can be bought again and again.</content>
public sealed partial class StoreState
{
    [Member(4), Key("psl")] private StorePromoSlotState m_promoSlotState = new();

    public StorePromoSlotState GetPromoSlot()
    {
        UpdatePromoSlot();
        return m_promoSlotState;
    }

    /// <summary>Rolls the offer of a new day. A shop that has none keeps yesterday's.</summary>
    public void UpdatePromoSlot()
    {
        int day = StorePromoSlotState.Today;
        if (m_promoSlotState.Date >= day)
            return;

        if (Config?.PromoSlots is [{ Item: { Count: > 0, ItemData: not null } item }, ..])
        {
            m_promoSlotState.Items = ItemHelper.Process(stackSame: false, item);
            m_promoSlotState.Price = item.Price;
        }

        m_promoSlotState.Date = day;
    }

    public bool PurchasePromo(out List<SecureItemPack>? items)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        items = null;
        StorePromoSlotState promo = GetPromoSlot();
        List<SecureItemPack> goods = promo.Items.ConvertAll(pack => pack.Clone());
        if (!IsOpen || goods.Count == 0 || !InnerPurchase.Pay(promo.Price, PromoShopType, goods))
            return false;

        Player.Inventory.AddRange(goods);
        GameEventManager.SendEvent(new ItemBoughtEvent(goods));
        items = goods;
        return true;
    }
}
