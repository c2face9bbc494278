namespace Game.Worlds;

/// <summary>
/// Lays ice over what a map closes to ships: beyond its open area, and on its closed ones, save those that a fence surrounds. So the edges
/// that stop a ship are the edges that the player sees. The ice is a grid whose rim follows the outlines; beneath it a shelf shows that the
/// floes go down.
/// </summary>
public sealed class IceField : Component
{
    private const float CELL = 3.5f;

    /// <summary>Cells along each side of a mesh, so that the camera draws only the ice near the ship.</summary>
    private const int CHUNK = 24;

    /// <summary>An outline stops the middle of a ship, whose hull must not vanish beneath the ice.</summary>
    private const float ROOM_FOR_HULL = 3;

    [Serialize] private NodeMapBase m_map = null!;
    [Serialize] private Material m_material = null!;

    /// <summary>The areas, by their number in the map, that stay without ice because the scene puts a fence round them.</summary>
    [Serialize] private List<int> m_fenced = [];

    /// <summary>How far the ice goes on beyond the open area.</summary>
    [Serialize] private float m_beyond = 110;

    [Serialize] private Color m_rim = Color.white;
    [Serialize] private Color m_top = Color.white;
    [Serialize] private Color m_hollows = Color.white;
    [Serialize] private Color m_deep = Color.black;

    private List<Polygon> m_icy = [];

    protected override void OnWake()
    {
        m_icy = [.. m_map.Areas.Where((_, number) => !m_fenced.Contains(number))];
        Vector2 low = new(float.MaxValue, float.MaxValue), high = -low;
        foreach (Vector2 vertex in m_map.OpenAreas.SelectMany(static area => area.Vertices))
        {
            low = Vector2.Min(low, vertex);
            high = Vector2.Max(high, vertex);
        }

        low -= Vector2.one * m_beyond;
        Vector2 size = (high + Vector2.one * m_beyond - low) / CELL;
        Lay(low, (int)size.x, (int)size.y, new Layer(Inflate: -ROOM_FOR_HULL, Height: 0.6f, Rise: 3.4f, Shade: 1));
        Lay(low, (int)size.x, (int)size.y, new Layer(Inflate: 0, Height: -7, Rise: 0.8f, Shade: 0.2f));
    }

    /// <summary>A value from 0 to 1 that changes smoothly from place to place.</summary>
    private static float Noise(float x, float z)
    {
        float cellX = MathF.Floor(x);
        float cellZ = MathF.Floor(z);
        float shareX = Mathf.SmoothStep(0, 1, x - cellX);
        float shareZ = Mathf.SmoothStep(0, 1, z - cellZ);
        return Mathf.Lerp(
            Mathf.Lerp(Hash(cellX, cellZ), Hash(cellX + 1, cellZ), shareX),
            Mathf.Lerp(Hash(cellX, cellZ + 1), Hash(cellX + 1, cellZ + 1), shareX), shareZ);
    }

    private static float Hash(float x, float z)
    {
        float value = MathF.Sin(x * 12.9898f + z * 78.233f) * 43758.547f;
        return value - MathF.Floor(value);
    }

    /// <summary>Takes a point of the grid from its place, or the ice would show rows.</summary>
    private static Vector2 Jolt(Vector2 place) =>
        new Vector2(Hash(place.x, place.y) - 0.5f, Hash(place.y + 31, place.x) - 0.5f) * (CELL * 0.5f);

    /// <summary>How far a place lies within the ice, below 0 for open space; and the nearest edge.</summary>
    private (float Depth, Vector2 Edge) Measure(Vector2 place)
    {
        float nearest = float.MaxValue;
        Vector2 edge = place;
        bool isIce = true;
        foreach (Polygon area in m_icy)
        {
            Vector2 candidate = area.GetClosestPoint(place);
            if (Vector2.Distance(candidate, place) is var distance && distance < nearest)
            {
                nearest = distance;
                edge = candidate;
            }
        }

        foreach (Polygon area in m_icy.Where(static area => !area.IsClosed))
            isIce &= !area.IsInside(place);
        foreach (Polygon area in m_icy.Where(static area => area.IsClosed))
            isIce |= area.IsInside(place);
        return (isIce ? nearest : -nearest, edge);
    }

