// Shell: the refresh from the configuration.
namespace Game.Modes;

/// <summary>The player's progress in one quest set.</summary>
public sealed class QuestsSetState
{
    public const string SET_ID = "setId";
    public const string QUESTS_CHAIN_STATES = "questSetStates";
    public const string CLAIMED_REWARDS = "claimedRewards";

    /// <summary>The set's id, or that of the campaign whose progress it follows.</summary>
    [Member(1), Key(SET_ID)] public int SetId { get; set; }

    [Member(2), Key(QUESTS_CHAIN_STATES)] public List<QuestsChainState> QuestsChainStates { get; set; } = [];
    [Member(3), Key(CLAIMED_REWARDS)] public List<bool> ClaimedRewards { get; set; } = [];

    public bool UpdateCache() => false;

    public void Update()
    {
    }

    public void OnEvent(GameEventBase e)
    {
    }

    public bool HasUnclaimedReward() => QuestsChainStates.Exists(chain => chain.CanClaim());

    public void Reset()
    {
        ClaimedRewards = [];
        QuestsChainStates.ForEach(chain => chain.Reset());
    }
}
