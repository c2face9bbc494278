/*
 * Drives the timers from a frame callback: each check first creates the postponed timers, then
 * sends ticks, then turns what has run out into notifications and delivers them. Timers and
 * notifications both live in the player record, so a completion whose source has no handler stays
 * queued there and is tried again at the next check. Timer does the arithmetic of cycles; the
 * methods here decide when a timer may be changed, reported or dropped.
 */
namespace Game.Core;

/// <summary>
/// Checks the player's timers once a second and tells their sources' handlers. While the player is being logged in again it rests, and then
/// catches up. A null id stands for the source's name.
/// </summary>
public sealed class TimerManager : Component
{
    private const double CHECK_PERIOD = 1;

    private static TimerManager? s_instance;

    private double m_lastCheck;

    public static TimerHandlersManager Handlers { get; private set; } = new();

    private static Dictionary<string, Timer> Timers => PlayerData.Current.Timers;
    private static Dictionary<string, PostponedTimerNotification> Notifications => PlayerData.Current.TimerNotifications;

    /// <summary>
    /// A missing session does not hinder the checks, but one that is no longer valid does. Without
    /// a correct time, device time would decide what has run out.
    /// </summary>
    private static bool CanCheck =>
        PlayerData.WorkingCopy != null && TimeManager.IsCorrect && GameCore.Instance?.Session is null or { IsValid: true };

    /// <summary>Starts the checks, and forgets all handlers.</summary>
    public static void Init()
    {
        if (s_instance == null)
            s_instance = new SceneObject(nameof(TimerManager)) { keep = true }.Add<TimerManager>();
        s_instance.enabled = true;
        // Handlers registered before this call are lost, so sources must register after it.
        Handlers = new TimerHandlersManager();
    }

    /// <summary>Stops the checks until <see cref="Init"/>.</summary>
    public static void OnRestart()
    {
        if (s_instance != null)
            s_instance.enabled = false;
    }

    public static void AddTimer(Source src, int length, Perk mask, string? id = null) => TimersContainer.AddTimer(src, length, mask, id);

    public static bool AddOrUpdateSimpleTimer(Source src, int length, string? id = null) =>
        AddOrUpdate(src, length, Perk.None, id ?? src.ToString());

    public static bool AddOrUpdateCyclicTimer(Source src, int length, string? id = null) =>
        AddOrUpdate(src, length, Perk.Cyclic, id ?? src.ToString());

    /// <summary>
    /// Updates only a timer whose length is exactly one day. An update also needs a moment that is
    /// not past, because SetTimerScheduledTime refuses earlier ones.
    /// </summary>
    public static bool AddOrUpdateDailyTimer(Source src, DateTime scheduledTime, string? id = null)
    {
        id ??= src.ToString();
        if (Timers.TryGetValue(id, out Timer? timer))
        {
            return timer.lengthSec == DailyTimeLimit.SECONDS_IN_DAY
                ? SetTimerScheduledTime(id, scheduledTime)
                : Refuse($"Can't update a daily timer id={id}");
        }

        AddScheduledCycledTimer(src, scheduledTime, Cycle.Daily, id);
        return true;
    }

    public static void AddScheduledCycledTimer(Source src, DateTime scheduledTime, Cycle cycle, string? id = null)
    {
        if (cycle != Cycle.Daily)
            throw new NotImplementedException($"Case for {cycle} not implemented");

        AddScheduledCycledTimer(src, scheduledTime, DailyTimeLimit.SECONDS_IN_DAY, id);
    }

    public static void AddScheduledCycledTimer(Source src, DateTime scheduledTime, int cycleLength, string? id = null) =>
        TimersContainer.AddScheduledCycledTimer(src, scheduledTime, cycleLength, id);

    public static bool SetTimerCycleLength(string id, int cycleLength)
    {
        if (!Timers.TryGetValue(id, out Timer? timer))
            return false;
        if (timer.GotPerk(Perk.Scheduled))
            return Refuse($"Failed to update a timer cycle length id={id}, perk={timer.mask}");

        // With 400 of 600 seconds gone, a new length of 300 keeps the 200 seconds left, while a
        // new length of 100 starts a full cycle now.
        if (timer.lengthSec != cycleLength)
            timer.ChangeLength(cycleLength);
        return true;
    }

    public static bool SetTimerScheduledTime(string id, DateTime scheduledTime)
    {
        if (!Timers.TryGetValue(id, out Timer? timer))
            return false;
        if (!timer.GotPerk(Perk.Scheduled) || scheduledTime < TimeManager.CurrentDateTime)
            return Refuse($"Can't change scheduled time of timer {id}");

        // Must come before the new schedule is written, since the count is worked out from the old
        // one. Afterwards those completions survive only in legacyCycles.
        timer.legacyCycles = timer.CyclesCount;
        timer.scheduledTs = TimeConverter.ConvertDateTimeToUnixTime(scheduledTime);
        timer.startTS = TimeManager.CurrentTime;
        return true;
    }

