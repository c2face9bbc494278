namespace Builder;

/// <summary>How a skin is cut into plates. Lengths are in world units: detail doesn't grow with the ship.</summary>
/// <param name="Largest">Cells along and around.</param>
/// <param name="Sunk">The share of plates that lie sunk and hold machinery.</param>
/// <param name="Odd">The share that comes from another batch of paint, or is patched with the accent colour.</param>
/// <param name="Spread">How much the tone of the others differs.</param>
/// <param name="Seams">How strongly light leaks from between the plates.</param>
public sealed record PlateStyle(float Height, float Gap, Vector2 Largest, float Sunk, float Odd, float Spread, bool Patched, float Seams)
{
    public static readonly PlateStyle Plain = new(0.022f, 0.02f, new Vector2(3, 2), 0.1f, 0.12f, 0.07f, false, 0);

    public PlateStyle With(TemplateNode node) => new(
        node.Take("plateHeight", Height),
        node.Take("plateGap", Gap),
        node.Take("plateCells", Largest),
        node.Take("sunk", Sunk),
        node.Take("odd", Odd),
        node.Take("spread", Spread),
        node.Take("patched", Patched),
        node.Take("seams", Seams));
}

/// <summary>Where something may stand on a plate: on its middle cell, with y up from it and z along the skin.</summary>
public readonly record struct PlateTop(Vector3 Centre, Quaternion Turn, float Length, float Width, bool Sunk);

/// <summary>
/// Turns a skin into armour. Neighbouring cells are merged into rectangular plates; each is lifted a little and pulled in at
/// its border, and the bevel in between becomes the panel line.
/// </summary>
/// <param name="paintAt">By the share of the way along and around.</param>
public sealed class Plating(Yard yard, Skin skin, PlateStyle style, Func<float, float, Paint> paintAt)
{
    private const float FLAT_AROUND = 0.93f, FLAT_ALONG = 0.96f;

    private readonly bool[,] m_covered = new bool[skin.Rows, skin.Columns];

    public List<PlateTop> Cover()
    {
        List<PlateTop> tops = [];
        foreach ((int row, int column) in skin.Cells)
        {
            if (!m_covered[row, column] && Lay(Cut(row, column)) is { } top)
                tops.Add(top);
        }
        return tops;
    }

    private Paint PaintOf(int row, int column) => paintAt((row + 0.5f) / skin.Rows, (column + 0.5f) / skin.Columns);

    /// <summary>A plate never crosses a sharp edge or a border of colours.</summary>
    private Plate Cut(int row, int column)
    {
        int lastRow = Math.Min(skin.Rows - 1, row + yard.Random.Next((int)style.Largest.x));
        int lastColumn = Math.Min(skin.Columns - 1, column + yard.Random.Next((int)style.Largest.y));
        var plate = new Plate(row, column, row, column);
        while (plate.LastColumn < lastColumn && Joins(row, plate.LastColumn + 1, column, FLAT_AROUND))
            plate.LastColumn++;
        while (plate.LastRow < lastRow
            && Enumerable.Range(column, plate.LastColumn - column + 1).All(j => Joins(plate.LastRow + 1, j, j, FLAT_ALONG)))
            plate.LastRow++;
        return plate;

        bool Joins(int i, int j, int besideColumn, float flatness) =>
            !m_covered[i, j] && PaintOf(i, j) == PaintOf(row, column)
                && Vector3.Dot(skin.Normal(i, j), skin.Normal(row, besideColumn)) > flatness;
    }

    private PlateTop? Lay(Plate plate)
    {
        Paint paint = PaintOf(plate.Row, plate.Column).Shade(1 + style.Spread * yard.Between(-1, 1));
        bool sunk = paint.Glow <= 0 && yard.Chance(style.Sunk) && plate.Row > 0 && plate.LastRow < skin.Rows - 1;
        float height = style.Height * (sunk ? -1.3f : yard.Between(0.55f, 1.15f));
        if (sunk)
            paint = paint.Shade(0.45f);
        else if (paint.Glow <= 0 && yard.Chance(style.Odd))
            paint = style.Patched ? yard.Livery[Tone.Accent] with { Gloss = 0.1f } : paint.Shade(0.78f);

        int row = (plate.Row + plate.LastRow + 1) / 2, column = (plate.Column + plate.LastColumn + 1) / 2;
        Vector3 normal = skin.Normal(row, column), origin = skin[plate.Row, plate.Column];
        Vector3 along = Vector3.ProjectOnPlane(skin[plate.LastRow + 1, plate.Column] - origin, normal).normalized;
        var across = Vector3.Cross(normal, along);
        yard.Mesh.Grain = (origin + along * yard.Between(0, 3) + across * yard.Between(0, 3), along, across);
        for (int i = plate.Row; i <= plate.LastRow; i++)
        {
            for (int j = plate.Column; j <= plate.LastColumn; j++)
                LayCell(plate, i, j, height, paint, sunk ? paint.Shade(0.7f) : paint.Worn(0.15f));
        }
        yard.Mesh.Grain = null;
        if (across == Vector3.zero)
            return null;

        Vector3 a = skin[row, column], b = skin[row + 1, column], c = skin[row + 1, column + 1], d = skin[row, column + 1];
        var turn = Quaternion.LookRotation(Vector3.ProjectOnPlane(b + c - a - d, normal), normal);
        return new PlateTop(skin.Centre(row, column) + normal * height, turn, (b + c - a - d).length / 2, (c + d - a - b).length / 2, sunk);
    }

    private void LayCell(Plate plate, int i, int j, float height, Paint paint, Paint rim)
    {
        m_covered[i, j] = true;
        Vector3 normal = skin.Normal(i, j);
        if (normal == Vector3.zero)
            return;

        // On the mirror plane a plate meets its own image, without a line.
        bool back = i == plate.Row, front = i == plate.LastRow;
        bool low = j == plate.Column && (skin.Closed || j > 0), high = j == plate.LastColumn && (skin.Closed || j < skin.Columns - 1);
        Vector3[] foot = [skin[i, j], skin[i + 1, j], skin[i + 1, j + 1], skin[i, j + 1]];
        Vector3[] top = [Lift(0, 0, back, low), Lift(1, 0, front, low), Lift(1, 1, front, high), Lift(0, 1, back, high)];
        bool[] bevels = [low, front, high, back];
        yard.Mesh.Quad(top[0], top[1], top[2], top[3], normal, paint);
        for (int k = 0, next = 1; k < foot.Length; k++, next = (k + 1) % foot.Length)
        {
            // Only the seams across the skin glow: they read as ribs, where a whole net would read as a wire model.
            Paint seam = style.Seams > 0 && k % 2 == 1 ? yard.Livery.Light(style.Seams) : paint.Shade(0.3f);
            if (bevels[k])
                yard.Mesh.Quad(foot[k], foot[next], top[next], top[k], normal, seam, rim);
        }

        Vector3 Lift(int di, int dj, bool endsAlong, bool endsAround)
        {
            Vector3 point = skin[i + di, j + dj];
            return point + skin.PointNormal(i + di, j + dj) * height
                + (endsAlong ? Inset(skin[i + 1 - di, j + dj] - point) : default)
                + (endsAround ? Inset(skin[i + di, j + 1 - dj] - point) : default);
        }
    }

    private Vector3 Inset(Vector3 way) => Vector3.ClampLength(way * 0.3f, style.Gap);

    private record struct Plate(int Row, int Column, int LastRow, int LastColumn);
}
