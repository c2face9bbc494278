// Shell: takes every report and sends nothing.
namespace Game.Services;

/// <summary>Reports the player's progress to the distribution channel.</summary>
public static class GatelineReportingAnalyticsController
{
    public static void SendEvent(string eventName)
    {
    }
}
