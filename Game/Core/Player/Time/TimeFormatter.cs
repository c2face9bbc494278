namespace Game.Core;

/// <summary>Durations and dates as the player reads them.</summary>
public static class TimeFormatter
{
    public const string ZeroHMS = "00:00:00";
    public const string ZeroMS = "00:00";

    private const int DAYS_WITHOUT_HOURS = 11;

    /// <summary>The last ten minutes, made once, so that the clock of a battle leaves no garbage.</summary>
    private static string[] ReadyTimers => field ??= [.. Enumerable.Range(0, 601).Select(MinutesAndSeconds)];

    /// <summary>Days and hours from one day on, and 01:02:03 below that.</summary>
    public static string GetTimerString(int timeLeft)
    {
        if (timeLeft < 1)
            return ZeroHMS;

        var left = TimeSpan.FromSeconds(timeLeft);
        return left.Days > 0
            ? $"{TextStorage.GetText("Timer_Days", left.Days)} {TextStorage.GetText("Timer_Hours", left.Hours)}"
            : $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";
    }

    /// <summary>Minutes and seconds; the minutes may pass 59.</summary>
    public static string GetShortTimerString(int timeLeft)
    {
        if (timeLeft < 1)
            return ZeroMS;
        return timeLeft < ReadyTimers.Length ? ReadyTimers[timeLeft] : MinutesAndSeconds(timeLeft);
    }

    /// <summary>
    /// How long ago a player was online, in days and hours. Under an hour reads as one, and from eleven days on the hours are left out.
    /// </summary>
    public static string GetLastOnlineTimeString(int secondsOnline)
    {
        var time = TimeSpan.FromSeconds(secondsOnline);
        if (secondsOnline < 1)
            return "";
        if (time.Days == 0)
            return TextStorage.GetText("Timer_Hours", Math.Max(time.Hours, 1));
        return TextStorage.GetText("Timer_Days", time.Days) + " "
            + (time.Hours > 0 && time.Days < DAYS_WITHOUT_HOURS ? TextStorage.GetText("Timer_Hours", time.Hours) : "");
    }

    /// <summary>2024/3/7: read the same in every language.</summary>
    public static string GetDateString(DateTime time) => $"{time.Year}/{time.Month}/{time.Day}";

    /// <summary>2024/3/7 09:05:01</summary>
    public static string GetFullDateString(DateTime dateTime) => $"{GetDateString(dateTime)} {dateTime:HH:mm:ss}";

    private static string MinutesAndSeconds(int seconds) => $"{seconds / 60:00}:{seconds % 60:00}";
}
