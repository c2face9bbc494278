namespace Game.Core;

/// <summary>Open on certain weekdays. The weekday follows the game day, while its windows count from midnight.</summary>
public sealed class WeeklyTimeLimits : BaseTimeLimit
{
    private const int DAYS_IN_WEEK = 7;

    [Member(1), Key("dTileLimits")] public Dictionary<DayOfWeek, DailyTimeLimits?> timeLimits = [];

    public override bool IsEmpty => timeLimits.Count == 0;

    public override bool IsSuitable(int currentTime)
    {
        DateTime time = TimeConverter.ConvertUnixTimeToDateTime(currentTime);
        if (!timeLimits.TryGetValue(TimeManager.GetDayStartByTime(time).DayOfWeek, out DailyTimeLimits? day))
            return IsEmpty;
        return day?.items is not { Count: > 0 } windows || windows.Exists(window => window.CheckLimits((int)time.TimeOfDay.TotalSeconds));
    }

    public override bool IsOver(int currentTime) => false;

    /// <summary>The time until the last second of this run of open days.</summary>
    public TimeSpan GetTimeLeft(int currentTime)
    {
        if (!IsSuitable(currentTime))
            return TimeSpan.Zero;

        DateTime time = TimeConverter.ConvertUnixTimeToDateTime(currentTime);
        DateTime dayStart = TimeManager.GetDayStartByTime(time);
        int days = 1;
        while (days < DAYS_IN_WEEK && timeLimits.ContainsKey(dayStart.AddDays(days).DayOfWeek))
            days++;
        return days == DAYS_IN_WEEK ? TimeSpan.MaxValue : dayStart.AddDays(days).AddSeconds(-1) - time;
    }
}
