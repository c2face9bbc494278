namespace Game.Data;

/// <summary>The texts of a crew member.</summary>
public sealed class CrewText : IntKeyText<CrewText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";

    public string Name => m_name;
}

/// <summary>The family of lines <c>crew_ID_FIELD_INDEX</c>.</summary>
public sealed class CrewTextStorage()
    : IntKeyTextStorage<CrewText>(StorageType.Crew, "crew.txt", "crew", "Crew/");
