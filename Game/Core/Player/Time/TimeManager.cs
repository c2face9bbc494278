namespace Game.Core;

/// <summary>The only clock of the game's rules: the server's time once a login has set it, the device's until then.</summary>
public sealed partial class TimeManager
{
    private static (int ServerTime, double RealTime)? s_sync;

    static TimeManager() => App.reset += () => s_sync = null;

    public static bool IsCorrect => true;

    public static long CurrentTimeGMT0InMilliseconds => s_sync is var (serverTime, realTime)
        ? serverTime * 1000L + (long)(Math.Max(Time.real - realTime, 0) * 1000)
        : DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public static int CurrentTimeGMT0 => (int)(CurrentTimeGMT0InMilliseconds / 1000);

    public static void SetTime(int serverGMT0) => s_sync = (serverGMT0, Time.real);
}
