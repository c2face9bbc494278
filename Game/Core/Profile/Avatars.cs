namespace Game.Core;

/// <summary>Which avatar stands for a player.</summary>
public static partial class Avatars
{
    /// <summary>Always the same one for the same player, a random one without an id; null only if the table has none.</summary>
    public static AvatarData? GetDefaultAvatar(int? playerId = null) =>
        Pick(AvatarStorage.Instance.Items.Where(avatar => avatar.IsDefaultAvatar), playerId);

    public static bool IsAvailableAvatar(AvatarData avatar) =>
        avatar.IsDefaultAvatar || PlayerData.Current.Inventory.GetCount(avatar.Id) > 0;

    /// <summary>One of those that the player's title has unlocked.</summary>
    public static AvatarData? TryGetTitleAvatar() => Pick(PlayerTitleManager.GetEquippedTitle()?.Avatars ?? [], playerId: null);

    /// <summary>The title that unlocks the avatar.</summary>
    public static PlayerTitleData? TryGetTitleAssociatedWithAvatar(AvatarData avatar) =>
        PlayerTitleStorage.Instance.Items.FirstOrDefault(title => title.AvatarIds.Contains(avatar.Id));

    /// <summary>The looks of another player. Whoever has chosen none gets the same ones wherever he is shown.</summary>
    internal static (AvatarData? Avatar, FrameData? Frame) GetLooks(PlayerInfo player)
    {
        // Not string.GetHashCode, which differs from run to run.
        int name = unchecked((int)TextHash.Fnv1a(player.Name ?? ""));
        int nameId = name < 0 ? unchecked(-name) : name;
        IReadOnlyList<AvatarData> ofTitle = PlayerTitleData.Get(player.TitleId)?.Avatars ?? [];
        AvatarData? avatar = player.AvatarData
            ?? (player.ClientId >= 0 && ofTitle.Count > 0 ? ofTitle[player.ClientId % ofTitle.Count] : null)
            ?? GetDefaultAvatar(player.ClientId >= 0 ? player.ClientId : nameId);
        return (avatar, player.FrameData ?? Frames.GetDefaultFrame(nameId));
    }

    internal static T? Pick<T>(IEnumerable<T> defaults, int? playerId) where T : ItemData
    {
        T[] choice = [.. defaults];
        return choice.Length == 0 ? null : choice[playerId >= 0 ? playerId.Value % choice.Length : RandomStatic.Next(choice.Length)];
    }
}
