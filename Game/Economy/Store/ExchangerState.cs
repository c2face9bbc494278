namespace Game.Economy;

/// <summary>The exchanger sells silver for gold. Each exchange of a day costs more, and their number grows with the VIP level.</summary>
public sealed class ExchangerState
{
    private const Source TIMER_SOURCE = Source.Exchanger;

    public static ExchangerState Instance => PlayerData.Current.ExchangerState;

    /// <summary>The exchanges since the game day began.</summary>
    [Member(1), Key("counter")] public int Counter { get; set; }

    private static ExchangerData Config => GeneralData.Current.Exchanger;

    /// <summary>How many exchanges a day the player has.</summary>
    public int GetMaxCount() => Config.VipToItemCount.EvaluateAndRoundToInt(PlayerData.Current.VIPLevel);

    public bool IsInStock() => Counter < GetMaxCount();

    /// <summary>What an exchange gives, and for how much gold.</summary>
    /// <param name="counter">The exchanges before it on the same day.</param>
    public ItemPackWithPrice PrepareItemPackForExchanger(int counter) => new(
        CurrencyStorage.GetResourceId(CurrencyType.Silver), Config.CountToSilver.EvaluateAndRoundToInt(counter),
        new ResourcePrice(CurrencyType.Gold, Config.CountToGold.EvaluateAndRoundToInt(counter)));

    public bool CanExchange() => IsInStock() && PrepareItemPackForExchanger(Counter).Price.CanCharge();

    public bool Exchange()
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (!CanExchange())
            return false;

        ItemPackWithPrice offer = PrepareItemPackForExchanger(Counter);
        List<SecureItemPack> goods = ItemHelper.Process(offer);
        if (!InnerPurchase.Pay(offer.Price, "silver_exchange", goods))
            return false;

        Counter++;
        PlayerData.Current.Inventory.AddRange(goods);
        GameEventManager.SendEvent(new ExchangerUsedEvent());
        return true;
    }

    public void UpdateTimer()
    {
        TimerManager.AddOrUpdateDailyTimer(TIMER_SOURCE, TimeManager.NextDayStart);
        TimerManager.Handlers.RemoveCompletedHandler(TIMER_SOURCE, OnTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(TIMER_SOURCE, OnTimerCompleted);
    }

    private static void OnTimerCompleted(CompletedTimerData data)
    {
        KzLog.Info("Cooldown for exchanger store has run out");
        Instance.Counter = 0;
        Instance.UpdateTimer();
    }
}
