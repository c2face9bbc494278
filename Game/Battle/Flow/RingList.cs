namespace Game.Battle;

/// <summary>A list with a current position that wraps around.</summary>
public sealed class RingList<T>
{
    private readonly List<T> m_list = [];

    public int Count => m_list.Count;

    /// <summary>The current position; -1 while the list is empty.</summary>
    public int Index { get; private set; } = -1;

    public T Current => m_list[Index];
    public T First => m_list[0];

    public T this[int index] => m_list[index];

    public void Add(T item)
    {
        m_list.Add(item);
        Index = Math.Max(Index, 0);
    }

    /// <summary>Inserts right after the current item.</summary>
    public void Insert(T item)
    {
        m_list.Insert(Index + 1, item);
        Index = Math.Max(Index, 0);
    }

    public bool Contains(T item) => m_list.Contains(item);

    /// <summary>Removes every occurrence. When the current item goes, the one before it becomes current.</summary>
    public void Remove(T item)
    {
        for (int i = m_list.Count - 1; i >= 0; i--)
        {
            if (!EqualityComparer<T>.Default.Equals(m_list[i], item))
                continue;

            m_list.RemoveAt(i);
            if (i <= Index)
                Index--;
        }

        if (Index < 0)
            Index = Count - 1;
    }

    public void Clear()
    {
        m_list.Clear();
        Index = -1;
    }

    public void Next() => Turn(1);

    public void Prev() => Turn(Count - 1);

    public List<T>.Enumerator GetEnumerator() => m_list.GetEnumerator();

    private void Turn(int steps)
    {
        if (Count > 0)
            Index = (Index + steps) % Count;
    }
}
