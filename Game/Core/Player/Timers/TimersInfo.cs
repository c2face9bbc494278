using System.Globalization;

namespace Game.Core;

/// <summary>Questions about the player's timers. An id without a timer answers 0 or false.</summary>
public static class TimersInfo
{
    /// <summary>The seconds left while the time is not known.</summary>
    public const int INVALID_TIME = int.MaxValue;

    private static Dictionary<string, Timer> Timers => PlayerData.Current.Timers;

    public static Timer? GetTimer(string id) => TimersContainer.GetTimer(id);

    public static List<string> GetAllBySource(Source source) =>
        [.. Timers.Where(entry => entry.Value.source == source).Select(entry => entry.Key)];

    public static Perk TimerPerk(string id) => GetTimer(id)?.mask ?? Perk.None;

    /// <summary>The cycle of a cyclic timer, 0 for any other. The timer must exist.</summary>
    public static long TimerInterval(string id) => Timers[id].GotPerk(Perk.Cyclic) ? Timers[id].lengthSec : 0;

    /// <summary>Counts one that waits for the time to be known.</summary>
    public static bool TimerExists(string? id) =>
        !string.IsNullOrEmpty(id) && (Timers.ContainsKey(id) || PlayerData.Current.TimerRequests.Exists(request => request.id == id));

    public static bool NotificationExists(string id) => PlayerData.Current.TimerNotifications.ContainsKey(id);

    public static int SecondsLeftOnTimer(string id)
    {
        if (GetTimer(id) is not { } timer)
            return 0;
        return TimeManager.IsCorrect ? Math.Max(timer.TimeLeft, 0) : INVALID_TIME;
    }

    /// <param name="format">A date pattern: <c>HH:mm:ss</c>.</param>
    public static string FormatedTimeLeftOnTimer(string id, string format)
    {
        int left = SecondsLeftOnTimer(id);
        return left == INVALID_TIME ? ""
            : TimeConverter.ConvertUnixTimeToDateTime(Math.Max(left - 1, 0)).ToString(format, CultureInfo.CurrentCulture);
    }

    public static int GetLength(string id) => GetTimer(id)?.lengthSec ?? 0;

    /// <summary>By the device's clock, which the system's notifications go by.</summary>
    public static DateTime TimerActivationTime(string id) =>
        GetTimer(id) == null ? default : DateTime.Now.AddSeconds(SecondsLeftOnTimer(id));
}
