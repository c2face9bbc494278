namespace Game.Core;

/// <summary>Grows a currency by one per cycle up to a cap, also while the game is closed. At the cap the timer rests.</summary>
public sealed class CyclicResourceRegen(Source source, CurrencyType resource)
{
    public static CyclicResourceRegen ModuleUpgradePointRegen { get; } = new(Source.ModuleUpgrade, CurrencyType.ModuleUpgradePoints);

    public Source Source => source;
    public CurrencyType Resource => resource;
    public string TimerId { get; } = source.ToString();

    /// <summary>The seconds of one cycle.</summary>
    public int Duration { get; set; }

    public int MaxCount { get; set; }
    public int Count => PlayerData.Current.Inventory.GetResource(resource);
    public bool IsFull => Count >= MaxCount;
    public int SecondsLeft => TimersInfo.SecondsLeftOnTimer(TimerId);
    public string SecondsLeftFormatted => TimeFormatter.GetTimerString(SecondsLeft - 1);
    public int SecondLeftTillFullRegen => IsFull ? 0 : SecondsLeft + Duration * (MaxCount - Count - 1);

    public static void Init()
    {
        PlayerData.OnVIPExpChanged -= FollowVIPLevel;
        PlayerData.OnVIPExpChanged += FollowVIPLevel;
        Inventory.OnChanged -= ModuleUpgradePointRegen.UpdateTimer;
        Inventory.OnChanged += ModuleUpgradePointRegen.UpdateTimer;
        UpdateModuleUpgradePointLimit();
    }

    public static void UpdateAllTimers() => UpdateModuleUpgradePointLimit();

    /// <summary>Takes cycle and cap from the configuration, the VIP level and running promotions.</summary>
    public static void UpdateModuleUpgradePointLimit()
    {
        UpgradeConfig config = GeneralData.Current.UpgradeConfig;
        CyclicResourceRegen regen = ModuleUpgradePointRegen;
        regen.Duration = (int)(config.MUP_TimerCycle / GameplayEventHelper.GetPromotionBoost(promotion => promotion.ModulePointRegenBoost));
        regen.MaxCount = config.MUP_VipToLimit.EvaluateAndRoundToInt(PlayerData.WorkingCopy?.VIPLevel ?? 0);
        regen.UpdateTimer();
    }

    public void UpdateTimer()
    {
        if (source == Source.None || Duration <= 0 || MaxCount <= 0)
        {
            KzLog.Warning($"Timer has invalid parameters {source}, {resource}, {Duration}, {MaxCount}");
            return;
        }

        // A record that is still being made has an inventory, and its changes are heard here too.
        if (PlayerData.WorkingCopy == null)
            return;

        if (IsFull)
            TimerManager.RemoveTimer(TimerId);
        else
            TimerManager.AddOrUpdateCyclicTimer(source, Duration, TimerId);
        TimerManager.Handlers.RemoveCompletedHandler(source, OnTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(source, OnTimerCompleted);
    }

    private static void FollowVIPLevel(int before, int now) => UpdateModuleUpgradePointLimit();

    private void OnTimerCompleted(CompletedTimerData data)
    {
        int cycles = (data as CycledTimerData)?.times ?? 1;
        int added = Math.Clamp(MaxCount - Count, 0, cycles);
        KzLog.Info($"Regenerated {added} of the resource '{resource}' by timer");
        PlayerData.Current.Inventory.AddResource(resource, added);
        UpdateTimer();
    }
}
