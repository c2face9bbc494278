// Shell: running missions, and what events and the clan add to their rewards.
namespace Game.Modes;

/// <summary>The campaign's missions as the player fights them.</summary>
public static class Campaign
{
    public static MissionRewardData GetCurrentMissionRewardData(MissionData mission, MissionDifficulty difficulty) =>
        mission.GetDescription(difficulty).Reward;
}
