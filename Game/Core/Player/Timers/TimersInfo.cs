namespace Game.Core;

/// <summary>Questions about the player's timers. An id without a timer answers 0 or false.</summary>
public static class TimersInfo
{
    private static Dictionary<string, Timer> Timers => PlayerData.Current.Timers;

    public static Timer? GetTimer(string id) => Timers.GetValueOrDefault(id);

    public static List<string> GetAllBySource(Source source) =>
        [.. Timers.Where(entry => entry.Value.source == source).Select(entry => entry.Key)];

    public static bool TimerExists(string? id) => id != null && Timers.ContainsKey(id);

    public static bool NotificationExists(string id) => PlayerData.Current.TimerNotifications.ContainsKey(id);

    public static int SecondsLeftOnTimer(string id) => Math.Max(GetTimer(id)?.TimeLeft ?? 0, 0);

    public static int GetLength(string id) => GetTimer(id)?.lengthSec ?? 0;
}
