namespace Builder;

/// <summary>What nobody has made: lumps of rock and ice. They show a grain of stone that is as large as they are.</summary>
public static class Crag
{
    /// <summary>The share of the panel from the middle of a lump to its surface. Those that are drawn out reach its border.</summary>
    private const float REACH = 0.36f;

    public static void Cover(Yard yard, Skin skin, Vector3 centre, float radius, Paint paint)
    {
        foreach ((int row, int column) in skin.Cells)
        {
            Vector3 normal = skin.Normal(row, column);
            Vector3[] points = [skin[row, column], skin[row + 1, column], skin[row + 1, column + 1], skin[row, column + 1]];
            yard.Mesh.Quad(points[0], points[1], points[2], points[3], normal, paint, null,
                Array.ConvertAll(points, point => Project((point - centre) / radius, normal)));
        }
    }

    private static Vector2 Project(Vector3 point, Vector3 normal)
    {
        var facing = Vector3.Abs(normal);
        Vector2 flat = facing.x > facing.y && facing.x > facing.z ? new Vector2(point.z, point.y)
            : facing.y > facing.z ? new Vector2(point.z, point.x)
            : new Vector2(point.x, point.y);
        return HullPanels.Stone.At(Mathf.Clamp01(0.5f + flat.x * REACH), Mathf.Clamp01(0.5f + flat.y * REACH));
    }
}
