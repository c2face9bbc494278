namespace Game.Data;

/// <summary>The chains of one episode of the campaign.</summary>
public sealed class CampaignProgressQuest : IQuestSetBaseData
{
    [Member(1), Key("campaign_id")] public int CampaignId { get; set; } = -1;
    [Member(2), Key("enabled")] public bool Enabled { get; set; } = true;
    [Member(3), Key("QUESTS_SET")] public List<QuestChain> Quests { get; set; } = [];

    /// <summary>When the progress of all players was last set back. 0 for never.</summary>
    [Member(4), Key("reset_unix_time")] public long ResetUnixTime { get; set; }

    int IQuestSetBaseData.Id
    {
        get => CampaignId;
        set => CampaignId = value;
    }

    /// <summary>Always empty: an episode pays by its chains alone.</summary>
    public List<ArenaLeagueReward> RewardsByQuestsCount { get; set; } = [];

    public DateTime ResetDay => ResetDayTime.Date;
    public DateTime ResetDayTime => DateTime.UnixEpoch.AddSeconds(ResetUnixTime);
}
