namespace Game.Data;

/// <summary>The texts of an army.</summary>
public sealed class ArmyText : IntKeyText<ArmyText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";

    public string Name { get => m_name; set => m_name = value; }
    public string Desc => m_desc;
}

/// <summary>The family of lines <c>armies_ID_FIELD_INDEX</c>.</summary>
public sealed class ArmyTextStorage()
    : IntKeyTextStorage<ArmyText>(StorageType.Army, "armies.txt", "armies", "Armies/");
