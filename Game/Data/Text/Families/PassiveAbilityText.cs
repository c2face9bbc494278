/*
 * Holds the name and two descriptions of a passive ability, which the base class finds by their
 * field names, and ties them to their text file and key prefix.
 */
namespace Game.Data;

/// <summary>The texts of a passive ability.</summary>
public sealed class PassiveAbilityText : IntKeyText<PassiveAbilityText>
{
    /// <summary>
    /// CopyValueTo appends "_copy" to this text; both descriptions carry over unchanged.
    /// </summary>
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";
    [Serialize, FieldName("hangarDesc")] private string m_hangarDesc = "";

    public string Name => m_name;
    public string Desc => m_desc;
    public string HangarDesc => m_hangarDesc;
}

/// <summary>The family of lines <c>passiveAbility_ID_FIELD_INDEX</c>.</summary>
public sealed class PassiveAbilityTextStorage()
    : IntKeyTextStorage<PassiveAbilityText>(StorageType.PassiveAbilities, "passiveAbilities.txt", "passiveAbility", "PassiveAbilities/");
