using System.Numerics;

namespace Game.Foundation;

/// <summary>A map keyed by an enumeration of at most 64 values. Lookups and iteration allocate nothing.</summary>
public class EnumCollection<TKey, TValue> where TKey : struct, Enum
{
    public const int MaxEnumSize = 64;

    private static TKey[]? s_enumValues;

    private readonly TKey[] m_enumValues = s_enumValues ??= EnumExtensions.GetSortedValues<TKey>();
    private readonly EnumExtensions.Comparer<TKey> m_comparer = EnumExtensions.GetComparer<TKey>();
    private readonly TValue[] m_values;
    private ulong m_keys;
    private int m_indexCache;

    public EnumCollection()
    {
        if (m_enumValues.Length == 0)
            throw new ArgumentException($"Enum of type '{typeof(TKey).Name}' is empty");
        if (m_enumValues.Length > MaxEnumSize)
            throw new ArgumentException($"Max Enum size = {MaxEnumSize}");

        // A key type without a comparer fails here, not in the middle of a battle.
        m_comparer.Compare(default, default);
        m_values = new TValue[m_enumValues.Length];
        Keys = new Present<TKey>(this, m_enumValues);
        Values = new Present<TValue>(this, m_values);
    }

    public int Count => BitOperations.PopCount(m_keys);

    /// <summary>The present keys, ascending.</summary>
    public Present<TKey> Keys { get; }

    public Present<TValue> Values { get; }

    public TValue this[TKey key]
    {
        // The cache points behind the key read last: reading in order, or reading and then writing a key, needs no search.
        get
        {
            int index = IndexOf(key, m_indexCache);
            if (!Has(index))
                throw new KeyNotFoundException("The given key is not exist");

            m_indexCache = index + 1 == m_values.Length ? 0 : index + 1;
            return m_values[index];
        }
        set => Store(IndexOf(key, (m_indexCache == 0 ? m_values.Length : m_indexCache) - 1), value);
    }

    public void Add(TKey key, TValue value)
    {
        int index = GetIndexOf(key);
        if (Has(index))
            throw new ArgumentException("An element with the same key already exists");

        Store(index, value);
    }

    public void Remove(TKey key)
    {
        int index = GetIndexOf(key);
        m_keys &= ~(1UL << index);
        m_values[index] = default!;
    }

    public void Clear()
    {
        Array.Clear(m_values);
        m_keys = 0;
    }

    public bool ContainsKey(TKey key) => Has(GetIndexOf(key));

    /// <summary>The key's place among all values of the enumeration.</summary>
    public int GetIndexOf(TKey key)
    {
        int index = Array.BinarySearch(m_enumValues, key, m_comparer);
        return index >= 0 ? index : throw new ArgumentException($"The key {key} is not defined in the Enum type '{typeof(TKey).Name}'.");
    }

    private int IndexOf(TKey key, int guess) => m_comparer.Equals(m_enumValues[guess], key) ? guess : GetIndexOf(key);

    private bool Has(int index) => (m_keys & (1UL << index)) != 0;

    private void Store(int index, TValue value)
    {
        m_values[index] = value;
        m_keys |= 1UL << index;
    }

    /// <summary>The slots of the present keys.</summary>
    public sealed class Present<T>(EnumCollection<TKey, TValue> owner, T[] slots) : IEnumerable<T>
    {
        public Enumerator<T> GetEnumerator() => new(owner, slots);

        IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    /// <summary>A value type, so that loops allocate nothing and may be nested.</summary>
    public struct Enumerator<T>(EnumCollection<TKey, TValue> owner, T[] slots) : IEnumerator<T>
    {
        private int m_index = -1;

        public readonly T Current => slots[m_index];

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            do
                m_index++;
            while (m_index < slots.Length && !owner.Has(m_index));
            return m_index < slots.Length;
        }

        public void Reset() => m_index = -1;

        public readonly void Dispose()
        {
        }
    }
}
