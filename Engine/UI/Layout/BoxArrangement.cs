/*
 * Serves widgets that are neither free nor hold a Table, and needs room for the most demanding
 * child, not for the sum.
 */
namespace Engine;

/// <summary>Children lie over each other, each at its anchors or in the centre.</summary>
internal sealed class BoxArrangement : Arrangement
{
    public override float Measure(LayoutNode node, int axis)
    {
        float needed = 0;
        foreach (LayoutNode child in node.children)
        {
            if (!child.takesRoom || !child.widget.managed || child.Wanted(axis) is not (> 0 and var wanted))
                continue;
            Extent extent = child.widget.ExtentOn(axis);
            // Margins replace the padding for an anchored child: 100 wanted with 10 before and 5
            // after needs 115.
            needed = MathF.Max(needed, wanted + (extent.isAnchored ? extent.margins : node.Padding(axis)));
        }
        return needed;
    }

    public override void Arrange(LayoutNode node, int axis)
    {
        foreach (LayoutNode child in node.children)
            PlaceAlone(node, child, axis, Hold.Loose);
    }
}
