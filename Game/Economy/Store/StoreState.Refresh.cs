namespace Game.Economy;

/// <content>New stock: by itself when its time has come, or at once for a price that grows.</content>
public sealed partial class StoreState
{
    private const Source TIMER_SOURCE = Source.RandomStore, LIFETIME_SOURCE = Source.StoreLifetimeRestricted;

    public string? TimerId => IsInit ? TIMER_SOURCE + StoreId : null;

    /// <summary>The timer that runs until a shop of limited time closes.</summary>
    public string? LifetimeTimerId => IsInit ? LIFETIME_SOURCE + StoreId : null;

    /// <summary>What the next refresh costs.</summary>
    public ResourcePrice GetRefreshPrice() => Config is { } config
        ? new ResourcePrice(config.RefreshCurrency, config.RefreshToPrice.EvaluateAndRoundToInt(RefreshCount + 1))
        : new ResourcePrice();

    public bool PurchaseRefresh()
    {
        if (Config is not { CanRefresh: true, IsOpen: true })
            return false;

        ResourcePrice price = GetRefreshPrice();
        EventBuilder? report = ShopType == null ? null : EventManager.CreateActivityRefreshed(ShopType, InnerPurchase.GetCost(price));
        if (!InnerPurchase.Pay(price, report))
            return false;

        Refresh(resetTimer: true);
        RefreshCount++;
        return true;
    }

    /// <summary>Takes everything off the shelves. What the player has unlocked stays so.</summary>
    /// <param name="resetTimer">The time until the next refresh begins anew.</param>
    public bool Refresh(bool resetTimer)
    {
        Slots.Clear();
        if (resetTimer && TimerId is { } id)
            TimerManager.RemoveTimer(id);
        UpdateTimer();
        return true;
    }

    public void UpdateTimer()
    {
        if (Config is not { } config)
        {
            KzLog.Error($"No config for store {StoreId}!");
            return;
        }

        bool isDaily = config.RefreshType == StoreRefreshType.Daily;
        if (TimersInfo.GetTimer(TimerId!) is { } timer && timer.GotPerk(Perk.Scheduled) != isDaily)
            TimerManager.RemoveTimer(TimerId!);
        if (isDaily)
            TimerManager.AddOrUpdateDailyTimer(TIMER_SOURCE, TimeManager.NextDayStart, TimerId);
        else
            TimerManager.AddOrUpdateCyclicTimer(TIMER_SOURCE, config.RefreshTimer, TimerId);
        TimerManager.Handlers.RemoveCompletedHandler(TIMER_SOURCE, OnTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(TIMER_SOURCE, OnTimerCompleted);

        // Made anew, because a timer that is merely given another length would not follow a closing time that was put off.
        TimerManager.RemoveTimer(LifetimeTimerId!);
        if (config is { TimeLimited: true, LifetimeLeft: { TotalSeconds: >= 1 } left })
            TimerManager.AddOrUpdateSimpleTimer(LIFETIME_SOURCE, int.CreateSaturating(left.TotalSeconds), LifetimeTimerId);
    }

    private static void OnTimerCompleted(CompletedTimerData data)
    {
        string source = TIMER_SOURCE.ToString();
        if (!data.id.StartsWith(source, StringComparison.Ordinal)
            || !s_idToStore.TryGetValue(data.id[source.Length..], out StoreState? store))
            return;

        KzLog.Info($"Cooldown for {store.StoreId} has run out");
        store.Refresh(resetTimer: false);
        store.RefreshCount = 0;
    }
}
