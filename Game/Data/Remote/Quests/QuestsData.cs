namespace Game.Data;

/// <summary>Everything that the player is asked to do, apart from the battle pass and the achievements.</summary>
public sealed class QuestsData
{
    [Member(11), Key("dailyList")] public List<BaseQuest> DailyList { get; set; } = [];
    [Member(12), Key("timeLimitedList")] public List<BaseQuest> TimeLimitedList { get; set; } = [];
    [Member(13), Key("maxId")] public int MaxId { get; set; } = 100;
    [Member(14), Key("shNotifDaily")] public bool ShowNotifDaily { get; set; } = true;
    [Member(15), Key("newPlList")] public List<BaseQuest> NewPlayerQuestList { get; set; } = [];

    /// <summary>How many seconds a newcomer's quest stays open.</summary>
    [Member(16), Key("newPlDur")] public int NewPlayerQuestDuration { get; set; } = 72000;

    [Member(17), Key("questsSets")] public List<QuestsSet> QuestsSets { get; set; } = [];

    [Member(18), Key("campaign_progress_quests_sets")]
    public List<CampaignProgressQuest> CampaignProgressQuestsSets { get; set; } = [];

    [Member(19), Key("extended_quests")] public List<ExtendedQuestData> ExtendedQuests { get; set; } = [];

    /// <summary>Leaves out quests that can't be read, gives every episode a progress set, and leaves none without an episode.</summary>
    public void Validate()
    {
        DropUnreadable(DailyList);
        DropUnreadable(TimeLimitedList);
        DropUnreadable(NewPlayerQuestList);
        ExtendedQuests.ForEach(group => DropUnreadable(group.QuestList));

        List<EpisodeData> episodes = [.. EpisodeStorage.Instance.OrderedItems.OfType<EpisodeData>()];
        episodes.ForEach(EnsureEpisodeQuestCreated);
        CampaignProgressQuestsSets.RemoveAll(set => !episodes.Exists(episode => episode.Id == set.CampaignId));
        if (ExtendedQuests.Count == 0)
            ExtendedQuests.Add(ExtendedQuestData.DefaultConfig);
    }

    public void EnsureEpisodeQuestCreated(EpisodeData episode)
    {
        if (!CampaignProgressQuestsSets.Exists(set => set.CampaignId == episode.Id))
            CampaignProgressQuestsSets.Add(new CampaignProgressQuest { CampaignId = episode.Id });
    }

    // What a newer server has and this version doesn't know, a kind of quest or of condition, arrives as null.
    private static void DropUnreadable<T>(List<T> quests) where T : BaseQuest
    {
        foreach (T? quest in quests.FindAll(quest => quest?.Condition == null))
            KzLog.Error(quest == null ? "A quest of an unknown kind is left out" : $"Quest {quest.Id} is left out: it has no condition");
        quests.RemoveAll(quest => quest?.Condition == null);
    }
}
