using System.Runtime.CompilerServices;

namespace Game.Battle;

public static class Snapshot
{
    /// <summary>Lets a collection expression make one.</summary>
    public static Snapshot<T> Of<T>(ReadOnlySpan<T> items) => new(items.ToArray());
}

/// <summary>
/// A list that never changes. It can be walked while its owner already holds a newer one, and <c>foreach</c> allocates nothing.
/// </summary>
[CollectionBuilder(typeof(Snapshot), nameof(Snapshot.Of))]
public sealed class Snapshot<T>(IEnumerable<T> items) : IReadOnlyList<T>
{
    private readonly T[] m_items = [.. items];

    public int Count => m_items.Length;

    public T this[int index] => m_items[index];

    public int IndexOf(T item) => Array.IndexOf(m_items, item);

    public Enumerator GetEnumerator() => new(m_items);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => ((IEnumerable<T>)m_items).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => m_items.GetEnumerator();

    public struct Enumerator(T[] items)
    {
        private int m_index = -1;

        public readonly T Current => items[m_index];

        public bool MoveNext() => ++m_index < items.Length;
    }
}
