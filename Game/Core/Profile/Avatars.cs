// Shell: the avatars of titles and of other players, and drawing them.
namespace Game.Core;

/// <summary>Which avatar stands for a player.</summary>
public static class Avatars
{
    public const string AtlasName = "avatars_atlas";

    /// <summary>Always the same one for the same player, a random one without an id; null only if the table has none.</summary>
    public static AvatarData? GetDefaultAvatar(int? playerId = null) =>
        Pick(AvatarStorage.Instance.Items.Where(avatar => avatar.IsDefaultAvatar), playerId);

    public static bool IsAvailableAvatar(AvatarData avatar) =>
        avatar.IsDefaultAvatar || PlayerData.Current.Inventory.GetCount(avatar.Id) > 0;

    internal static T? Pick<T>(IEnumerable<T> defaults, int? playerId) where T : ItemData
    {
        T[] choice = [.. defaults];
        return choice.Length == 0 ? null : choice[playerId >= 0 ? playerId.Value % choice.Length : RandomStatic.Next(choice.Length)];
    }
}
