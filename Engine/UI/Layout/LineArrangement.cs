/*
 * Sizes and places the children of a node in one line, one axis at a time. Measure answers the
 * length that a node needs, while Arrange splits on whether the axis runs along the line or across
 * it. Along it, one buffer of lengths is filled in a fixed order: content sizes first, then
 * Squeeze where a bounded row is too full, then ShareOut for the filling children, and positions
 * last.
 */
namespace Engine;

/// <summary>A row or a column.</summary>
internal sealed class LineArrangement : Arrangement
{
    public override float Measure(LayoutNode node, int axis)
    {
        bool along = axis == AxisOf(node);
        float needed = 0;
        int count = 0;
        foreach (LayoutNode child in node.children)
        {
            if (!InTurn(node, child))
                continue;
            needed = along ? needed + child.Wanted(axis) : MathF.Max(needed, child.Wanted(axis));
            count++;
        }
        // With no child in turn the answer is 0, without even the padding. Three children of 50
        // with a gap of 10 and padding of 20 need 190 along the line and 70 across it.
        return count == 0 ? 0 : needed + node.Padding(axis) + (along ? (count - 1) * node.table.gap[axis] : 0);
    }

    public override void Arrange(LayoutNode node, int axis)
    {
        PlaceOutOfTurn(node, axis);
        if (axis == AxisOf(node))
            ArrangeAlong(node, axis);
        else
            ArrangeAcross(node, axis);
    }

    private static int AxisOf(LayoutNode node) => node.table.flow == Flow.Row ? 0 : 1;

    private static void ArrangeAcross(LayoutNode node, int axis)
    {
        float room = node.inside[axis];
        foreach (LayoutNode child in node.children)
        {
            if (!InTurn(node, child))
                continue;
            bool stretch = axis == 0 && child.widget.fillsColumn && child.widget.ExtentOn(0).followsContent;
            float length = child.Resolve(axis, room, stretch, node.IsUnbounded(axis));
            child.Assign(axis, length, node.PaddingBefore(axis) + (room - length) * Share(node.table.align), Hold.InTurn);
        }
    }

    private static void ArrangeAlong(LayoutNode node, int axis)
    {
        Span<float> lengths = node.children.Count <= 256 ? stackalloc float[node.children.Count] : new float[node.children.Count];
        // One gap too many goes in because the loop takes one per child: 100 inside, gap 10 and
        // lengths 30 and 40 leave 110 - 40 - 50 = 20.
        float gap = node.table.gap[axis], left = node.inside[axis] + gap, shares = 0;
        int count = 0;
        for (int i = 0; i < lengths.Length; i++)
        {
            LayoutNode child = node.children[i];
            if (!InTurn(node, child))
                continue;
            Extent extent = child.widget.ExtentOn(axis);
            // A filling child keeps length 0 until ShareOut but pays its gap now, so Squeeze has
            // nothing to cut from it.
            if (extent.sizing == Sizing.Fill)
                shares += extent.size;
            else
                lengths[i] = child.Resolve(axis, node.inside[axis], unbounded: true);
            left -= lengths[i] + gap;
            count++;
        }

        if (left < 0 && axis == 0 && !node.IsUnbounded(axis))
            left = Squeeze(node, lengths, left);
        left = ShareOut(node, axis, lengths, left, shares);

        Align pack = node.table.pack;
        if (pack == Align.Spread && count > 1)
            gap += MathF.Max(left, 0) / (count - 1);
        // In an unbounded node a shortfall counts as 0 and doesn't shift the start; in a bounded
        // one it does, by its share.
        float at = node.PaddingBefore(axis) + (node.IsUnbounded(axis) ? MathF.Max(left, 0) : left) * Share(pack);
        for (int i = 0; i < lengths.Length; i++)
        {
            if (!InTurn(node, node.children[i]))
                continue;
            node.children[i].Assign(axis, lengths[i], at, Hold.InTurn);
            at += lengths[i] + gap;
        }
    }

    /// <summary>Gives what is left to the children that fill, and answers what is left then.</summary>
    private static float ShareOut(LayoutNode node, int axis, Span<float> lengths, float left, float shares)
    {
        for (int i = 0; i < lengths.Length && shares > 0; i++)
        {
            Extent extent = node.children[i].widget.ExtentOn(axis);
            if (extent.sizing != Sizing.Fill || !InTurn(node, node.children[i]))
                continue;
            lengths[i] = extent.Limit(left * extent.size / shares);
            // Room and shares shrink together, so what a limit refuses goes to later children: of
            // 100 for two shares of 1, a first child held to 30 leaves 70 for the second.
            left -= lengths[i];
            shares -= extent.size;
        }
        return left;
    }

    /// <summary>Takes what a row lacks from its widest texts, so that a short number beside a long name stays whole.</summary>
    private static float Squeeze(LayoutNode node, Span<float> lengths, float left)
    {
        while (left < 0)
        {
            float widest = 0, next = 0;
            int ties = 0;
            for (int i = 0; i < lengths.Length; i++)
            {
                float length = node.children[i].canShrink ? lengths[i] : 0;
                if (length > widest)
                {
                    next = widest;
                    widest = length;
                    ties = 0;
                }
                else if (length < widest)
                {
                    next = MathF.Max(next, length);
                }
                ties += length == widest ? 1 : 0;
            }
            if (widest == 0)
                break;

            // The widest drop no further than the next width, then shrink together: 100, 80 and 50
            // that lack 50 become 80, 80, 50, then 65, 65, 50. Rounding up can leave a little
            // over, which ShareOut can use.
            float cut = MathF.Min(widest - next, MathF.Ceiling(-left / ties));
            for (int i = 0; i < lengths.Length; i++)
                lengths[i] -= lengths[i] == widest && node.children[i].canShrink ? cut : 0;
            left += cut * ties;
        }
        return left;
    }
}
