namespace Engine;

/// <summary>The rule by which a widget sizes and places its children, one axis (0 across, 1 down) at a time.</summary>
internal abstract class Arrangement
{
    public static readonly Arrangement BOX = new BoxArrangement(), FREE = new FreeArrangement();
    public static readonly Arrangement LINE = new LineArrangement(), GRID = new GridArrangement();

    /// <summary>The size that the children need, padding included; 0 without any.</summary>
    public abstract float Measure(LayoutNode node, int axis);

    /// <summary>Assigns every child its size and start.</summary>
    public abstract void Arrange(LayoutNode node, int axis);

    /// <summary>Where something of this length starts in the room, going by its anchors; centred without any.</summary>
    public static float Anchor(Extent extent, int axis, float room, float length) => (extent.start, extent.end) switch
    {
        ({ } start, { } end) => start + (room - start - end - length) / 2,
        ({ } start, null) => start,
        (null, { } end) => room - end - length,
        _ => (room - length) / 2 + (axis == 0 ? 1 : -1) * (extent.centre ?? 0),
    };

    /// <summary>Places a child by itself: at its anchors, else in the middle of the inside.</summary>
    protected static void PlaceAlone(LayoutNode node, LayoutNode child, int axis, Hold unanchored)
    {
        Extent extent = child.widget.ExtentOn(axis);
        bool fromEdges = extent.isAnchored && extent.sizing != Sizing.Percent;
        float length = child.Resolve(axis, fromEdges ? node.size[axis] : node.inside[axis], unbounded: node.IsUnbounded(axis));
        if (extent.isAnchored)
        {
            child.Assign(axis, length, Anchor(extent, axis, node.size[axis], length), Hold.Anchored);
            return;
        }

        // A box that grew around free children keeps its origin in the middle; centring its bounds would undo their every move.
        float half = child.origin[axis].HasValue ? child.OriginFromStart(axis, length) : length / 2;
        child.Assign(axis, length, node.PaddingBefore(axis) + node.inside[axis] / 2 - half, child.widget.managed ? unanchored : Hold.None);
    }

    /// <summary>Whether a child of a row, column or grid stands in its turn.</summary>
    protected static bool InTurn(LayoutNode node, LayoutNode child) =>
        (child.takesRoom || !(node.table.hideInactive || child.widget.pinned)) && child.widget.inBounds
            && !child.widget.horizontalExtent.isAnchored
        && !child.widget.verticalExtent.isAnchored;

    protected static void PlaceOutOfTurn(LayoutNode node, int axis)
    {
        foreach (LayoutNode child in node.children)
        {
            if (!InTurn(node, child))
                PlaceAlone(node, child, axis, child.takesRoom ? Hold.Loose : Hold.None);
        }
    }

    protected static float Share(Align align) => align switch { Align.Center => 0.5f, Align.End => 1, _ => 0 };
}
