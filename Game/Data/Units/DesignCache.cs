namespace Game.Data;

/// <summary>
/// A value derived from design data, made again once a table has been loaded anew.
/// Threads may race to make it; each gets a whole value and one of them stays.
/// </summary>
public sealed class DesignCache<T>(Func<T> make)
{
    private volatile Entry? m_entry;

    public T Value
    {
        get
        {
            Entry? entry = m_entry;
            int revision = DesignData.Revision;
            if (entry == null || entry.Revision != revision)
                m_entry = entry = new Entry(revision, make());
            return entry.Value;
        }
    }

    private sealed record Entry(int Revision, T Value);
}
