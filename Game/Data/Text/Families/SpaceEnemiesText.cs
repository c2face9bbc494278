namespace Game.Data;

/// <summary>The texts of a fleet met on the map.</summary>
public sealed class SpaceEnemiesText : IntKeyText<SpaceEnemiesText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";

    public string Name { get => m_name; set => m_name = value; }
    public string Desc => m_desc;
}

/// <summary>The family of lines <c>spaceEnemy_ID_FIELD_INDEX</c>.</summary>
public sealed class SpaceEnemiesTextStorage()
    : IntKeyTextStorage<SpaceEnemiesText>(StorageType.SpaceEnemies, "spaceEnemies.txt", "spaceEnemy", "SpaceEnemies/");
