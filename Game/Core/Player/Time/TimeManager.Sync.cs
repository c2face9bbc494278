namespace Game.Core;

public sealed partial class TimeManager
{
    /// <summary>The seconds between two questions for the server's time.</summary>
    public static float s_timeSyncPeriod = 600;
}
