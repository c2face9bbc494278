namespace Game.Data;

/// <summary>The texts of a ship that roams the map.</summary>
public sealed class SpaceEntityText : IntKeyText<SpaceEntityText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";

    public string Name { get => m_name; set => m_name = value; }
}

/// <summary>The family of lines <c>spaceEntity_ID_FIELD_INDEX</c>.</summary>
public sealed class SpaceEntityTextStorage()
    : IntKeyTextStorage<SpaceEntityText>(StorageType.SpaceEntities, "spaceEntity.txt", "spaceEntity", "SpaceEntity/");
