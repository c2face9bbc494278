/*
 * Holds saved values of the account and of steps already shown, with no logic of their own.
 */
namespace Game.Core;

// The account and what the interface has already shown.
public sealed partial class PlayerData
{
    /// <summary>
    /// Starts at -1, so a record that has stored no version differs from one that has stored 0.
    /// </summary>
    [Member(23), Key("tutorial_v")] public int TutorialVersion { get; set; } = -1;
    [Member(229), Key("rateAppShown")] public bool RateAppShown { get; set; }
    [Member(230), Key("comixWatched")] public bool ComixWatched { get; set; }
    [Member(258), Key("is_avatar_transferred_to_new_format")] public bool IsAvatarTransferredToNewFormat { get; set; }
    /// <summary>
    /// Taken from the session when the record is constructed, so it stays null if no server id is
    /// known then.
    /// </summary>
    [Member(461), Key("server_id")] public string? ServerID { get; set; } = LogicSession.ServerID;
    [Member(991), Key("last_assigned_platform")] public Platform LastAssignedPlatform { get; set; } = Platform.Unknown;
    [Member(992), Key("last_assigned_currency")] public string LastAssignedCurrency { get; set; } = "";
    [Member(993), Key("marked_for_deletion")] public bool MarkedForDeletion { get; set; }
    [Member(1011), Key("seen_dropout")] public bool HaveSeenDropoutMenuFirstTime { get; set; }
}