    /// <summary>Also drops a completion of the timer that has not been delivered.</summary>
    public static bool RemoveTimer(string id)
    {
        if (!TimersInfo.TimerExists(id))
            return false;

        TimersContainer.RemoveTimer(id);
        return true;
    }

    /// <summary>Reports what has run out, most overdue first, without waiting for the next check.</summary>
    public static void ForceNotifications()
    {
        if (!CanCheck || !HasNews())
            return;

        // All completions are queued before any handler runs, so that new ones and those still
        // waiting are sorted together. Both loops go over copies, because queueing and delivering
        // remove entries from the dictionaries.
        foreach ((string id, Timer timer) in Timers.Where(entry => IsDue(entry.Value)).ToList())
            QueueCompletion(id, timer);
        // The smallest time left comes first: -50 is told before -3.
        foreach (string id in Notifications.OrderBy(entry => entry.Value.data.timeLeft).Select(entry => entry.Key).ToList())
            Deliver(id);
    }

    protected override void OnFrame()
    {
        if (Time.real - m_lastCheck < CHECK_PERIOD)
            return;

        // Set even if the check is then refused, so a blocked manager tries again a second later
        // and not in every frame.
        m_lastCheck = Time.real;
        if (!CanCheck)
            return;

        TimersContainer.CreatePostponed();
        using var ids = new Borrowed<string>();
        // A copy of the ids, since a tick handler may add or remove timers.
        ids.list.AddRange(Timers.Keys);
        foreach (string id in ids.list)
        {
            // Looked up again because an earlier handler in this loop may have removed it.
            if (Timers.TryGetValue(id, out Timer? timer))
                Listeners.Tell(Handlers.TickHandlers.GetValueOrDefault(timer.source), id, static (handler, told) => handler(told));
        }

        ForceNotifications();
    }

    /// <summary>
    /// A timer whose length or schedule was changed can owe old cycles while its running one is not
    /// over.
    /// </summary>
    private static bool IsDue(Timer timer) => timer.Completed || timer.legacyCycles > 0;

    /// <summary>Nearly every check finds nothing, and then it must leave no garbage: it also runs during a battle.</summary>
    private static bool HasNews()
    {
        foreach (Timer timer in Timers.Values)
        {
            if (IsDue(timer))
                return true;
        }

        return Notifications.Count > 0;
    }

    /// <summary>
    /// The source and mask count only for a new id; an existing timer keeps its own and changes
    /// nothing but its length. A scheduled one is refused.
    /// </summary>
    private static bool AddOrUpdate(Source src, int length, Perk mask, string id)
    {
        if (Timers.ContainsKey(id))
            return SetTimerCycleLength(id, length);

        TimersContainer.AddTimer(src, length, mask, id);
        return true;
    }

    private static bool Refuse(string reason)
    {
        KzLog.Error(reason);
        return false;
    }

    private static void QueueCompletion(string id, Timer timer)
    {
        // These values must be read before the timer is reset below. With a start of 1000, a
        // length of 100 and the time at 1250, a cyclic timer reports 2 times and a time left of
        // -150.
        CompletedTimerData data = timer.mask == Perk.None ? new CompletedTimerData() : new CycledTimerData { times = timer.CyclesCount };
        data.id = id;
        data.startTS = timer.startTS;
        data.timeLeft = timer.TimeLeft;
        data.lengthSec = timer.lengthSec;

        // Cycles that nobody has heard of add up; of any other timer the latest completion says it all.
        if (timer.GotPerk(Perk.Cyclic) && data is CycledTimerData cycles
            && Notifications.GetValueOrDefault(id)?.data is CycledTimerData waiting)
        {
            // The merged report keeps the oldest start and sums the rest: 2 cycles waiting and 3
            // new ones are told once, as 5.
            cycles.startTS = waiting.startTS;
            cycles.times = waiting.times + cycles.times;
            cycles.timeLeft = waiting.timeLeft + cycles.timeLeft;
        }
        Notifications[id] = new PostponedTimerNotification { source = timer.source, data = data };

        // In the example of 1250 the start moves on to 1200, so 50 seconds of the next cycle
        // remain. Without this the same cycles would be reported again at the next check.
        if (timer.GotPerk(Perk.Cyclic))
            timer.ResetStartTime();
        else if (timer.GotPerk(Perk.Scheduled))
            timer.legacyCycles = 0;
        else
            Timers.Remove(id);
    }

    // Taken off the queue first: a handler that saves must not store the completion as still to be paid.
    private static void Deliver(string id)
    {
        // An earlier handler may have taken this completion away. Without a handler it stays in
        // the queue.
        if (Notifications.GetValueOrDefault(id) is not { } completion ||
            Handlers.CompletedHandlers.GetValueOrDefault(completion.source) is not { } handler)
            return;

        Notifications.Remove(id);
        Listeners.Tell(handler, completion.data, static (one, told) => one(told));
    }
}
