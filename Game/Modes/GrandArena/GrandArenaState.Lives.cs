namespace Game.Modes;

// Each fight costs a life. A season begins with some, and more can be bought.
public sealed partial class GrandArenaState
{
    static GrandArenaState() => App.reset += () => OnLivesPurchased = null;

    public static Action? OnLivesPurchased { get; set; }

    /// <summary>The purchases that the player's VIP level allows in a season.</summary>
    public int GetMaxDailyPurchases() => ArenaConfig.VipToLifePurchaseCount.EvaluateAndRoundToInt(PlayerData.Current.VIPLevel);

    public ResourcePrice GetPurchasePrice() =>
        new(CurrencyType.Gold, ArenaConfig.PurchaseNumberToPrice.EvaluateAndRoundToInt(LivesPurchases + 1));

    public bool PurchaseLives()
    {
        if (LivesPurchases >= GetMaxDailyPurchases() || GetPurchasePrice().Charge().ResultType != CheckoutResultType.Success)
            return false;

        Lives += ArenaConfig.PurchaseLives;
        LivesPurchases++;
        Listeners.Tell(OnLivesPurchased);
        return true;
    }

    /// <summary>Lives that were bought and not spent stay.</summary>
    public void ResetLives()
    {
        Lives = Math.Max(Lives, ArenaConfig.Lives);
        LivesPurchases = 0;
    }

    public void ApplyInfo(GrandArenaInfo? info)
    {
        if (info == null || info.Season == Season)
            return;

        Season = info.Season;
        ResetLives();
    }
}
