namespace Game.Modes;

/// <summary>What the player keeps of the inferno event.</summary>
public sealed partial class InfernoEventState
{
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";
    public const string PLAYER_NOTIFIED = "player_notified";

    private const int MIN_LEVEL = 6;

    [Member(0), Key(NOTIFICATION_SHOWED_TS), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }

    /// <summary>The player has been to the event, or wants to hear no more of it.</summary>
    [Member(1), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
}
