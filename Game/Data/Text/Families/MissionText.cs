/*
 * Holds name, description and rules for one mission id, each empty until a value is filled in; the
 * storage has no logic beyond the constants it passes to its base.
 */
namespace Game.Data;

/// <summary>The texts of a mission.</summary>
public sealed class MissionText : IntKeyText<MissionText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";
    [Serialize, FieldName("rules")] private string m_rules = "";

    public string Name => m_name;
    public string Desc => m_desc;
    public string Rules => m_rules;
}

/// <summary>The family of lines <c>mission_ID_FIELD_INDEX</c>.</summary>
public sealed class MissionTextStorage()
    : IntKeyTextStorage<MissionText>(StorageType.Missions, "missions.txt", "mission", "Missions/");
