namespace Game.Data;

/// <summary>The texts of an enemy ship.</summary>
public sealed class MobText : IntKeyText<MobText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";

    public string Name => m_name;
}

/// <summary>The family of lines <c>mob_ID_FIELD_INDEX</c>.</summary>
public sealed class MobTextStorage()
    : IntKeyTextStorage<MobText>(StorageType.Mobs, "mobs.txt", "mob", "Mobs/");
