/*
 * Holds the list's records in a linked list and its spare rows in a queue. Differences between
 * record indices serve as distances, from which the layout estimates the room taken by records
 * that have no row. Rows are linked to entries rather than to records, which is why renew keeps
 * entries by key. Removing and clearing raise onDataRemoved; adding and renew raise nothing.
 */
namespace Game.UI;

public partial class ScrollableList<DType, NType>
{
    /// <summary>The records. Removing one updates the rows at once; after adding, call <see cref="UpdateList"/>.</summary>
    public sealed class DataList
    {
        private readonly LinkedList<DType> m_data = new();

        public event Action? onDataRemoved;

        public LinkedListNode<DType>? first => m_data.First;
        public LinkedListNode<DType>? last => m_data.Last;
        public bool isEmpty => m_data.Count == 0;

        /// <summary>The span of the indices, gaps included.</summary>
        public int count => last is null ? 0 : getCountToTheLeft(last) + 1;

        public LinkedListNode<DType>? firstActive => first is { Value.ignored: true } ? getNextActive(first) : first;
        public LinkedListNode<DType>? lastActive => last is { Value.ignored: true } ? getPreviousActive(last) : last;

        /// <summary>
        /// An empty list starts at 0; otherwise numbers run on below the first, so 0, 1, 2 becomes
        /// -1, 0, 1, 2 and count gives 2 - (-1) + 1 = 4.
        /// </summary>
        public void addFirst(DType item) => m_data.AddFirst(Numbered(item, first?.Value.index - 1));

        public void addLast(DType item) => m_data.AddLast(Numbered(item, last?.Value.index + 1));

        /// <summary>
        /// Shares the number of the entry it precedes, so indices may repeat along the list but
        /// adding never makes them fall.
        /// </summary>
        public void addBefore(LinkedListNode<DType> entry, DType item) => m_data.AddBefore(entry, Numbered(item, entry.Value.index));

        /// <summary>Holds other records from now on. One with a known key takes the entry of the old one, and so its row.</summary>
        public void renew(IEnumerable<DType> items)
        {
            var known = new Dictionary<object, LinkedListNode<DType>>();
            for (LinkedListNode<DType>? entry = first; entry is not null; entry = entry.Next)
            {
                entry.Value.removed = true;
                known.TryAdd(entry.Value.Key, entry);
            }

            // Clearing detaches the old entries, which could not be added again otherwise. The new
            // items are read only after this, so they must not be a lazy view of this list.
            m_data.Clear();
            foreach (DType item in items)
            {
                // A known entry is handed out once; a second item with the same key gets an entry
                // of its own.
                if (!known.Remove(item.Key, out LinkedListNode<DType>? entry))
                    entry = new LinkedListNode<DType>(item);
                // last is null at first, so numbering restarts at 0 without gaps, and Numbered
                // lifts the removed mark from records that stay.
                entry.Value = Numbered(item, last?.Value.index + 1);
                m_data.AddLast(entry);
            }
        }

        public bool hasOrderOf(IEnumerable<DType> items) => m_data.Select(item => item.Key).SequenceEqual(items.Select(item => item.Key));

        public void removeFirst() => remove(first);

        public void removeLast() => remove(last);

        public void remove(LinkedListNode<DType>? entry)
        {
            // Covers null and an entry that has already been removed, whose List is null, so
            // removing twice does nothing.
            if (entry?.List != m_data)
                return;

            entry.Value.removed = true;
            m_data.Remove(entry);
            onDataRemoved?.Invoke();
        }

        public void clear()
        {
            foreach (DType item in m_data)
                item.removed = true;
            m_data.Clear();
            onDataRemoved?.Invoke();
        }

        public int getCountToTheLeft(LinkedListNode<DType> entry) => entry.Value.index - first?.Value.index ?? 0;

        public int getCountToTheRight(LinkedListNode<DType> entry) => last?.Value.index - entry.Value.index ?? 0;

        public LinkedListNode<DType>? getNextActive(LinkedListNode<DType> entry) => Step(entry, forward: true);

        public LinkedListNode<DType>? getPreviousActive(LinkedListNode<DType> entry) => Step(entry, forward: false);

        internal static LinkedListNode<DType>? Step(LinkedListNode<DType>? entry, bool forward)
        {
            // Moves before it tests, so the given entry is never the answer; null means that no
            // record to be shown lies that way.
            do
                entry = forward ? entry?.Next : entry?.Previous;
            while (entry is { Value.ignored: true });
            return entry;
        }

        private static DType Numbered(DType item, int? index)
        {
            item.index = index ?? 0;
            item.removed = false;
            return item;
        }
    }

    /// <summary>The rows that show nothing. The template is the first of them.</summary>
    private sealed class NodePool
    {
        private readonly Queue<NType> m_queue = new();
        private readonly NType m_template;
        private int m_counter;

        /// <summary>
        /// The template is handed out as a row itself and is still what Take clones once the queue
        /// is empty.
        /// </summary>
        public NodePool(NType template) => Return(m_template = template);

        public NType Take()
        {
            if (!m_queue.TryDequeue(out NType? node))
            {
                node = Clone(m_template, m_template.transform.parent);
                node.name = $"Item_{m_counter++}";
            }

            node.obj.SetActive(true);
            if (!node.IsInit)
                node.TraverseTree();
            return node;
        }

        public void Return(NType node)
        {
            // A spare row must no longer report its height to whoever used it.
            node.onHeightChanged = null;
            node.obj.SetActive(false);
            m_queue.Enqueue(node);
        }

        public void DestroyAll()
        {
            // Reaches only spare rows, so rows in use have to be returned first.
            while (m_queue.TryDequeue(out NType? node))
                Destroy(node.obj);
        }
    }
}
