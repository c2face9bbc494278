using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.Modes;

// The quests of the configuration by their ids. They are looked up here each time, since a new configuration replaces them all.
public sealed partial class QuestStates
{
    /// <summary>Faults that were logged already.</summary>
    private static readonly HashSet<string> s_reported = [];

    private readonly Dictionary<int, BaseQuest> m_idToQuestData = [];
    private readonly Dictionary<int, AchievementData> m_idToAchievementData = [];
    private readonly Dictionary<QuestType, ExtendedQuestData> m_typeToExtendedQuest = [];
    private readonly Dictionary<(QuestType Type, int Id), Quest> m_extendedQuests = [];

    // Never emptied: a set that was seen once keeps its configuration until the game restarts.
    private readonly Dictionary<int, QuestsSet> m_idToQuestSetData = [];
    private readonly Dictionary<int, CampaignProgressQuest> m_idToCampaignQuestSetData = [];

    private GeneralData? m_generalData;
    private int m_generalDataRevision = -1;

    public BaseQuest? GetQuestData(int id) => m_idToQuestData.GetValueOrDefault(id);

    public bool HasQuestData(int id) => m_idToQuestData.ContainsKey(id);

    public AchievementData? GetAchievementData(int id) => m_idToAchievementData.GetValueOrDefault(id);

    public bool HasAchievementData(int id) => m_idToAchievementData.ContainsKey(id);

    /// <summary>The set of this id, or else the progress of the campaign of this id.</summary>
    public IQuestSetBaseData? GetQuestSetData(int setId) =>
        m_idToQuestSetData.TryGetValue(setId, out QuestsSet? set) ? set : GetCampaignProgressQuest(setId);

    public bool HasQuestSetData(int id) => m_idToQuestSetData.ContainsKey(id);

    public CampaignProgressQuest? GetCampaignProgressQuest(int campaignId) => m_idToCampaignQuestSetData.GetValueOrDefault(campaignId);

    public QuestChain? GetQuestChainData(int setId, int chainId)
    {
        foreach (QuestChain chain in GetQuestSetData(setId)?.Quests ?? [])
        {
            if (chain.Id == chainId)
                return chain;
        }

        return null;
    }

    public ExtendedQuestData? GetExtendedQuestData(QuestType type) => m_typeToExtendedQuest.GetValueOrDefault(type);

    public Quest? GetExtendedSpecificQuestData(QuestType type, int id) => m_extendedQuests.GetValueOrDefault((type, id));

    private static void ReportOnce(string? id, object fault)
    {
        if (s_reported.Add($"{id}"))
            KzLog.Error($"{id}: {fault}");
    }

    /// <summary>Fills the tables when another configuration is in force.</summary>
    /// <returns>Whether it is another one.</returns>
    private bool UpdateQuestDataCache(UnclaimedRewards unclaimed)
    {
        GeneralData data = GeneralData.Current;
        if (data == m_generalData && data.Revision == m_generalDataRevision)
            return false;

        ListQuests(data.Quests, unclaimed);
        ListExtendedQuests(data.Quests.ExtendedQuests);
        ListAchievements(data.Achievements.List);
        ListSets(data.Quests.QuestsSets);
        ListCampaignSets(data.Quests.CampaignProgressQuestsSets);
        m_generalData = data;
        m_generalDataRevision = data.Revision;
        return true;
    }

    private void ListQuests(QuestsData data, UnclaimedRewards unclaimed)
    {
        m_idToQuestData.Clear();
        foreach (BaseQuest quest in data.DailyList.Union(data.TimeLimitedList).Union(data.NewPlayerQuestList))
        {
            if (TryName(quest.Condition, "baseQuest", quest.Id))
                m_idToQuestData.TryAdd(quest.Id, quest);
        }

        // The tasks of a sprint are listed only until it ends, but the season still knows them. Those of a season that is over are
        // settled with it, when the next one is first asked for.
        BattlepassSeason? season = GeneralData.Current.Battlepass.CurrentSeason;
        foreach (QuestState ended in Quests.Where(quest => !HasQuestData(quest.QuestId)))
            unclaimed.Add(season?.FindQuest(ended.QuestId), ended.State);
        Quests.RemoveAll(quest => !HasQuestData(quest.QuestId));
    }

    private void ListExtendedQuests(List<ExtendedQuestData>? lists)
    {
        m_typeToExtendedQuest.Clear();
        m_extendedQuests.Clear();
        if (lists == null)
        {
            KzLog.Error("Extended quests are not present in general data");
            return;
        }

        foreach (ExtendedQuestData data in lists)
        {
            if (!m_typeToExtendedQuest.TryAdd(data.Type, data))
            {
                ReportOnce($"extended quests {data.Type}", "the list stands twice in the configuration");
                continue;
            }

            foreach (Quest quest in data.QuestList)
            {
                if (quest.Condition == null)
                    ReportOnce($"extendedQuest_{quest.Id}", $"Extended quest {quest.Id} doesn't have condition");
                quest.Condition?.AssignId($"extendedQuest_{quest.Id}");
                m_extendedQuests.TryAdd((data.Type, quest.Id), quest);
            }
        }
    }

    private void ListAchievements(List<AchievementData> achievements)
    {
        m_idToAchievementData.Clear();
        foreach (AchievementData achievement in achievements)
        {
            // The saved storages know the prefix in this spelling.
            if (TryName(achievement.Condition, "achievevement", achievement.Id))
                m_idToAchievementData.TryAdd(achievement.Id, achievement);
        }

        Achievements.RemoveAll(achievement => !HasAchievementData(achievement.Id));
    }

    private void ListSets(List<QuestsSet> sets)
    {
        foreach (QuestsSet set in sets.Where(set => !HasQuestSetData(set.Id)))
        {
            if (set.Quests.Count == 0)
            {
                ReportOnce($"set_{set.Id}", "the quest set has no chains");
                continue;
            }

            set.Quests.ForEach(chain => TryName(chain.Condition, $"set_{set.Id}", chain.Id));
            m_idToQuestSetData.Add(set.Id, set);
        }
    }

    private void ListCampaignSets(List<CampaignProgressQuest> sets)
    {
        foreach (CampaignProgressQuest set in sets.Where(set => set.Enabled && !m_idToCampaignQuestSetData.ContainsKey(set.CampaignId)))
        {
            // All chains of a campaign share one name.
            set.Quests.ForEach(chain => chain.Condition?.AssignId($"campaignQuest_{set.CampaignId}"));
            m_idToCampaignQuestSetData.Add(set.CampaignId, set);
            ResetCampaignProgress(set);
        }
    }

    /// <summary>Chains and their progress are paired by position.</summary>
    private void ResetCampaignProgress(CampaignProgressQuest set)
    {
        if (set.ResetUnixTime >= TimeManager.CurrentTimeGMT0 || GetCampaignProgressQuestState(set) is not { } progress)
            return;

        foreach (QuestsChainState chain in progress.QuestsChainStates.Take(set.Quests.Count))
        {
            if (chain.ResetTimestamp != set.ResetUnixTime)
                chain.Reset(set.ResetUnixTime);
        }
    }

    /// <summary>Gives a condition the name under which the record keeps its values.</summary>
    private static bool TryName(BaseCondition? condition, string kind, int id)
    {
        if (condition == null)
        {
            ReportOnce($"{kind}_{id}", "there is no condition");
            return false;
        }

        condition.AssignId($"{kind}_{id}");
        return true;
    }
}
