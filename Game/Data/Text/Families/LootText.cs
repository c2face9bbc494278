namespace Game.Data;

/// <summary>The texts of a pick-up on the map.</summary>
public sealed class LootText : IntKeyText<LootText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";

    public string Name { get => m_name; set => m_name = value; }
    public string Desc => m_desc;
}

/// <summary>The family of lines <c>loot_ID_FIELD_INDEX</c>.</summary>
public sealed class LootTextStorage()
    : IntKeyTextStorage<LootText>(StorageType.Loot, "loot.txt", "loot", "Loot/");
