namespace Game.Data;

/// <summary>The texts of an avatar frame.</summary>
public sealed class FrameText : ItemText<FrameText>;

/// <summary>The family of lines <c>itemsFrame_ID_FIELD_INDEX</c>.</summary>
public sealed class FrameTextStorage()
    : IntKeyTextStorage<FrameText>(StorageType.Items_Frame, "items/frame.txt", "itemsFrame", "Items/Frame/");
