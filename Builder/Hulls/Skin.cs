namespace Builder;

/// <summary>Rings of points, one behind the other, and the cells between them. Half rings end on the mirror plane.</summary>
public sealed class Skin
{
    /// <summary>The cosine of 33 degrees; what is folded more is an edge.</summary>
    private const float ROUND = 0.84f;

    private readonly Vector3[][] m_rings;
    private readonly Vector3[,] m_normals;

    public Skin(Vector3[][] rings, bool closed)
    {
        m_rings = rings;
        Closed = closed;
        Rows = rings.Length - 1;
        Columns = rings[0].Length - (closed ? 0 : 1);
        m_normals = new Vector3[Rows, Columns];

        // Which way the rings run is the recipe's whim, so the cells vote on where outside is.
        float vote = Cells.Sum(cell => Vector3.Dot(Area(cell.Row, cell.Column), Centre(cell.Row, cell.Column) - Axis(cell.Row)));
        foreach ((int row, int column) in Cells)
            m_normals[row, column] = Area(row, column) is { lengthSquared: > 1e-14f } area
                ? area / (vote < 0 ? -area.length : area.length) : default;
    }

    public bool Closed { get; }
    public int Rows { get; }
    public int Columns { get; }
    public IEnumerable<(int Row, int Column)> Cells => Enumerable.Range(0, Rows * Columns).Select(cell => Math.DivRem(cell, Columns));

    public Vector3 this[int row, int column] => m_rings[row][column % m_rings[row].Length];

    public Vector3[] Ring(Index row) => m_rings[row];

    /// <summary>Zero for a cell without area.</summary>
    public Vector3 Normal(int row, int column) => m_normals[row, column];

    public Vector3 Centre(int row, int column) =>
        (this[row, column] + this[row + 1, column] + this[row + 1, column + 1] + this[row, column + 1]) / 4;

    /// <summary>The mean of the cells around a point.</summary>
    public Vector3 PointNormal(int row, int column) => Mean(row, column, _ => true);

    /// <summary>
    /// As a round surface would face at the four corners of a cell, in the order of a <see cref="HullMesh.Quad"/>: the means of the cells
    /// around each that turn little against this one.
    /// </summary>
    public Vector3[] Bent(int row, int column)
    {
        Vector3 own = m_normals[row, column];
        return [At(row, column), At(row + 1, column), At(row + 1, column + 1), At(row, column + 1)];

        Vector3 At(int i, int j) => Mean(i, j, normal => Vector3.Dot(normal, own) > ROUND);
    }

    private Vector3 Mean(int row, int column, Func<Vector3, bool> counts)
    {
        bool meetsImage = !Closed && MathF.Abs(this[row, column].x) < HullMesh.ON_PLANE;
        Vector3 sum = Vector3.zero;
        for (int corner = 0; corner < 4; corner++)
        {
            int i = row - corner / 2, j = Closed ? (column - corner % 2 + Columns) % Columns : column - corner % 2;
            if (i < 0 || i >= Rows || j < 0 || j >= Columns)
                continue;
            Vector3 normal = m_normals[i, j];
            sum += counts(normal) ? normal : Vector3.zero;
            if (meetsImage && counts(normal with { x = -normal.x }))
                sum += normal with { x = -normal.x };
        }
        return sum.normalized;
    }

    private Vector3 Area(int row, int column) =>
        Vector3.Cross(this[row + 1, column + 1] - this[row, column], this[row, column + 1] - this[row + 1, column]);

    private Vector3 Axis(int row)
    {
        Vector3 middle = m_rings[row].Concat(m_rings[row + 1]).Aggregate((sum, point) => sum + point) / (m_rings[row].Length * 2);
        return Closed ? middle : middle with { x = 0 };
    }
}
