namespace Game.Core;

/// <summary>Between Unix seconds and dates. A date's kind is never looked at: its clock reading is taken as it stands.</summary>
public static class TimeConverter
{
    public static DateTime ConvertUnixTimeToDateTime(int unixTime) => DateTime.UnixEpoch.AddSeconds(unixTime);

    public static int ConvertDateTimeToUnixTime(DateTime dateTime) => Convert.ToInt32((dateTime - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>The start of the game day that contains <paramref name="time"/>.</summary>
    public static DateTime GetDayStartByTime(DateTime time, int dayStartSeconds)
    {
        DateTime start = time.Date.AddSeconds(dayStartSeconds);
        return time >= start ? start : start.AddDays(-1);
    }
}
