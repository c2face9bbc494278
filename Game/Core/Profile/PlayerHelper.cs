namespace Game.Core;

/// <summary>When another player was last seen.</summary>
public static class PlayerHelper
{
    private const int SECONDS_ONLINE = 180;

    /// <summary>By the device's clock, unlike nearly everything else.</summary>
    public static bool IsOnline(PlayerInfo playerInfo) => SecondsSince(playerInfo.LastActiveTime) < SECONDS_ONLINE;

    public static string GetLastOnlineLabel(PlayerInfo playerInfo) =>
        SecondsSince(playerInfo.LastActiveTime) is >= 1 and var seconds ? TimeFormatter.GetLastOnlineTimeString((int)seconds) : "";

    private static double SecondsSince(long ticks) => TimeSpan.FromTicks(DateTime.UtcNow.Ticks - ticks).TotalSeconds;
}
