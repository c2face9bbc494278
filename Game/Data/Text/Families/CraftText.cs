namespace Game.Data;

/// <summary>The texts of a recipe.</summary>
public sealed class CraftText : IntKeyText<CraftText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";

    public string Name => m_name;
}

/// <summary>The family of lines <c>itemsCraft_ID_FIELD_INDEX</c>.</summary>
public sealed class CraftTextStorage()
    : IntKeyTextStorage<CraftText>(StorageType.Craft, "items/craft.txt", "itemsCraft", "Items/Craft/");
