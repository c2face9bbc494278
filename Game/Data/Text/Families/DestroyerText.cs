/*
 * Holds the name and description of one destroyer id; only the name is given a copy suffix, and
 * the storage merely passes its family's constants to the base.
 */
namespace Game.Data;

/// <summary>The texts of a destroyer.</summary>
public sealed class DestroyerText : IntKeyText<DestroyerText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";

    public string Name => m_name;
    public string Desc => m_desc;
}

/// <summary>The family of lines <c>destroyer_ID_FIELD_INDEX</c>.</summary>
public sealed class DestroyerTextStorage()
    : IntKeyTextStorage<DestroyerText>(StorageType.Destroyers, "destroyers.txt", "destroyer", "Destroyers/");