    private void Lay(Vector2 corner, int columns, int rows, Layer layer)
    {
        var points = new Point?[columns + 1, rows + 1];
        for (int column = 0; column <= columns; column++)
        {
            for (int row = 0; row <= rows; row++)
                points[column, row] = Shape(corner + new Vector2(column, row) * CELL, layer);
        }

        for (int column = 0; column < columns; column += CHUNK)
        {
            for (int row = 0; row < rows; row += CHUNK)
                BuildChunk(points, column, row, Math.Min(column + CHUNK, columns), Math.Min(row + CHUNK, rows));
        }
    }

    /// <summary>Null in open space.</summary>
    private Point? Shape(Vector2 place, Layer layer)
    {
        (float depth, Vector2 edge) = Measure(place);
        depth += layer.Inflate;
        if (depth < -CELL / 2)
            return null;

        bool isRim = depth < CELL / 2;
        place = isRim ? edge + (place - edge).normalized * MathF.Abs(layer.Inflate) : place + Jolt(place);
        float inward = Mathf.SmoothStep(0, 1, depth / 9), rough = Noise(place.x / 7, place.y / 7),
            broad = Noise(place.x / 26 + 9, place.y / 26);
        float height = layer.Height
            + (isRim ? 0 : layer.Rise * (0.45f + 0.55f * inward) * (0.5f + 0.7f * rough) + 2.4f * inward * broad * layer.Rise / 3);
        var color =
            Color.Lerp(Color.Lerp(m_hollows, m_top, rough * 0.7f + broad * 0.5f), m_rim, (isRim ? 0.9f : 1 - inward) * layer.Shade);
        float fade = Mathf.Clamp01((depth - 24) / (m_beyond - 34));
        return new Point(new Vector3(place.x, height, place.y), Color.Lerp(m_deep, color, layer.Shade * (1 - fade)));
    }

    private void BuildChunk(Point?[,] points, int fromColumn, int fromRow, int toColumn, int toRow)
    {
        List<Vector3> vertices = [];
        List<Color32> colors = [];
        for (int column = fromColumn; column < toColumn; column++)
        {
            for (int row = fromRow; row < toRow; row++)
            {
                Point? a = points[column, row];
                Point? b = points[column, row + 1];
                Point? c = points[column + 1, row + 1];
                Point? d = points[column + 1, row];

                // Cut along the diagonal that leaves more of a cell at the rim.
                if (a is null || c is null || ((column + row) % 2 == 0 && b is not null && d is not null))
                {
                    AddFace(a, b, d);
                    AddFace(b, c, d);
                }
                else
                {
                    AddFace(a, b, c);
                    AddFace(a, c, d);
                }
            }
        }

        if (vertices.Count > 0)
            Show(vertices, colors);

        void AddFace(Point? first, Point? second, Point? third)
        {
            if (first is not { } a || second is not { } b || third is not { } c)
                return;

            // One colour for a face, like a broken surface.
            var color = (Color32)((a.Color + b.Color + c.Color) * (1 / 3f));
            vertices.AddRange([a.Place, b.Place, c.Place]);
            colors.AddRange([color, color, color]);
        }
    }

    private void Show(List<Vector3> vertices, List<Color32> colors)
    {
        var gloss = new Vector2(0.42f, 0);
        var mesh = new Mesh
        {
            name = "Ice",
            vertices = [.. vertices],
            uvs2 = [.. vertices.Select(_ => gloss)],
            colors = [.. colors],
        };
        mesh.SetTriangles([.. Enumerable.Range(0, vertices.Count)], 0);
        mesh.RecalculateNormals();
        MeshRenderer part = new SceneObject("ice", transform).Add<MeshRenderer>();
        part.mesh = mesh;
        part.sharedMaterial = m_material;
    }

    private readonly record struct Point(Vector3 Place, Color Color);

    /// <param name="Inflate">How far it reaches beyond the outlines; below 0 it ends before them.</param>
    private readonly record struct Layer(float Inflate, float Height, float Rise, float Shade);
}
