// Shell: quests, achievements and their progress.
namespace Game.Modes;

/// <summary>The quest section of the player record.</summary>
public sealed class QuestStates
{
    [Member(3), Key("qViewDate")] public DateTime QuestsViewDate { get; set; }

    public static QuestStates? Instance => PlayerData.WorkingCopy?.Quests;
}
