using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>How firmly layout holds a widget along one axis.</summary>
internal enum Hold
{
    /// <summary>Code decides.</summary>
    None,

    /// <summary>Centred, until code moves it.</summary>
    Loose,
    Anchored,
    InTurn,
}

/// <summary>One value across and one down.</summary>
[InlineArray(2)]
internal struct PerAxis<T>
{
    private T m_across;
}

/// <summary>
/// The layout state of one widget. A change marks the widget and its ancestors; whoever next asks for a size or draws settles the
/// tree from its root: all widths, then all heights, then positions. Subtrees that are clean and keep their size are skipped.
/// </summary>
internal sealed class LayoutNode(Widget widget)
{
    private const float MOVED = 0.01f;

    private static readonly Queue<LayoutNode> s_arranged = [];
    private static readonly List<LayoutNode> s_noChildren = [];
    private static bool s_running;

    /// <summary>Where the origin lies in a free box that grew around its children; null where the pivot decides.</summary>
    public PerAxis<float?> origin;

    private PerAxis<float?> m_wanted;
    private PerAxis<Hold> m_holds;
    private Vector2 m_size, m_start, m_canvas, m_announcedSize;
    private int m_settledAt = -1, m_freeChildrenSeen;
    private bool m_dirty = true, m_gathered, m_placed, m_placeAll;
    private Table? m_table;

    /// <summary>Counts every change anywhere, so that a settled widget knows it with one comparison.</summary>
    public static int changes { get; private set; }

    /// <summary>Counts how often this widget was laid out.</summary>
    public int arrangements { get; private set; }

    public Widget widget { get; } = widget;
    public List<LayoutNode> children { get; private set; } = s_noChildren;
    public Vector2 size => m_size;
    public Vector2 inside => Vector2.Max(m_size - new Vector2(Padding(0), Padding(1)), Vector2.zero);
    public Table table => m_table!;
    public bool isFree => widget.free || m_table is { enabled: false };
    public bool hasChildrenBehind { get; private set; }
    public bool takesRoom => widget.obj.activeSelf && !widget.pinned;

    private LayoutNode? parent => widget.obj?.transform.parent?.Get<Widget>()?.layout;

    private Arrangement arrangement =>
        isFree ? Arrangement.FREE : m_table is null ? Arrangement.BOX : m_table.flow == Flow.Grid ? Arrangement.GRID : Arrangement.LINE;

    public static void CanvasChanged() => changes++;

    /// <param name="placeAll">Also takes back children in their turn that code has moved.</param>
    public void Invalidate(bool placeAll = false)
    {
        changes++;
        m_placeAll |= placeAll;

        // Above a widget that waits for layout all do, or learn it when they are next settled.
        for (LayoutNode? node = this; node is { m_dirty: false } or { m_gathered: true }; node = node.parent)
        {
            node.m_dirty = true;
            node.m_gathered = false;
            node.m_wanted[0] = node.m_wanted[1] = null;
        }
    }

    public void Settle()
    {
        if (m_settledAt == changes || s_running)
            return;

        // A widget that was added to its object later than the object to its parent has told nobody yet.
        LayoutNode? above = parent;
        if (m_dirty && above is { m_dirty: false })
            above.Invalidate();
        m_settledAt = changes;
        if (above is not null)
            above.Settle();
        else if (m_dirty || m_canvas != UiRoot.canvasSize)
            Run();
    }

    /// <summary>Nothing tells when code moves an object, so a box that grows around free children looks every frame.</summary>
    public void WatchFreeChildren()
    {
        if (!isFree || !(widget.ExtentOn(0).followsContent || widget.ExtentOn(1).followsContent))
            return;
        int seen = 0;
        foreach (LayoutNode child in children)
            seen = HashCode.Combine(seen, child.restingPosition, child.widget.transform.localScale);
        if (seen != m_freeChildrenSeen)
            Invalidate();
        m_freeChildrenSeen = seen;
    }

    /// <summary>The position without what animation and scrolling have added.</summary>
    public Vector2 restingPosition =>
        (Vector2)widget.transform.localPosition - widget.offset + Vector2.Scale(widget.scrolled, widget.transform.localScale);

    /// <summary>Takes along what belongs to the frame of a scroll view: its hit area and its pinned children.</summary>
    public void MoveFrame(Vector2 by)
    {
        foreach (LayoutNode child in children)
        {
            if (!child.widget.pinned)
                continue;
            child.widget.transform.localPosition += (Vector3)by;
            child.widget.slot += by;
        }
        widget.FitCollider();
    }

    public float PaddingBefore(int axis) => axis == 0 ? widget.padding.x : widget.padding.w;

    public float Padding(int axis) => widget.padding[axis] + widget.padding[axis + 2];

    /// <summary>Whether children may be larger than the widget along this axis.</summary>
    public bool IsUnbounded(int axis) => isFree || (widget.Get<ScrollView>() is { } view && (axis == 0 ? view.horizontal : view.vertical));

