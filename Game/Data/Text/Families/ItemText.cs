namespace Game.Data;

/// <summary>The texts that every kind of item has.</summary>
public interface IItemText
{
    string Name { get; set; }
    string Desc { get; set; }
    string WhereToGetDesc { get; set; }
}

/// <summary>Base of the text records of all item kinds.</summary>
public abstract class ItemText<T> : IntKeyText<T>, IItemText where T : ItemText<T>, new()
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";
    [Serialize, FieldName("whereToGetDesc")] private string m_whereToGetDesc = "";

    public string Name { get => m_name; set => m_name = value; }
    public string Desc { get => m_desc; set => m_desc = value; }
    public string WhereToGetDesc { get => m_whereToGetDesc; set => m_whereToGetDesc = value; }
}
