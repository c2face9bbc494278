/*
 * Holds the name and description of one modifier id behind read-only properties; the storage adds
 * no logic and passes its base the four constants that set this family apart.
 */
namespace Game.Data;

/// <summary>The texts of an ability modifier.</summary>
public sealed class AbilityModifierText : IntKeyText<AbilityModifierText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";

    public string Name => m_name;
    public string Desc => m_desc;
}

/// <summary>The family of lines <c>abilityModifier_ID_FIELD_INDEX</c>.</summary>
public sealed class AbilityModifierTextStorage()
    : IntKeyTextStorage<AbilityModifierText>(StorageType.AbilityModifiers, "abilityModifiers.txt", "abilityModifier", "AbilityModifiers/");
