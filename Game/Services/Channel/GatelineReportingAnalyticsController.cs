// Shell: takes every report and sends nothing.
namespace Game.Services;

/// <summary>Reports the player's progress to the distribution channel.</summary>
public static class GatelineReportingAnalyticsController
{
    public static void Init()
    {
    }

    public static void SendEvent(string eventID, GatelineReportingDailyEventTypes dailyEventType = GatelineReportingDailyEventTypes.None)
    {
    }

    public static void ProcessBattleEntry(BattleType battleType)
    {
    }

    public static void ProcessBattleCompletion(BattleType battleType, RoundEndType battleEndType)
    {
    }

    public static void ProcessTutorialCompletion(TutorialType type)
    {
    }

    public static void ProcessTutorialStageCompletion(TutorialType type)
    {
    }

    public static void SendFirstTutorialObtainedShipRewardEvent()
    {
    }
}
