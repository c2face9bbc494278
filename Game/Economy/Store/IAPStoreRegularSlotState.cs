// Shell: the gold that the slot brings.
namespace Game.Economy;

/// <summary>The player's purchases of a gold pack, a subscription or a destroyer pack.</summary>
public sealed class IAPStoreRegularSlotState : IAPStoreSlotState
{
    public IAPStoreRegularSlot? SlotData => null;

    public override IAPSlotBase? SlotDataBase => null;

    /// <summary>The next purchase is the first.</summary>
    public bool IsFirstBonus => PurchaseCount == 0;

    public bool IsItemLimited => true;

    public int GetBaseGold() => 0;

    public int GetBonusGold() => 0;

    /// <summary>The gold that the subscription pays every day.</summary>
    public int GetSubscriptionGold() => 0;

    public int GetFirstBonusGold() => 0;

    public int GetVIPBonusGold() => 0;

    public int GetTotalGold() => 0;

    public int GetTotalBonusGold() => 0;

    public int GetDestroyerExp() => 0;

    /// <param name="currencyId">-1 means gold.</param>
    public int GetCurrency(ItemPack? item, int currencyId) => 0;

    public string GetContentDebugInfo(ItemPack? item) => "";
}
