namespace Game.Data;

/// <summary>The days on which a <see cref="TimeLimit"/> is open.</summary>
[Flags]
public enum DaysOfWeek { None = 0, Monday = 1, Tuesday = 2, Wednesday = 4, Thursday = 8, Friday = 16, Saturday = 32, Sunday = 64 }

/// <summary>
/// When something is on offer, by the player's wall clock: between two moments, between two times of day, and on some days of the week.
/// Both ends belong to a window, and one whose end isn't after its start always holds.
/// </summary>
public sealed class TimeLimit
{
    [Member(1), Key("minTime")] public int MinTime { get; set; }
    [Member(2), Key("maxTime")] public int MaxTime { get; set; }

    /// <summary>Seconds after midnight.</summary>
    [Member(3), Key("minDailyTime")] public int MinDailyTime { get; set; }

    [Member(4), Key("maxDailyTime")] public int MaxDailyTime { get; set; }
    [Member(5), Key("daysOfWeek")] public DaysOfWeek DaysOfWeek { get; set; }

    public static DaysOfWeek GetDayOfWeek(DateTime date) =>
        date.DayOfWeek == DayOfWeek.Sunday ? DaysOfWeek.Sunday : (DaysOfWeek)(1 << ((int)date.DayOfWeek - 1));

    public bool Check() =>
        IsWithin(TimeManager.CurrentTime, MinTime, MaxTime) &&
        IsWithin(TimeManager.CurrentTimeSeconds, MinDailyTime, MaxDailyTime) &&
        (DaysOfWeek == DaysOfWeek.None || DaysOfWeek.HasFlag(GetDayOfWeek(TimeManager.CurrentDateTime)));

    private static bool IsWithin(int time, int min, int max) => min >= max || (time >= min && time <= max);
}
