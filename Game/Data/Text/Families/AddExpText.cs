namespace Game.Data;

/// <summary>The texts of an item that gives ship experience.</summary>
public sealed class AddExpText : ItemText<AddExpText>;

/// <summary>The family of lines <c>itemsAddExp_ID_FIELD_INDEX</c>.</summary>
public sealed class AddExpTextStorage()
    : IntKeyTextStorage<AddExpText>(StorageType.Items_AddExp, "items/addExp.txt", "itemsAddExp", "Items/AddExp/");
