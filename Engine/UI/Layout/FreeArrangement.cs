/*
 * Joins the spans of the unanchored children into one box and notes where the origin falls in it,
 * so that growing does not shift them.
 */
namespace Engine;

/// <summary>Code places the children, and the box is as large as what stands in it.</summary>
internal sealed class FreeArrangement : Arrangement
{
    public override float Measure(LayoutNode node, int axis)
    {
        // Reversed on purpose: without a child that counts, max stays below min and the size is 0.
        float min = float.MaxValue, max = float.MinValue;
        foreach (LayoutNode child in node.children)
        {
            if (!child.takesRoom || !child.widget.inBounds || child.widget.ExtentOn(axis).isAnchored)
                continue;
            float length = child.Wanted(axis) * child.widget.transform.localScale[axis];
            float low = child.restingPosition[axis] - length * child.widget.rawPivot[axis];
            (min, max) = (MathF.Min(min, low), MathF.Max(max, low + length));
        }
        if (max <= min)
            return 0;

        float size = MathF.Ceiling(max - min + node.Padding(axis));
        // With 10 padding on both sides and children from -30 to 70, the size is 120 and the
        // origin (10 + 30) / 120, a third of the way.
        if (node.widget.ExtentOn(axis).followsContent && !node.widget.Get<ScrollView>())
            node.origin[axis] = (node.widget.padding[axis] - min) / size;
        return size;
    }

    public override void Arrange(LayoutNode node, int axis)
    {
        foreach (LayoutNode child in node.children)
            PlaceAlone(node, child, axis, Hold.None);
    }
}
