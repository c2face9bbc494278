// Shell: its configuration, unlocking, expiry and purchases.
namespace Game.Economy;

/// <summary>The player's state in one offer of the real-money store.</summary>
public sealed class IAPStoreOfferSlotState : IAPStoreSlotState
{
    /// <summary>The offer's time ran out.</summary>
    [Member(1), Key("hasExpired")] public bool HasExpired { get; set; }

    /// <summary>The offer is on sale.</summary>
    [Member(2), Key("isUnlocked")] public bool IsUnlocked { get; set; }

    /// <summary>The player has not seen the offer yet.</summary>
    [Member(3), Key("isNew")] public bool IsNew { get; set; }

    [Member(4), Key("lastUnlockTs")] public int LastUnlockTimestamp { get; set; }
    [Member(5), Key("lastExpTs")] public int LastExpiredTimestamp { get; set; }

    /// <summary>What was chosen for this player when the offer began.</summary>
    [Member(6), Key("intelItems")] public List<SecureItemPack>? IntelOfferItems { get; set; }

    [Member(7), Key("requiredCurrency")] public CurrencyType RequiredCurrency { get; set; } = CurrencyType.ClanBossLife;

    /// <summary>How much of the currency the offer still waits for.</summary>
    [Member(8), Key("requiredCurrencyValue")] public int RequiredCurrencyValue { get; set; } = -1;

    public IAPStoreOfferSlot? SlotData => null;

    public override IAPSlotBase? SlotDataBase => null;

    public string TimerId => Source.Offer.ToString() + SlotId;

    /// <summary>The player can buy it now.</summary>
    public bool IsAvailable => false;

    public void SetUnlocked()
    {
    }

    public void UpdateTimer()
    {
    }

    public void CheckCurrencyValue(CurrencyType currency, int count)
    {
        if (currency == RequiredCurrency)
            RequiredCurrencyValue = Math.Max(RequiredCurrencyValue - count, 0);
    }
}
