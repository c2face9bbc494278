namespace Game.Modes;

// What can be bought for a season: the buff. Lives have a price, but nothing sells or spends them.
public sealed partial class ArenaState
{
    public bool IsBuffEnabled() => ArenaStateObserverTask.LeagueConfig?.BuffEnabled == true;

    /// <summary>The percent that each step adds.</summary>
    public int GetBuffValue() => ArenaConfig.Current.BuffValue;

    public bool BuffUpgradeAvailable() => ArenaBuff is not { } buff || buff.Multiplier < ArenaConfig.Current.BuffLimit;

    /// <summary>The price of the next step, which grows with those that were bought; null without valid data.</summary>
    public SyncPriceBase? GetBuffPrice()
    {
        if (League?.BuffPrice is not ResourcePrice price || ArenaBuff is not { Multiplier: > 0 and var steps })
            return League?.BuffPrice;
        return new ResourcePrice(price.Resource, (int)(price.Count * MathF.Pow(ArenaConfig.Current.BuffMult, steps)));
    }

    /// <summary>Adds a step to the season's buff. While the price isn't known, only a free one.</summary>
    public void AddBuff(bool forFree)
    {
        SyncPriceBase? price = GetBuffPrice();
        if (!BuffUpgradeAvailable() || (price == null && !forFree))
            return;

        EventBuilder report =
            EventManager.CreateBuffPurchaseDone(price == null ? [] : InnerPurchase.GetCost(price), (ArenaBuff?.Multiplier ?? 0) + 1);
        if (forFree)
            EventManager.Instance.Send(report);
        else if (!InnerPurchase.Pay(price!, report))
            return;

        if (ArenaBuff is { } buff)
            buff.Multiplier++;
        else
            ArenaBuff = new PlayerBuff { Multiplier = 1, Percent = GetBuffValue() };
    }

    /// <summary>Begins to count anew on the player's next day.</summary>
    public void UpdateLifePurchaseCount()
    {
        DateTime today = TimeManager.CurrentDate;
        if (LifePurchaseDate != today)
        {
            LifePurchaseDate = today;
            LifePurchaseCount = 0;
        }
    }

    public int GetMaxLifePurchaseCount() => ArenaConfig.Current.LifeVipToMaxPurchase.EvaluateAndRoundToInt(PlayerData.Current.VIPLevel);

    public bool HasPurchasedMaxLives()
    {
        UpdateLifePurchaseCount();
        return LifePurchaseCount >= GetMaxLifePurchaseCount();
    }

    public ResourcePrice GetLifePrice()
    {
        UpdateLifePurchaseCount();
        ArenaConfig config = ArenaConfig.Current;
        return new ResourcePrice(config.LifePurchaseCurrency, config.LifePurchaseToPrice.EvaluateAndRoundToInt(LifePurchaseCount + 1));
    }

    public bool CanPurchaseLife() => !HasPurchasedMaxLives() && GetLifePrice().CanCharge();
}
