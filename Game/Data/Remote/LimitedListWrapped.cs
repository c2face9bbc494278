namespace Game.Data;

/// <summary>An element that its list finds by a text id.</summary>
public interface ILimitedListElement
{
    string Id { get; set; }
}

/// <summary>Keeps the seven most recent elements. Asking for one that is missing may push out the oldest.</summary>
public class LimitedListWrapped<T> where T : class, ILimitedListElement, new()
{
    public const int DEFAULT_MAX_SIZE = 7;
    public const string LIST_REF = "list_ref";

    private LimitedList<T> m_limitedList = new(DEFAULT_MAX_SIZE);

    // Kept until the slots change: the record is read every few seconds, for saves that mostly have nothing to write.
    private List<T?>? m_copy;

    /// <summary>A copy of all seven slots, the oldest first; empty ones are null.</summary>
    [Member(1), Key(LIST_REF)]
    public List<T?> List
    {
        get => m_copy ??= m_limitedList.ToList();
        set
        {
            m_limitedList = new LimitedList<T>(DEFAULT_MAX_SIZE, value);
            m_copy = null;
        }
    }

    public int Count
    {
        get
        {
            m_limitedList.UpdateCount();
            return m_limitedList.Count;
        }
    }

    public T? GetElement(string id, bool addIfNotExists) =>
        m_limitedList.FirstOrDefault(element => element?.Id == id) ?? (addIfNotExists ? AddElement(id) : null);

    /// <summary>Appends a new element, and saves the player's record.</summary>
    public T AddElement(string id)
    {
        m_limitedList.UpdateCount();
        var element = new T { Id = id };
        OnNewElementCreated(element);
        m_limitedList.Add(element);
        m_copy = null;
        DataSync.SaveSoon();
        return element;
    }

    public bool ElementExists(string id) => GetElement(id, addIfNotExists: false) != null;

    protected virtual void OnNewElementCreated(T element)
    {
    }
}
