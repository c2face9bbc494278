using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.Modes;

/// <summary>The player's progress in one typed list of quests, such as the daily ones.</summary>
public sealed class ExtendedQuestStorageState
{
    public const string TYPE = "quest_type";
    public const string QUESTS = "quests";
    public const string FREE_REWARD_NEXT_CLAIM_TIMESTAMP = "reward_next_claim";

    public ExtendedQuestStorageState()
    {
    }

    public ExtendedQuestStorageState(ExtendedQuestData data)
    {
        Type = data.Type;
        AddMissing(data);
    }

    [Member(1), Key(TYPE)] public QuestType Type { get; set; }

    /// <summary>In the order of the configuration.</summary>
    [Member(2), Key(QUESTS)] public List<ExtendedQuestState> Quests { get; set; } = [];

    /// <summary>From when the free reward may be claimed again, in GMT.</summary>
    [Member(3), Key(FREE_REWARD_NEXT_CLAIM_TIMESTAMP), Moment(nameof(TimeManager.NextDayStartGMT0))]
    public int FreeRewardNextClaimTimestamp { get; set; }

    /// <summary>Adds what the configuration has gained.</summary>
    public void AddMissing(ExtendedQuestData data)
    {
        HashSet<int> present = [.. Quests.Select(quest => quest.QuestId)];
        Quests.AddRange(data.QuestList.Where(quest => quest.Condition != null && !present.Contains(quest.Id))
            .Select(quest => new ExtendedQuestState(quest, Type)));
    }

    public ExtendedQuestState? GetQuestStateByQuestId(int id) => Quests.Find(quest => quest.QuestId == id);

    /// <summary>Whether it is time; a list without a free reward says so too.</summary>
    public bool CanClaimFreeReward() => TimeManager.CurrentTimeGMT0 >= FreeRewardNextClaimTimestamp;

    /// <summary>Once in each GMT day. Null when there is nothing to claim.</summary>
    public List<SecureItemPack>? ClaimFreeReward()
    {
        if (QuestStates.Instance?.GetExtendedQuestData(Type) is not { FreeRewardAvailable: true, FreeRewardItem: { } item }
            || !CanClaimFreeReward())
        {
            return null;
        }

        FreeRewardNextClaimTimestamp = (int)TimeManager.NextDayStartGMT0InSeconds;
        List<SecureItemPack> rewards = ItemHelper.Process(item);
        using (GameEventManager.Guard())
            PlayerData.Current.Inventory.AddRange(rewards);
        DataSync.CommitAll();
        return rewards;
    }
}
