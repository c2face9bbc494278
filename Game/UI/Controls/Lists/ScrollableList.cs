namespace Game.UI;

/// <summary>
/// A vertical list of any length that keeps only the rows in and near the view, and moves them from one end to the other.
/// To show records: <see cref="ClearData"/>, <see cref="AddData(IEnumerable{DType})"/>, <see cref="UpdateList"/>.
/// When they change while the player looks on: <see cref="Renew"/>.
/// </summary>
public partial class ScrollableList<DType, NType> : Form where DType : ScrollableItemData where NType : ScrollableListNode<DType>
{
    [Serialize] private ScrollView _scrollView = null!;

    /// <summary>The first row, right inside the scroll view; the others are copies of it.</summary>
    [Serialize] private NType _node = null!;

    /// <summary>The first record stands at the bottom, as in a chat.</summary>
    [Serialize] private bool _inverted;

    [Serialize] private float _gapHeight = 16;

    private NodePool? m_pool;
    private bool m_updating;

    public ScrollableList() => dataList.onDataRemoved += () => UpdateList(checkRemoved: true);

    public enum RepositionMode { Downward_All = 0, Downward_LastOne = 1, Upward_All = 2, Upward_LastOne = 3 }

    public DataList dataList { get; } = new();

    /// <summary>The rows in use, in the order of their records.</summary>
    public LinkedList<NType> activeNodes { get; } = new();

    public IReadOnlyList<NType> currentActiveNodes => [.. activeNodes];
    public bool HasData => !dataList.isEmpty;
    public ScrollView scrollView => _scrollView;
    public Panel? cachedPanel => Get<Panel>();

    /// <summary>What the scroll view shows, in the world.</summary>
    public Bounds ViewBounds => _scrollView.panel.worldCorners is var corners ? Bounds.MinMax(corners[0], corners[2]) : default;

    public void AddData(DType item) => dataList.addLast(item);

    public void AddData(IEnumerable<DType> items)
    {
        foreach (DType item in items)
            dataList.addLast(item);
    }

    public void ClearData()
    {
        m_awaited = null;
        dataList.clear();
    }

    /// <summary>Brings the rows in line with the records and the view. A hidden list does that when it is shown.</summary>
    /// <param name="defaultDragAmount">Not read: a list that was empty starts at its first record.</param>
    /// <param name="checkRemoved">Records in view may have been removed, ignored or inserted.</param>
    public void UpdateList(float defaultDragAmount = 0, bool checkRemoved = false)
    {
        if (m_pool is null || !obj.active || m_updating)
            return;

        bool changed;
        m_updating = true;
        try
        {
            changed = Refill(checkRemoved && DropStaleNodes());
        }
        finally
        {
            m_updating = false;
        }

        if (changed)
            onActiveNodesChanged();
    }

    /// <summary>Destroys all rows, the template too: the list is of no use afterwards.</summary>
    public void destroyNodes()
    {
        ReturnAllNodes();
        m_pool?.DestroyAll();
        m_pool = null;
    }

    protected virtual void onScrollViewMoved(Vector2 delta) => UpdateList();

    /// <summary>Other records have come into view, or near it.</summary>
    protected virtual void onActiveNodesChanged() { }

    protected override void OnAwake()
    {
        m_pool = new NodePool(_node);
        m_span = CreateSpan();
        _scrollView.moved += onScrollViewMoved;
        _scrollView.Get<Widget>()?.resized += () => m_resized = true;
    }

    protected override void OnEnabled() => UpdateList();

    protected override void OnDisabled()
    {
        m_awaited = null;
        ReturnAllNodes();
    }

    protected override void OnLateUpdate()
    {
        if (m_awaited is { } read && !IsInUse)
            Renew(read);
        if (!m_resized)
            return;

        // Rows wrap their texts anew, and the view may hold more of them.
        m_resized = false;
        OnRowResized();
    }

    private void OnRowResized()
    {
        repositionNodes(RepositionMode.Downward_All);
        UpdateList();
    }

    private NType TakeNode()
    {
        NType node = m_pool!.Take();
        node.onHeightChanged = OnRowResized;
        return node;
    }

    private void ReturnAllNodes()
    {
        foreach (NType node in activeNodes)
            m_pool?.Return(node);
        activeNodes.Clear();
    }

    /// <summary>Keeps the rows that still show an unbroken run of records.</summary>
    private bool DropStaleNodes()
    {
        int before = activeNodes.Count;
        LinkedListNode<DType>? previous = null;
        foreach (NType node in currentActiveNodes)
        {
            LinkedListNode<DType> entry = node.linkToData!;
            if (previous is null ? entry is { List: not null, Value.ignored: false } : entry == dataList.getNextActive(previous))
            {
                previous = entry;
                continue;
            }

            activeNodes.Remove(node);
            m_pool!.Return(node);
        }

        if (activeNodes.Count < before)
            repositionNodes(RepositionMode.Downward_All);
        return activeNodes.Count < before;
    }
}
