namespace Game.Data;

/// <summary>The texts of a ship that players collect.</summary>
public sealed class HeroText : IntKeyText<HeroText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";

    public string Name => m_name;
    public string Desc => m_desc;
}

/// <summary>The family of lines <c>hero_ID_FIELD_INDEX</c>.</summary>
public sealed class HeroTextStorage()
    : IntKeyTextStorage<HeroText>(StorageType.Heroes, "heroes.txt", "hero", "Heroes/");
