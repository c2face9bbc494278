// Shell: the last notice and handling of it.
namespace Game.Modes;

/// <summary>What the player keeps of the inferno event.</summary>
public sealed class InfernoEventState
{
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";
    public const string PLAYER_NOTIFIED = "player_notified";

    [Member(0), Key(NOTIFICATION_SHOWED_TS)] public int NotificationShowedTs { get; set; }
    [Member(1), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
}
