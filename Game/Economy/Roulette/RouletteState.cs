// Shell: drawing and giving prizes.
namespace Game.Economy;

/// <summary>The player's state at the prize wheel of one live event.</summary>
public sealed class RouletteState : ILimitedListElement
{
    [Member(0), Key("event_id")] public int EventId { get; set; } = -1;
    [Member(1), Key("config_id")] public int ConfigId { get; set; } = -1;
    [Member(2), Key("power_panel_state")] public PowerPanelState PowerPanelState { get; set; } = new();

    /// <summary>Where the wheel came to rest, in degrees.</summary>
    [Member(3), Key("last_spin_angle")] public float LastSpinAngleZ { get; set; } = 90;

    /// <summary>The slot that the last spin has drawn.</summary>
    [Member(4), Key("next_reward_id")] public int NextRewardId { get; set; } = -1;

    [Member(5), Key("next_reward_received")] public bool NextRewardReceived { get; set; }
    [Member(6), Key("reward_additional_weights")] public RouletteStateRewardsWeights AdditionalRewardWeights { get; set; } = new();
    [Member(7), Key("total_spins_amount")] public int TotalSpinsAmount { get; set; }
    [Member(8), Key("history_reward_received")] public bool IsHistoryRewardReceived { get; set; }
    [Member(9), Key("notification_showed_ts")] public int NotificationShowedTs { get; set; }
    [Member(10), Key("player_notified")] public bool PlayerNotified { get; set; }
    [Member(11), Key("adventure_tries_handler")] public PurchasableTryHandler TryHandler { get; set; } = new();
    [Member(12), Key("total_awards_amount")] public int TotalAwardsAmount { get; set; }

    /// <summary>Follows from the event and the configuration.</summary>
    public string Id { get => RouletteStateStorage.BuildId(EventId, ConfigId); set { } }
}

/// <summary>The weight that slots have gained because they did not come for a while, by slot id.</summary>
public sealed class RouletteStateRewardsWeights
{
    [Member(0), Key("reward_additional_weights")] public Dictionary<int, int> RewardToAdditionalWeight { get; set; } = [];
}
