namespace Game.Economy;

/// <summary>
/// The player's state in one offer of the real-money store. It goes on sale when its condition holds, until it is bought or its time
/// runs out; after either it may go on sale again.
/// </summary>
public sealed class IAPStoreOfferSlotState : IAPStoreSlotState
{
    /// <summary>The offer's time ran out.</summary>
    [Member(1), Key("hasExpired")] public bool HasExpired { get; set; }

    /// <summary>The offer is on sale.</summary>
    [Member(2), Key("isUnlocked")] public bool IsUnlocked { get; set; }

    /// <summary>The player has not seen the offer yet.</summary>
    [Member(3), Key("isNew")] public bool IsNew { get; set; }

    [Member(4), Key("lastUnlockTs"), Moment(nameof(TimeManager.CurrentTime))] public int LastUnlockTimestamp { get; set; }
    [Member(5), Key("lastExpTs"), Moment(nameof(TimeManager.CurrentTime))] public int LastExpiredTimestamp { get; set; }

    /// <summary>What was chosen for this player when the offer went on sale.</summary>
    [Member(6), Key("intelItems")] public List<SecureItemPack>? IntelOfferItems { get; set; }

    [Member(7), Key("requiredCurrency")] public CurrencyType RequiredCurrency { get; set; } = CurrencyType.ClanBossLife;

    /// <summary>How much of the currency the offer still waits for.</summary>
    [Member(8), Key("requiredCurrencyValue")] public int RequiredCurrencyValue { get; set; } = -1;

    public IAPStoreOfferSlot? SlotData => Config.OfferSlots.Find(slot => slot.SlotId == SlotId);

    public override IAPSlotBase? SlotDataBase => SlotData;

    /// <summary>The timer that ends the offer.</summary>
    public string TimerId => Source.Offer.ToString() + SlotId;

    /// <summary>The player can buy it now.</summary>
    public bool IsAvailable => IsUnlocked && !HasExpired && !IsAsyncPending && SlotData is { IsValidTexture: true };

    public void SetUnlocked()
    {
        if (IsUnlocked)
            return;

        HasExpired = false;
        IsUnlocked = true;
        LastUnlockTimestamp = TimeManager.CurrentTime;
        IsNew = true;
        UpdateTimer();
    }

    public override void OnPurchased()
    {
        base.OnPurchased();
        IsUnlocked = false;
        UpdateTimer();
    }

    public void UpdateTimer()
    {
        TimerManager.Handlers.RemoveCompletedHandler(Source.Offer, OnTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(Source.Offer, OnTimerCompleted);
        if (!IsUnlocked || HasExpired || SlotData is not { IsTimeLimited: true } slot)
            TimerManager.RemoveTimer(TimerId);
        // One that ran out before the start still waits to be told.
        else if (!TimersInfo.TimerExists(TimerId) && !TimersInfo.NotificationExists(TimerId))
            TimerManager.AddTimer(Source.Offer, (int)(slot.TimeLimitHours * 60f * 60f), Perk.None, TimerId);
    }

    /// <summary>The player has gained some of a currency for which the offer may be waiting.</summary>
    public void CheckCurrencyValue(CurrencyType currency, int count)
    {
        if (currency == RequiredCurrency)
            RequiredCurrencyValue = Math.Max(RequiredCurrencyValue - count, 0);
    }

    /// <summary>Static, so that the offers of a record that has been replaced hear nothing.</summary>
    private static void OnTimerCompleted(CompletedTimerData data) =>
        IAPStoreState.Instance.OfferSlots.Find(offer => offer.TimerId == data.id)?.Expire();

    private void Expire()
    {
        HasExpired = true;
        IsUnlocked = false;
        LastExpiredTimestamp = TimeManager.CurrentTime;
    }
}
