namespace Engine;

/// <summary>
/// Equal cells, filled row by row, or column by column where the number of rows is fixed. A child stands in the middle of its cell, or
/// fills it. Packed to the centre, the rows are as equal as they can be, and the last one stands in the middle as well: six cards where
/// five would fit are three and three.
/// </summary>
internal sealed class GridArrangement : Arrangement
{
    public override float Measure(LayoutNode node, int axis)
    {
        int count = CountOf(node);
        int cells = node.table.rows > 0 ? (axis == 0 ? Columns(node) : node.table.rows)
            : axis == 0 ? (node.table.columns > 0 ? Columns(node) : count)
            : LinesOf(Columns(node), count);
        return count == 0 ? 0 : cells * (Largest(node, axis) + node.table.gap[axis]) - node.table.gap[axis] + node.Padding(axis);
    }

    public override void Arrange(LayoutNode node, int axis)
    {
        PlaceOutOfTurn(node, axis);
        int columns = Columns(node), rows = node.table.rows, count = CountOf(node), index = 0;
        float cell = Cell(node, axis, columns), step = cell + node.table.gap[axis], first = node.PaddingBefore(axis);
        if (axis == 0)
        {
            float left = MathF.Max(node.inside.x + node.table.gap.x - columns * step, 0);
            first += left * Share(node.table.pack);
            step += node.table.pack == Align.Spread && columns > 1 ? left / (columns - 1) : 0;
        }

        foreach (LayoutNode child in node.children)
        {
            if (!InTurn(node, child))
                continue;
            float length = child.Resolve(axis, cell);
            (int column, int row) = rows > 0 ? (index / rows, index % rows) : (index % columns, index / columns);
            bool isCentred = axis == 0 && rows == 0 && node.table.pack == Align.Center;
            float place = axis == 1 ? row : isCentred ? column + EmptyBeside(row, columns, count) / 2f : column;
            child.Assign(axis, length, first + place * step + (cell - length) / 2, Hold.InTurn);
            index++;
        }
    }

    /// <summary>The cells that the last row has left over.</summary>
    private static int EmptyBeside(int row, int columns, int count) => Math.Max(0, (row + 1) * columns - count);

    private static int CountOf(LayoutNode node)
    {
        int count = 0;
        foreach (LayoutNode child in node.children)
            count += InTurn(node, child) ? 1 : 0;
        return count;
    }

    private static int Columns(LayoutNode node)
    {
        int count = CountOf(node);
        if (node.table.rows > 0)
            return Math.Max(1, LinesOf(node.table.rows, count));

        int most = node.table.columns > 0 ? node.table.columns
            : Math.Max(1, (int)((node.inside.x + node.table.gap.x) / MathF.Max(Largest(node, 0) + node.table.gap.x, 1)));
        return node.table.pack == Align.Center && count > 0 ? LinesOf(LinesOf(most, count), count) : most;
    }

    /// <summary>How many lines of this length the cells need.</summary>
    private static int LinesOf(int length, int count) => (count + length - 1) / length;

    private static float Cell(LayoutNode node, int axis, int columns)
    {
        bool shared = axis == 0 && node.table.cell.x <= 0
            && node.children.Exists(child => child.widget.horizontalExtent.sizing == Sizing.Fill);
        return shared ? MathF.Floor((node.inside.x + node.table.gap.x) / columns - node.table.gap.x) : Largest(node, axis);
    }

    private static float Largest(LayoutNode node, int axis)
    {
        float largest = node.table.cell[axis];
        if (largest > 0)
            return largest;
        foreach (LayoutNode child in node.children)
            largest = InTurn(node, child) ? MathF.Max(largest, child.Wanted(axis)) : largest;
        return largest;
    }
}
