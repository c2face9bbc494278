// Shell: the other formats.
namespace Game.Core;

/// <summary>Durations as the player reads them.</summary>
public static class TimeFormatter
{
    /// <summary>Days and hours from one day on, and 01:02:03 below that.</summary>
    public static string GetTimerString(int timeLeft) => TimeSpan.FromSeconds(Math.Max(timeLeft, 0)) is var left && left.Days > 0
        ? $"{TextStorage.GetText("Timer_Days", left.Days)} {TextStorage.GetText("Timer_Hours", left.Hours)}"
        : $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";

    /// <summary>Minutes and seconds; the minutes may pass 59.</summary>
    public static string GetShortTimerString(int timeLeft) => $"{Math.Max(timeLeft, 0) / 60:00}:{Math.Max(timeLeft, 0) % 60:00}";
}
