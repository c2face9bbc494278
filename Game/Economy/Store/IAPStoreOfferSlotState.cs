// Shell: its base class, unlocking, expiry and purchases.
namespace Game.Economy;

/// <summary>The player's state in one offer of the real-money store.</summary>
public sealed class IAPStoreOfferSlotState
{
    [Member(7), Key("requiredCurrency")] public CurrencyType RequiredCurrency { get; set; } = CurrencyType.ClanBossLife;

    /// <summary>How much of the currency the offer still waits for.</summary>
    [Member(8), Key("requiredCurrencyValue")] public int RequiredCurrencyValue { get; set; } = -1;

    public void CheckCurrencyValue(CurrencyType currency, int count)
    {
        if (currency == RequiredCurrency)
            RequiredCurrencyValue = Math.Max(RequiredCurrencyValue - count, 0);
    }
}
