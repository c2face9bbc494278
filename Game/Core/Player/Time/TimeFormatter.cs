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
    public static string GetShortTimerString(int timeLeft) =>
        timeLeft < ReadyTimers.Length ? ReadyTimers[Math.Max(timeLeft, 0)] : MinutesAndSeconds(timeLeft);

    /// <summary>The last ten minutes, made once, so that the clock of a battle leaves no garbage.</summary>
    private static string[] ReadyTimers => field ??= [.. Enumerable.Range(0, 601).Select(MinutesAndSeconds)];

    private static string MinutesAndSeconds(int seconds) => $"{seconds / 60:00}:{seconds % 60:00}";
}
