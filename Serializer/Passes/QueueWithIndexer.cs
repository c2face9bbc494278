/*
 * Hands values out in the order they came, from one growing array; both positions only move
 * forward until Clear rewinds them.
 */
using System.Runtime.CompilerServices;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>Filled by the size pass, drained by the write pass. It keeps its storage, so a warm call allocates nothing.</summary>
    internal sealed class QueueWithIndexer<T>
    {
        private const int INITIAL_SLOTS = 32;
        private const int MAX_KEPT_SLOTS = 1 << 18;

        private T[] m_items = new T[INITIAL_SLOTS];
        private int m_first;
        private int m_end;

        public int Count => m_end - m_first;

        /// <summary>
        /// Counts from the oldest value still queued. A reference taken here points into the old
        /// array once Enqueue grows it.
        /// </summary>
        public ref T this[int index] => ref m_items[m_first + index];

        public void Enqueue(T value)
        {
            if (m_end == m_items.Length)
                Array.Resize(ref m_items, 2 * m_end);
            m_items[m_end++] = value;
        }

        public T Dequeue() => m_first < m_end ? m_items[m_first++] : throw Writer.ValueChanged();

        public void Clear()
        {
            // An array beyond 262,144 slots is dropped; a kept one is wiped up to m_end, so it
            // holds no objects alive.
            if (m_items.Length > MAX_KEPT_SLOTS)
                m_items = new T[INITIAL_SLOTS];
            else if (RuntimeHelpers.IsReferenceOrContainsReferences<T>())
                Array.Clear(m_items, 0, m_end);
            m_first = m_end = 0;
        }
    }
}