    /// <summary>The size that a parent should leave for this widget. Heights are valid once widths are settled.</summary>
    public float Wanted(int axis)
    {
        Extent extent = widget.ExtentOn(axis);
        if (extent.sizing == Sizing.Units)
            return extent.Limit(extent.size);
        Gather();
        return m_wanted[axis] ??= extent.Limit(
            MathF.Ceiling(widget.Measure(axis, arrangement.Measure(this, axis), extent.followsContent) - MOVED));
    }

    /// <summary>The size that this widget takes of the room that it is offered.</summary>
    public float Resolve(int axis, float room, bool stretch = false, bool unbounded = false)
    {
        Extent extent = widget.ExtentOn(axis);
        return extent.Limit(extent.sizing switch
        {
            Sizing.Units => extent.size,
            Sizing.Percent => room * extent.size / 100,
            _ when extent.sizing == Sizing.Fill || extent.isStretched || stretch => room - extent.margins,
            _ when axis == 0 && !unbounded && canShrink => MathF.Min(Wanted(axis), room - extent.margins),
            _ => Wanted(axis),
        });
    }

    /// <summary>Texts, and what grows around them, give way when the room is too narrow.</summary>
    public bool canShrink => widget.ExtentOn(0).followsContent && !isFree && (widget is Label || children.Exists(child => child.canShrink));

    /// <param name="start">From the parent's left or upper edge.</param>
    public void Assign(int axis, float length, float start, Hold hold)
    {
        m_start[axis] = MathF.Floor(start);
        m_holds[axis] = hold;
        if (length != m_size[axis])
        {
            m_size[axis] = length;
            m_dirty = true;
            m_wanted[1] = axis == 0 ? null : m_wanted[1];
        }
        if (!m_dirty)
            return;
        Gather();
        arrangement.Arrange(this, axis);
    }

    /// <summary>The distance of the origin from the left or upper edge.</summary>
    public float OriginFromStart(int axis, float length) => length * (axis == 0 ? widget.rawPivot.x : 1 - widget.rawPivot.y);

    private void Gather()
    {
        if (m_gathered)
            return;
        m_gathered = true;
        m_table = widget.Get<Table>();
        origin[0] = origin[1] = null;
        if (children == s_noChildren && widget.transform.childCount > 0)
            children = new List<LayoutNode>(widget.transform.childCount);
        children.Clear();
        for (int i = 0; i < widget.transform.childCount; i++)
        {
            if (widget.transform.GetChild(i).Get<Widget>() is { } child)
                children.Add(child.layout);
        }
        m_table?.Sort(children);
        hasChildrenBehind = children.Exists(child => child.widget.behind);
    }

    private void Run()
    {
        s_running = true;
        try
        {
            m_canvas = UiRoot.canvasSize;
            for (int axis = 0; axis < 2; axis++)
            {
                Extent extent = widget.ExtentOn(axis);
                float length = Resolve(axis, m_canvas[axis], unbounded: true);
                Assign(axis, length, Arrangement.Anchor(extent, axis, m_canvas[axis], length), extent.isAnchored ? Hold.Loose : Hold.None);
            }
            Place(new Vector2(-MathF.Floor(m_canvas.x) / 2, MathF.Floor(m_canvas.y) / 2), false);
            Commit();
        }
        finally
        {
            s_running = false;
        }

        // Handlers may change sizes and ask for them, so they run when the tree is whole again.
        while (s_arranged.TryDequeue(out LayoutNode? node))
            node.Announce();
    }

    private void Commit()
    {
        if (!m_dirty)
            return;
        var corner = new Vector2(-OriginFromStart(0, m_size.x), OriginFromStart(1, m_size.y));
        foreach (LayoutNode child in children)
        {
            child.Place(child.widget.pinned ? corner + widget.scrolled : corner, m_placeAll);
            child.Commit();
        }
        m_dirty = false;
        m_placeAll = false;
        arrangements++;
        s_arranged.Enqueue(this);
    }

    // A position is written only when the slot has changed, so code may move a widget without layout pulling it back.
    private void Place(Vector2 parentCorner, bool force)
    {
        Vector2 slot = parentCorner + new Vector2(m_start.x + OriginFromStart(0, m_size.x), -m_start.y - OriginFromStart(1, m_size.y));
        Vector2 resting = restingPosition;
        Vector3 position = widget.transform.localPosition;
        bool movedByCode = false;
        for (int axis = 0; axis < 2; axis++)
            movedByCode |= m_holds[axis] == Hold.Loose && MathF.Abs(resting[axis] - widget.slot[axis]) > MOVED;

        for (int axis = 0; axis < 2; axis++)
        {
            bool due = !m_placed || slot[axis] != widget.slot[axis] || (force && m_holds[axis] == Hold.InTurn);
            if (m_holds[axis] == Hold.None)
                slot[axis] = widget.slot[axis];
            else if (due && !(movedByCode && m_holds[axis] == Hold.Loose))
                position[axis] += slot[axis] - resting[axis];
        }
        widget.slot = slot;
        m_placed = true;
        widget.transform.localPosition = position;
    }

    private void Announce()
    {
        bool resized = m_announcedSize != m_size;
        m_announcedSize = m_size;
        widget.Arranged(resized);
        m_table?.Arranged();
    }
}
