namespace Game.Data;

/// <summary>The texts of an automatic or active ability.</summary>
public sealed class AbilityText : IntKeyText<AbilityText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";
    [Serialize, FieldName("hangarDesc")] private string m_hangarDesc = "";

    public string Name => m_name;
    public string Desc => m_desc;
    public string HangarDesc => m_hangarDesc;
}

/// <summary>The family of lines <c>ability_ID_FIELD_INDEX</c>.</summary>
public sealed class AbilityTextStorage()
    : IntKeyTextStorage<AbilityText>(StorageType.Abilities, "abilities.txt", "ability", "Abilities/");
