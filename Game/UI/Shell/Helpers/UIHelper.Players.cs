namespace Game.UI;

// Who stands behind a client id: the player, a friend, or a stranger.
public static partial class UIHelper
{
    private const int NO_TITLE = -1;

    public static string TryGetPlayerName(int clientId) =>
        Own(clientId)?.Name ?? Friend(clientId)?.FormattedName ?? TextStorage.GetText("NameFromId", Figures.Id(clientId));

    /// <summary>The name under a letter, ready for a label: as the letter has it, or else as the player is known.</summary>
    public static string GetSignature(string? signed, int clientId) =>
        (string.IsNullOrEmpty(signed) ? Own(clientId)?.Name : signed) is { } name
        ? Names.Escape(Names.GetPlayerNameValidated(name))
        : TryGetPlayerName(clientId);

    public static int TryGetPlayerTitle(int clientId) => Own(clientId)?.EquippedTitleId ?? Friend(clientId)?.TitleId ?? NO_TITLE;

    /// <summary>A stranger gets the same default one every time.</summary>
    public static AvatarData? TryGetPlayerAvatar(int clientId) =>
        Own(clientId)?.AvatarData ?? Friend(clientId)?.AvatarData ?? Avatars.GetDefaultAvatar(clientId);

    /// <inheritdoc cref="TryGetPlayerAvatar"/>
    public static FrameData? TryGetPlayerFrame(int clientId) =>
        Own(clientId)?.FrameData ?? Friend(clientId)?.FrameData ?? Frames.GetDefaultFrame(clientId);

    private static PlayerData? Own(int clientId) => clientId == GameCore.Instance?.Session?.ClientId ? PlayerData.WorkingCopy : null;

    private static FriendInfo? Friend(int clientId) => FriendListObserverTask.Data?.Friends.Find(friend => friend.ClientId == clientId);
}
