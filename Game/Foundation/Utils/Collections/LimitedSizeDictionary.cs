namespace Game.Foundation;

/// <summary>A map that forgets its oldest key beyond a size. Only its own <see cref="Add"/> and <see cref="Remove"/> keep count.</summary>
public class LimitedSizeDictionary<TKey, TValue> : Dictionary<TKey, TValue> where TKey : notnull
{
    private readonly int m_size;
    private Queue<TKey> m_queue = new();

    public LimitedSizeDictionary(int size)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(size, 1);
        m_size = size;
    }

    public new void Add(TKey key, TValue value)
    {
        base.Add(key, value);
        if (m_queue.Count == m_size)
            base.Remove(m_queue.Dequeue());
        m_queue.Enqueue(key);
    }

    public new bool Remove(TKey key)
    {
        if (!base.Remove(key))
            return false;

        m_queue = new Queue<TKey>(m_queue.Where(other => !Comparer.Equals(other, key)));
        return true;
    }
}
