/*
 * Keeps at most one timer for each chest and refills the free openings when it completes.
 * UpdateTimers is the way in, called after a single purchase and again by OnTimerCompleted, so
 * each refill also settles the next timer. Free openings are written to the position's own state,
 * from which GetState copies them to an event's.
 */
using System.Globalization;

namespace Game.Economy;

/// <content>Free openings come back after some time, or every day.</content>
public sealed partial class Containers
{
    public const Source TIMER_SOURCE = Source.Containers;

    private static readonly ContainerPosition[] s_positions =
        [ContainerPosition.Left, ContainerPosition.Right, ContainerPosition.Event, ContainerPosition.Skin];

    /// <summary>The free openings of all chests.</summary>
    public int FreeCount => s_positions.Sum(pos => GetState(pos, ignoreEvents: false).FreeCount);

    /// <summary>The timer of the free chest at that place.</summary>
    public static string GetTimerId(ContainerPosition pos) => $"{TIMER_SOURCE}{(int)pos}";

    /// <summary>
    /// Reverses GetTimerId: "Containers2" gives the position with number 2. The cast accepts any
    /// number, so the result may be a place without a chest.
    /// </summary>
    public static ContainerPosition GetPositionByTimerId(string id)
    {
        string source = TIMER_SOURCE.ToString();
        if (!id.StartsWith(source, StringComparison.Ordinal))
            return ContainerPosition.Invalid;
        return int.TryParse(id.AsSpan(source.Length), CultureInfo.InvariantCulture, out int pos)
            ? (ContainerPosition)pos
            : ContainerPosition.Invalid;
    }

    /// <summary>Moves the contents on whose time has come, and starts or stops the timers.</summary>
    public void UpdateTimers()
    {
        foreach (ContainerPosition pos in s_positions)
            UpdateTimer(pos);
        // Removed first so that repeated calls leave the handler registered once, at the front.
        TimerManager.Handlers.RemoveCompletedHandler(TIMER_SOURCE, OnTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(TIMER_SOURCE, OnTimerCompleted);
    }

    private static void OnTimerCompleted(CompletedTimerData data)
    {
        ContainerPosition pos = GetPositionByTimerId(data.id);
        if (!s_positions.Contains(pos))
            return;

        KzLog.Info($"Cooldown for container {pos} has run out");
        // Sets the count instead of adding to it, so unused free openings don't pile up.
        Instance.GetState(pos, ignoreEvents: true).FreeCount = Instance.GetConfig(pos).FreeCount;
        Instance.UpdateTimers();
    }

    private void UpdateTimer(ContainerPosition pos)
    {
        ContainerState state = GetState(pos, ignoreEvents: false);
        // Has to precede GetConfig, which picks the configuration by the rotation's current
        // content.
        state.ConfigRotationState.Initialize(GetRotationConfig(pos), GetFallbackId(pos));
        ContainerConfig config = GetConfig(pos);
        string id = GetTimerId(pos);
        bool isDaily = config.RefreshType == ContainerRefreshType.Daily;
        // A timer of the other kind, left from a configuration with another refresh type, must go
        // before the right one is set.
        if (TimersInfo.GetTimer(id) is { } timer && timer.GotPerk(Perk.Scheduled) != isDaily)
            TimerManager.RemoveTimer(id);
        // A daily timer runs even while free openings are left; a cooldown runs only when none
        // are.
        if (isDaily)
            TimerManager.AddOrUpdateDailyTimer(TIMER_SOURCE, TimeManager.NextDayStart, id);
        else if (state.FreeCount < 1 && config.Cooldown > 0)
            TimerManager.AddOrUpdateSimpleTimer(TIMER_SOURCE, config.Cooldown, id);
        else
            TimerManager.RemoveTimer(id);
    }
}
