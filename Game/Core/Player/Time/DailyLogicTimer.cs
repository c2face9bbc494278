namespace Game.Core;

/// <summary>Announces each new game day and each new UTC day, once however long the player was away.</summary>
public static class DailyLogicTimer
{
    public static event Action? OnDayStart;
    public static event Action? OnDayStartGMT0;

    /// <summary>Once a second, with the seconds until the next game day.</summary>
    public static event Action<int>? Tick;

    public static event Action<int>? TickGMT0;

    /// <summary>What the next <see cref="TickGMT0"/> will say, for whoever opens before it comes.</summary>
    public static int SecondsLeftGMT0 => (int)(TimeManager.NextDayStartGMT0 - TimeManager.CurrentDateTimeGMT0).TotalSeconds;

    public static void Init()
    {
        UpdateTimer();
        UpdateTimerGMT0();
    }

    public static void UpdateTimer() => Arm(Source.DailyLogic, TimeManager.NextDayStart, StartDay, CountDown);

    public static void UpdateTimerGMT0() =>
        Arm(Source.DailyLogicGMT0, TimeManager.NextDayStartGMT0.AddSeconds(PlayerData.Current.TimeZone), StartDayGMT0, CountDownGMT0);

    private static void Arm(Source source, DateTime nextStart, CompletedTimerNotifier onCompleted, TickTimerNotifier onTick)
    {
        TimerManager.AddOrUpdateDailyTimer(source, nextStart);
        TimerManager.Handlers.RemoveCompletedHandler(source, onCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(source, onCompleted);
        TimerManager.Handlers.RemoveTickHandler(source, onTick);
        TimerManager.Handlers.AppendTickHandler(source, onTick);
    }

    private static void StartDay(CompletedTimerData data)
    {
        Listeners.Tell(OnDayStart);
        UpdateTimer();
    }

    private static void StartDayGMT0(CompletedTimerData data)
    {
        Listeners.Tell(OnDayStartGMT0);
        UpdateTimerGMT0();
    }

    private static void CountDown(string id) =>
        Listeners.Tell(Tick, (int)(TimeManager.NextDayStart - TimeManager.CurrentDateTime).TotalSeconds);

    private static void CountDownGMT0(string id) =>
        Listeners.Tell(TickGMT0, SecondsLeftGMT0);
}
