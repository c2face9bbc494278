/*
 * Sells refills of module upgrade points, limited per day by VIP level. The limit and price
 * queries first roll the stored day over, so a count from another day is never used there. Reset
 * checks, charges, grants the points and then counts the refill.
 */
namespace Game.Core;

/// <summary>Today's paid refills of module upgrade points.</summary>
public sealed class ModuleUpgradePointsState
{
    private const string SHOP_TYPE = "firmware_points";

    /// <summary>The day, in the player's time zone, that <see cref="ResetCount"/> belongs to.</summary>
    [Member(1), Key("curr_date"), Moment(nameof(TimeManager.CurrentDate))] public DateTime CurrentDate { get; set; }

    [Member(2), Key("reset_count")] public int ResetCount { get; set; }

    public static ModuleUpgradePointsState Instance => PlayerData.Current.MUP_State;

    private static UpgradeConfig Config => GeneralData.Current.UpgradeConfig;

    public void UpdateCurrentDate()
    {
        DateTime today = TimeManager.CurrentDate;
        if (today != CurrentDate)
        {
            CurrentDate = today;
            ResetCount = 0;
        }
    }

    public int GetMaxResetCount() => Config.MUP_VipToResetLimit.EvaluateAndRoundToInt(PlayerData.Current.VIPLevel);

    public bool HasRunOutOfResets()
    {
        UpdateCurrentDate();
        return ResetCount >= GetMaxResetCount();
    }

    public ResourcePrice GetResetPrice()
    {
        UpdateCurrentDate();
        // Prices the refill about to be bought: with none used today the curve is read at 1, after
        // two at 3.
        return new ResourcePrice(Config.MUP_ResetCurrency, Config.MUP_ResetToPrice.EvaluateAndRoundToInt(ResetCount + 1));
    }

    /// <summary>The points that a refill would bring: no more than fit under the regeneration cap.</summary>
    public int GetResetValue()
    {
        CyclicResourceRegen regen = CyclicResourceRegen.ModuleUpgradePointRegen;
        // With a cap of 20, 15 points held and a refill of 10, this gives 5; at or above the cap
        // it gives 0, and CanReset refuses.
        return Math.Min(Config.MUP_ResetValue, Math.Max(regen.MaxCount - regen.Count, 0));
    }

    public bool CanReset() => !HasRunOutOfResets() && GetResetValue() > 0 && GetResetPrice().CanCharge();

    public bool Reset()
    {
        if (!CanReset())
            return false;

        var points = new SecureItemPack(CurrencyStorage.Const.ModuleUpgradePointsId, GetResetValue());
        // A failed payment leaves both the points and the day's count untouched.
        if (!InnerPurchase.Pay(GetResetPrice(), SHOP_TYPE, [points]))
            return false;

        PlayerData.Current.Inventory.Add(points);
        ResetCount++;
        return true;
    }
}
