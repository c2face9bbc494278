namespace Game.Core;

/// <summary>
/// Puts timers into the player's record and takes them out. A null id stands for the source's name; a timer takes the place of one with its
/// id. While the time is not known, a timer is only noted, and <see cref="TimerManager"/> makes it later.
/// </summary>
public static class TimersContainer
{
    private static PlayerData Player => PlayerData.Current;

    public static void AddTimer(Source source, int length, Perk mask, string? id = null)
    {
        if (mask.HasFlag(Perk.Scheduled))
            throw new NotImplementedException($"A timer with {mask} needs the time of its schedule");

        Add(new PostponedTimerRequest { source = source, mask = mask, cycleLength = length }, id);
    }

    /// <summary>Fires when the clock next shows this time of day, and then at every check until its owner moves or removes it.</summary>
    public static void AddScheduledTimer(Source source, DateTime scheduledTime, string? id = null) =>
        Add(new PostponedTimerRequest { source = source, mask = Perk.Scheduled, scheduledDate = scheduledTime }, id);

    /// <summary>Fires when the clock next shows this time of day, and then after every cycle.</summary>
    public static void AddScheduledCycledTimer(Source source, DateTime scheduledTime, int cycleLength, string? id = null) => Add(
        new PostponedTimerRequest
        {
            source = source, mask = Perk.Scheduled | Perk.Cyclic, scheduledDate = scheduledTime, cycleLength = cycleLength,
        },
        id);

    public static void AddTimer(string id, Timer timer) => Player.Timers[id] = timer;

    /// <summary>Also forgets its completion that nobody has heard of, and whatever was noted for later.</summary>
    public static void RemoveTimer(string id)
    {
        Player.Timers.Remove(id);
        Player.TimerNotifications.Remove(id);
        Player.TimerRequests.RemoveAll(request => request.id == id);
    }

    public static Timer? GetTimer(string id) => Player.Timers.GetValueOrDefault(id);

    /// <summary>Makes the timers that were noted, in their order, so that the last one with an id stands.</summary>
    internal static void CreatePostponed()
    {
        if (Player.TimerRequests.Count == 0)
            return;

        Player.TimerRequests.ForEach(request => AddTimer(request.id, request.CreateTimer()));
        Player.TimerRequests.Clear();
    }

    private static void Add(PostponedTimerRequest request, string? id)
    {
        request.id = id ?? request.source.ToString();
        if (TimeManager.IsCorrect)
            AddTimer(request.id, request.CreateTimer());
        else
            Player.TimerRequests.Add(request);
    }
}
