namespace Builder;

/// <summary>How a skin is cut into plates. Lengths are in world units: detail doesn't grow with the ship.</summary>
/// <param name="Largest">Cells along and around.</param>
/// <param name="Sunk">The share of plates that lie sunk and hold machinery.</param>
/// <param name="Odd">The share that comes from another batch of paint, or is patched with the accent colour.</param>
/// <param name="Spread">How much the tone of the others differs.</param>
/// <param name="Seams">How strongly light leaks from between the plates.</param>
/// <param name="Worked">Whether plates have joints, rivets, hatches and worn edges.</param>
/// <param name="Emblem">The strokes of a <see cref="Sign"/>.</param>
public sealed record PlateStyle(float Height, float Gap, Vector2 Largest, float Sunk, float Odd, float Spread, bool Patched, float Seams,
    bool Worked, float[][] Emblem)
{
    public static readonly PlateStyle Plain = new(0.022f, 0.02f, new Vector2(3, 2), 0.1f, 0.12f, 0.07f, false, 0, true, []);

    public PlateStyle With(TemplateNode node) => new(
        node.Take("plateHeight", Height),
        node.Take("plateGap", Gap),
        node.Take("plateCells", Largest),
        node.Take("sunk", Sunk),
        node.Take("odd", Odd),
        node.Take("spread", Spread),
        node.Take("patched", Patched),
        node.Take("seams", Seams),
        node.Take("worked", Worked),
        node.tag.Find("emblem") is null ? Emblem : HullPart.Rows(node, "emblem", 4, "x", "y", "x", "y"));
}

/// <summary>Where something may stand on a plate: its middle cell.</summary>
/// <param name="Edge">Its corners: the first two lie one behind the other along the skin, the others beside them.</param>
/// <param name="Kind">Of the panel that the plate wears; an open one lies sunk.</param>
public readonly record struct PlateTop(Vector3[] Edge, Vector3 Normal, Paint Paint, PanelKind Kind)
{
    public Vector3 Centre => (Edge[0] + Edge[1] + Edge[2] + Edge[3]) / 4;
    public float Length => Along.length;
    public float Width => (Edge[2] + Edge[3] - Edge[0] - Edge[1]).length / 2;

    /// <summary>With y up from the plate and z along the skin.</summary>
    public Quaternion Turn => Quaternion.LookRotation(Vector3.ProjectOnPlane(Along, Normal), Normal);

    private Vector3 Along => (Edge[1] + Edge[2] - Edge[0] - Edge[3]) / 2;

    /// <summary>Moved, turned or mirrored.</summary>
    public PlateTop In(Matrix place) =>
        this with { Edge = Array.ConvertAll(Edge, place.MultiplyPoint), Normal = place.MultiplyVector(Normal) };
}

/// <summary>
/// Turns a skin into armour. Neighbouring cells are merged into rectangular plates; each is lifted a little and pulled in at
/// its border, and the bevel in between becomes the panel line.
/// </summary>
/// <param name="paintAt">By the share of the way along and around.</param>
public sealed class Plating(Yard yard, Skin skin, PlateStyle style, Func<float, float, Paint> paintAt)
{
    private const float FLAT_AROUND = 0.93f, FLAT_ALONG = 0.96f, RAISED = 0.2f;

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
        bool sunk =
            paint.Glow == 0 && yard.Chance(style.Sunk) && plate.Row > 0 && plate.LastRow < skin.Rows - 1 && !MeetsImage(plate);
        float height = style.Height * (sunk ? -1.3f : yard.Chance(RAISED) ? 2 : yard.Between(0.5f, 1.1f));
        if (sunk)
            paint = paint.Shade(0.45f);
        else if (paint.Glow == 0 && yard.Chance(style.Odd))
            paint = style.Patched ? yard.Livery[Tone.Accent] with { Gloss = 0.1f } : paint.Shade(0.78f);

        int row = (plate.Row + plate.LastRow + 1) / 2, column = (plate.Column + plate.LastColumn + 1) / 2;
        Vector3 normal = skin.Normal(row, column);
        DetailPanel panel = Choose(plate, sunk);
        for (int i = plate.Row; i <= plate.LastRow; i++)
        {
            for (int j = plate.Column; j <= plate.LastColumn; j++)
                LayCell(plate, panel, i, j, height, paint, sunk ? paint.Shade(0.7f) : paint.Worn(0.25f));
        }
        if (normal == Vector3.zero)
            return null;

        Vector3[] edge = [skin[row, column], skin[row + 1, column], skin[row + 1, column + 1], skin[row, column + 1]];
        return new PlateTop(Array.ConvertAll(edge, point => point + normal * height), normal, paint, panel.Kind);
    }

    /// <summary>The panel of the detail that has to be stretched least, or nearly so.</summary>
    private DetailPanel Choose(Plate plate, bool sunk)
    {
        Vector3 a = skin[plate.Row, plate.Column], b = skin[plate.LastRow + 1, plate.Column],
            c = skin[plate.LastRow + 1, plate.LastColumn + 1], d = skin[plate.Row, plate.LastColumn + 1];
        float back = Vector3.Distance(a, d), front = Vector3.Distance(b, c);
        bool isTapered = MathF.Min(back, front) < 0.6f * MathF.Max(back, front);
        return HullPanels.Fit((Vector3.Distance(a, b) + Vector3.Distance(d, c)) / 2, (back + front) / (MeetsImage(plate) ? 1 : 2),
            sunk ? PanelKind.Open : PanelKind.Quiet, sunk ? PanelKind.Open : isTapered ? PanelKind.Quiet : PanelKind.Worked,
            yard.Random.Next(), yard.Mesh.Grain);
    }

    private bool MeetsImage(Plate plate) => !skin.Closed && (plate.Column == 0 || plate.LastColumn == skin.Columns - 1);

    private void LayCell(Plate plate, DetailPanel panel, int i, int j, float height, Paint paint, Paint rim)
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
        Vector2[] uvs = [Uv(0, 0), Uv(1, 0), Uv(1, 1), Uv(0, 1)];
        yard.Mesh.Quad(top[0], top[1], top[2], top[3], normal, paint, null, uvs, skin.Bent(i, j));
        for (int k = 0, next = 1; k < foot.Length; k++, next = (k + 1) % foot.Length)
        {
            // Only the seams across the skin glow: they read as ribs, where a whole net would read as a wire model.
            Paint seam = style.Seams > 0 && k % 2 == 1 ? yard.Livery.Light(style.Seams) : paint.Shade(0.3f);
            if (bevels[k])
                yard.Mesh.Quad(foot[k], foot[next], top[next], top[k], normal, seam, rim, [uvs[k], uvs[next], uvs[next], uvs[k]]);
        }

        // A plate and its image share one panel.
        Vector2 Uv(int di, int dj)
        {
            float along = (i + di - plate.Row) / (plate.LastRow + 1f - plate.Row),
                across = (j + dj - plate.Column) / (plate.LastColumn + 1f - plate.Column);
            return panel.At(along, !MeetsImage(plate) ? across : plate.Column == 0 ? 0.5f + across / 2 : across / 2);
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
