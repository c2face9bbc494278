namespace Game.Core;

/// <summary>
/// The only clock of the game's rules. It runs on from the time that the server last told; the device's own clock would let players cheat.
/// What counts on the player's wall clock is <see cref="CurrentTime"/>, what the server compares is in GMT0.
/// </summary>
public sealed partial class TimeManager : Component
{
    private static Mark? s_mark;

    static TimeManager() => App.reset += () =>
    {
        s_mark = null;
        s_isForced = false;
        IsProcessing = false;
        s_nextRequest = 0;
    };

    /// <summary>
    /// False until the time has been set for the first time. What is read before that comes from the device, and must decide nothing.
    /// </summary>
    public static bool IsCorrect => s_mark != null;

    /// <summary>May be read from any thread.</summary>
    public static long CurrentTimeGMT0InMilliseconds => s_mark is { } mark
        ? mark.ServerTime * 1000L + (long)(Math.Max(Time.real - mark.RealTime, 0) * 1000)
        : DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public static int CurrentTimeGMT0 => (int)(CurrentTimeGMT0InMilliseconds / 1000);

    public static void SetTime(int serverGMT0)
    {
        KzLog.Info($"TimeManager.SetTime: {serverGMT0}");
        s_mark = new Mark(serverGMT0, Time.real);
        s_isForced = false;
    }

    /// <summary>What the server's clock showed, and the game's real time at that moment.</summary>
    private sealed record Mark(int ServerTime, double RealTime);
}
