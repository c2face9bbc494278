namespace Game.Data;

/// <summary>The texts of a bundle of items.</summary>
public sealed class ItemBundleText : ItemText<ItemBundleText>;

/// <summary>The family of lines <c>itemsBundle_ID_FIELD_INDEX</c>.</summary>
public sealed class ItemBundleTextStorage()
    : IntKeyTextStorage<ItemBundleText>(StorageType.Items_Bundle, "items/bundle.txt", "itemsBundle", "Items/Bundle/");
