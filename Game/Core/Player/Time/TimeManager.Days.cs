namespace Game.Core;

public sealed partial class TimeManager
{
    /// <summary>The seconds after the player's midnight at which the game day begins.</summary>
    public static int DayStartSeconds { get; set; }

    /// <summary>Unix seconds on the player's wall clock, which timers and game days count on.</summary>
    public static int CurrentTime => UtcToLocal(CurrentTimeGMT0);

    public static DateTime CurrentDateTime => TimeConverter.ConvertUnixTimeToDateTime(CurrentTime);
    public static DateTime CurrentDateTimeGMT0 => TimeConverter.ConvertUnixTimeToDateTime(CurrentTimeGMT0);

    /// <summary>The seconds since the player's midnight.</summary>
    public static int CurrentTimeSeconds => (int)CurrentDateTime.TimeOfDay.TotalSeconds;

    /// <summary>The day of the player's calendar. It turns at his midnight, and not with the game day.</summary>
    public static DateTime CurrentDate => CurrentDateTime.Date;

    public static DateTime CurrentDayStart => GetDayStartByTime(CurrentDateTime);
    public static DateTime NextDayStart => CurrentDayStart.AddDays(1);
    public static DateTime CurrentDayStartGMT0 => CurrentDateTimeGMT0.Date;
    public static DateTime NextDayStartGMT0 => CurrentDayStartGMT0.AddDays(1);
    public static long NextDayStartGMT0InSeconds => TimeConverter.ConvertDateTimeToUnixTime(NextDayStartGMT0);

    public static int UtcToLocal(int ts) => ts + (PlayerData.WorkingCopy?.TimeZone ?? 0);

    public static DateTime GetDayStartByTime(DateTime time) => TimeConverter.GetDayStartByTime(time, DayStartSeconds);
}
