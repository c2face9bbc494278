namespace Game.Data;

/// <summary>The texts of an avatar.</summary>
public sealed class AvatarText : ItemText<AvatarText>;

/// <summary>The family of lines <c>itemsAvatar_ID_FIELD_INDEX</c>.</summary>
public sealed class AvatarTextStorage()
    : IntKeyTextStorage<AvatarText>(StorageType.Items_Avatar, "items/avatar.txt", "itemsAvatar", "Items/Avatar/");
