namespace Game.Data;

/// <summary>The texts of a player title.</summary>
public sealed class PlayerTitleText : ItemText<PlayerTitleText>;

/// <summary>The family of lines <c>itemsPlayerTitle_ID_FIELD_INDEX</c>.</summary>
public sealed class PlayerTitleTextStorage()
    : IntKeyTextStorage<PlayerTitleText>(StorageType.Items_PlayerTitle, "items/playerTitle.txt", "itemsPlayerTitle", "Items/PlayerTitle/");
