namespace Game.Foundation;

/// <summary>A list of fixed capacity that drops its oldest element when full. Enumeration and copies include the empty slots.</summary>
public class LimitedList<T> : IEnumerable<T?>
{
    private readonly T?[] m_slots;

    /// <summary>Starts with the first <paramref name="maxsize"/> of the given elements.</summary>
    public LimitedList(int maxsize, IEnumerable<T?>? startElements = null)
    {
        m_slots = new T?[maxsize];
        startElements?.Take(maxsize).ToArray().CopyTo(m_slots, 0);
        UpdateCount();
    }

    public int MaxSize => m_slots.Length;

    public int Count { get; set; }

    /// <summary>Writing counts one more element, whether or not the slot was empty.</summary>
    public T? this[int index]
    {
        get => m_slots[Checked(index)];
        set
        {
            m_slots[Checked(index)] = value;
            Count = Math.Min(Count + 1, MaxSize);
        }
    }

    public void UpdateCount() => Count = m_slots.Count(slot => !EqualityComparer<T>.Default.Equals(slot, default));

    public void Add(T? value)
    {
        if (Count >= MaxSize)
            LeftShift();
        this[Math.Min(Count, MaxSize - 1)] = value;
    }

    /// <summary>Drops the oldest element and leaves the last slot empty; <see cref="Count"/> stays.</summary>
    public void LeftShift()
    {
        Array.Copy(m_slots, 1, m_slots, 0, MaxSize - 1);
        m_slots[^1] = default;
    }

    public void Clear()
    {
        Array.Clear(m_slots);
        Count = 0;
    }

    public bool Contains(T? item) => Array.IndexOf(m_slots, item) >= 0;

    public T?[] ToArray() => [.. m_slots];

    public List<T?> ToList() => [.. m_slots];

    public HashSet<T?> ToHashSet() => [.. m_slots];

    public void CopyTo(T?[] array) => m_slots.CopyTo(array, 0);

    public IEnumerator<T?> GetEnumerator() => m_slots.AsEnumerable().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private int Checked(int index) =>
        index >= 0 && index < MaxSize ? index : throw new IndexOutOfRangeException($"Index {index} is out of range {MaxSize - 1}");
}
