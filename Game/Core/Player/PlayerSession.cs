/*
 * Reads go through one private property that looks the session up afresh, so callers see a login
 * or logout at once and get a default or null in between.
 */
namespace Game.Core;

/// <summary>What records need of the logged-in session. Without one (offline, in tests, on the server) reports are skipped.</summary>
public static class PlayerSession
{
    private static readonly ClientConfig s_defaults = new();

    /// <summary>
    /// The fallback also covers a session whose ClientConfig is null, so callers needn't check.
    /// </summary>
    public static ClientConfig Config => Session?.ClientConfig ?? s_defaults;
    public static int ClientId => Session?.ClientId ?? SharedConsts.INVALID_CLIENT_ID;
    public static string? NameTag => Session?.NameTag;

    public static LeaderboardsManager? Leaderboards => Session?.LeaderboardsManager;

    private static LogicSession? Session => GameCore.Instance?.Session;

    public static void PostScore(LeaderboardType type, bool useShortCheckCycle = false) =>
        Leaderboards?.PostScore(type, useShortCheckCycle);

    public static void ReportToChannel(
        string eventName, GatelineReportingDailyEventTypes dailyType = GatelineReportingDailyEventTypes.None)
    {
        // SendEvent is static, so no null-conditional can skip it as in PostScore; the session is
        // only tested here, not passed on.
        if (Session != null)
            GatelineReportingAnalyticsController.SendEvent(eventName, dailyType);
    }
}
