namespace Game.Data;

/// <summary>The texts of a group of hints.</summary>
public sealed class HintText : IntKeyText<HintText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("text")] private List<string> m_text = [];

    public string Name => m_name;

    public string GetText(int index) => At(m_text, index);
}

/// <summary>The family of lines <c>hint_ID_FIELD_INDEX</c>.</summary>
public sealed class HintTextStorage()
    : IntKeyTextStorage<HintText>(StorageType.Hints, "hints.txt", "hint", "Hints/");
