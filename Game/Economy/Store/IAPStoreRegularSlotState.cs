using System.Text;

namespace Game.Economy;

/// <summary>The player's purchases of a gold pack, a subscription or a destroyer pack, and the gold that the next one brings.</summary>
public sealed class IAPStoreRegularSlotState : IAPStoreSlotState
{
    /// <summary>Bundles may hold more than this by luck; what they always hold lies above.</summary>
    private const int CHANCE_OF_CERTAIN_DROPS = 99;

    public IAPStoreRegularSlot? SlotData =>
        Config.Slots.Find(slot => slot.SlotId == SlotId) ?? Config.DestroyerSlots.Find(slot => slot.SlotId == SlotId);

    public override IAPSlotBase? SlotDataBase => SlotData;

    /// <summary>The next purchase is the first.</summary>
    public bool IsFirstBonus => PurchaseCount == 0;

    /// <summary>It can be bought once.</summary>
    public bool IsItemLimited => SlotData?.OneTimePurchase ?? true;

    private static int GoldId => CurrencyStorage.Const.GoldId;

    public int GetBaseGold() => GetCurrency(SlotData?.Item, GoldId);

    public int GetBonusGold() => GetCurrency(SlotData?.BonusItem, GoldId);

    /// <summary>The gold that the subscription pays every day.</summary>
    public int GetSubscriptionGold() => GetCurrency(SlotData?.SubscriptionItem, GoldId);

    public int GetFirstBonusGold() => IsFirstBonus ? GetCurrency(SlotData?.FirstBonusItem, GoldId) : 0;

    public int GetVIPBonusGold()
    {
        if (SlotData is not { VipBonusEnabled: true })
            return 0;

        // In single precision, as the table is: in double, 0.05 would lie a trace above itself, and 12.5 would be rounded up.
        float bonus = Config.VIPBonusCoeff.Evaluate(PlayerData.Current.VIPLevel) * GetBaseGold();
        return Math.Max(int.CreateSaturating(MathF.Round(bonus, MidpointRounding.ToEven)), 0);
    }

    /// <summary>With all that the days of a subscription will pay.</summary>
    public int GetTotalGold() => SlotData is { SlotType: IAPStoreSlotType.Subscription, SubscriptionDays: var days }
        ? Saturating.Add(GetTotalBonusGold(), Saturating.Multiply(GetSubscriptionGold(), days))
        : GetTotalBonusGold();

    public int GetTotalBonusGold() =>
        int.CreateSaturating((long)GetBaseGold() + GetBonusGold() + GetFirstBonusGold() + GetVIPBonusGold());

    public int GetDestroyerExp() => GetCurrency(SlotData?.Item, CurrencyStorage.Const.DestroyerExpCurrencyId);

    /// <summary>How much of a currency the pack gives for certain, bundles included.</summary>
    /// <param name="currencyId">-1 means gold.</param>
    public int GetCurrency(ItemPack? item, int currencyId)
    {
        int id = currencyId == ItemStorage.INVALID_ID ? GoldId : currencyId;
        if (item?.Id == id)
            return item.Count;
        if (item?.ItemData is not ItemBundleData { DropType: ItemDropType.Chance } bundle)
            return 0;

        long certain = bundle.Items.Where(entry => entry.ItemId == id && IsCertain(entry) && entry.MinCount == entry.MaxCount)
            .Sum(entry => (long)entry.MinCount);
        return int.CreateSaturating(certain * Math.Max(item.Count, 0));
    }

    /// <summary>What the pack gives besides gold, for developers.</summary>
    public string GetContentDebugInfo(ItemPack? item)
    {
        if (item?.ItemData is not { } data)
            return "Null";
        if (data is not ItemBundleData bundle)
            return item.Id == GoldId ? "" : $"{item.Count}x {data.Name}";
        if (bundle.DropType != ItemDropType.Chance)
            return "";

        var content = new StringBuilder();
        foreach (ItemDropData entry in bundle.Items.Where(entry => entry.ItemId != GoldId && entry.ItemData != null && IsCertain(entry)))
        {
            string count = entry.MinCount == entry.MaxCount ? $"{entry.MinCount}" : $"{entry.MinCount}~{entry.MaxCount}";
            content.Append(count).Append("x ").Append(entry.ItemData!.Name).Append('\n');
        }

        return content.ToString().TrimEnd('\n');
    }

    private static bool IsCertain(ItemDropData entry) => entry.Chance > CHANCE_OF_CERTAIN_DROPS;
}
