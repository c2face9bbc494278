namespace Game.Data;

/// <summary>Base of the text records of all module kinds.</summary>
public abstract class ModuleText<T> : IntKeyText<T> where T : ModuleText<T>, new()
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";

    public string Name { get => m_name; set => m_name = value; }
}
