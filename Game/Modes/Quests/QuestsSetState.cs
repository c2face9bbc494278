namespace Game.Modes;

/// <summary>The player's progress in one quest set. It goes on counting after the set's event, and is never removed.</summary>
public sealed class QuestsSetState
{
    public const string SET_ID = "setId";
    public const string QUESTS_CHAIN_STATES = "questSetStates";
    public const string CLAIMED_REWARDS = "claimedRewards";

    // By the chain's id, in the order of the configuration.
    private Dictionary<int, QuestChain> m_idToQuestChainData = [];

    /// <summary>The set's id, or that of the campaign whose progress it follows.</summary>
    [Member(1), Key(SET_ID)] public int SetId { get; set; }

    [Member(2), Key(QUESTS_CHAIN_STATES)] public List<QuestsChainState> QuestsChainStates { get; set; } = [];
    [Member(3), Key(CLAIMED_REWARDS)] public List<bool> ClaimedRewards { get; set; } = [];

    /// <summary>Takes the chains over from the configuration, and drops the progress of those that are gone.</summary>
    /// <returns>Whether there are any.</returns>
    public bool UpdateCache()
    {
        if (QuestStates.Instance?.GetQuestSetData(SetId) is not { } data)
            return false;

        m_idToQuestChainData = [];
        foreach (QuestChain chain in data.Quests)
            m_idToQuestChainData.TryAdd(chain.Id, chain);
        QuestsChainStates.RemoveAll(state => !m_idToQuestChainData.ContainsKey(state.Id));
        return m_idToQuestChainData.Count > 0;
    }

    public void Update()
    {
        bool changed = UpdateCache();
        foreach (int id in m_idToQuestChainData.Keys)
        {
            QuestsChainState? state = QuestsChainStates.Find(state => state.Id == id);
            if (state == null)
                QuestsChainStates.Add(state = new QuestsChainState { Id = id, OwnerQuestSetId = SetId });
            QuestStates.Attempt(state.Condition, state.CheckRetropectively);
        }

        if (changed)
            OnEvent(new EmptyEvent());
    }

    public void OnEvent(GameEventBase e)
    {
        for (int i = 0; i < QuestsChainStates.Count; i++)
            QuestStates.Count(QuestsChainStates[i], e);
    }

    public bool HasUnclaimedReward() => QuestsChainStates.Exists(chain => chain.CanClaim());

    public void Reset()
    {
        ClaimedRewards = [];
        QuestsChainStates.ForEach(chain => chain.Reset());
    }
}
