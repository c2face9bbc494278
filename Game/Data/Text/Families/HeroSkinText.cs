namespace Game.Data;

/// <summary>The texts of a skin and of the item that grants it.</summary>
public sealed class HeroSkinText : ItemText<HeroSkinText>
{
    [Serialize, FieldName("skinName", "____copy")] private string m_skinName = "";
    [Serialize, FieldName("skinDescription", copySuffix: null)] private string m_skinDescription = "";

    public string SkinName { get => m_skinName; set => m_skinName = value; }
    public string SkinDescription { get => m_skinDescription; set => m_skinDescription = value; }
}

/// <summary>The family of lines <c>itemsHeroSkin_ID_FIELD_INDEX</c>.</summary>
public sealed class HeroSkinTextStorage()
    : IntKeyTextStorage<HeroSkinText>(StorageType.Items_HeroSkin, "items/heroSkin.txt", "itemsHeroSkin", "Items/HeroSkin/");
