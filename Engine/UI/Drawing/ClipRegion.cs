namespace Engine;

/// <summary>A rectangle in the world and the width of the fade inside each edge: left, bottom, right, top.</summary>
internal readonly record struct ClipRegion(Vector4 edges, Vector4 fade)
{
    private const float FAR = 1e6f;

    public static ClipRegion none => new(new Vector4(-FAR, -FAR, FAR, FAR), Vector4.zero);

    public Rect rect => Rect.MinMax(edges.x, edges.y, edges.z, edges.w);

    public static ClipRegion Of(Rect rect, Vector4 fade) => new(new Vector4(rect.xMin, rect.yMin, rect.xMax, rect.yMax), fade);

    public ClipRegion Transformed(in Matrix matrix)
    {
        Bounds box = Bounds.MinMax(rect.min, rect.max).Transformed(matrix);
        return new ClipRegion(new Vector4(box.min.x, box.min.y, box.max.x, box.max.y), fade * matrix.MultiplyVector(Vector3.up).length);
    }

    /// <summary>Each edge comes, with its fade, from the region that cuts more there.</summary>
    public ClipRegion Within(ClipRegion outer)
    {
        Vector4 cut = edges, soft = fade;
        for (int side = 0; side < 4; side++)
        {
            if (side < 2 ? outer.edges[side] > cut[side] : outer.edges[side] < cut[side])
            {
                cut[side] = outer.edges[side];
                soft[side] = outer.fade[side];
            }
        }
        return new ClipRegion(cut, soft);
    }
}
