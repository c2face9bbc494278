// Shell: the window itself.
namespace Game.UI;

/// <summary>Tells what a mission asks and pays.</summary>
public sealed class CampaignBriefingWindow : PlainWindow
{
    public CampaignBriefingWindow() => m_zLayer = 10;

    public Context? CurrentContext { get; set; }

    /// <summary>What the briefing is about.</summary>
    public sealed class Context
    {
        public MissionData? Mission { get; private init; }
        public MissionDifficulty MissionDifficulty { get; set; }

        public static Context CreateMission(MissionData mission) => new() { Mission = mission };
    }
}
