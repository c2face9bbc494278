// Shell: the rotation of its contents.
namespace Game.Economy;

/// <summary>The counters of one chest, or of the chest that a live event puts in its place.</summary>
public sealed class ContainerState
{
    /// <summary>Stands for no event.</summary>
    public const int DEFAULT_ID = -1;

    [Member(1), Key("position")] public ContainerPosition Position { get; set; }
    [Member(3), Key("purchaseCountForShip")] public int PurchaseCountForShip { get; set; }
    [Member(4), Key("purchaseCountForPremium")] public int PurchaseCountForPremium { get; set; }
    [Member(5), Key("freeCount")] public int FreeCount { get; set; }
    [Member(6), Key("purchaseCount")] public int PurchaseCount { get; set; }
    [Member(7), Key("eventServerId")] public int EventServerId { get; set; } = DEFAULT_ID;

    /// <summary>The configuration's revision of the premium prizes that the counter belongs to.</summary>
    [Member(8), Key("prem_rev")] public int PremiumCounterRev { get; set; }

    [Member(9), Key("rotation_state")] public RotationState ConfigRotationState { get; set; } = new();

    /// <summary>Which of several contents the chest holds now.</summary>
    public sealed class RotationState
    {
        [Member(1), Key("current_config_position_index")] public int CurrentConfigPositionIndex { get; set; }

        /// <summary>When the next content follows, in Unix seconds; 0 before the first.</summary>
        [Member(2), Key("change_config_timestamp")] public int ChangeConfigTimestamp { get; set; }

        [Member(3), Key("config_revision")] public int RotationConfigRevision { get; set; }
    }
}
