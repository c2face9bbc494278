namespace Engine;

/// <summary>A rectangle in the world and the width of the fade inside each edge: left, bottom, right, top.</summary>
/// <param name="band">The least and the greatest x − y, which cut its upper left and its lower right corner.</param>
internal readonly record struct ClipRegion(Vector4 edges, Vector4 fade, Vector2 band)
{
    private const float FAR = 1e6f;

    private static readonly Vector2 s_uncut = new(-4 * FAR, 4 * FAR);

    public static ClipRegion none => new(new Vector4(-FAR, -FAR, FAR, FAR), Vector4.zero, s_uncut);

    public Rect rect => Rect.MinMax(edges.x, edges.y, edges.z, edges.w);

    /// <param name="cut">How far along its sides the two corners are cut off.</param>
    public static ClipRegion Of(Rect rect, Vector4 fade, float cut = 0) => new(
        new Vector4(rect.xMin, rect.yMin, rect.xMax, rect.yMax), fade,
        cut > 0 ? new Vector2(rect.xMin - rect.yMax + cut, rect.xMax - rect.yMin - cut) : s_uncut);

    public ClipRegion Transformed(in Matrix matrix)
    {
        Bounds box = Bounds.MinMax(rect.min, rect.max).Transformed(matrix);
        float scale = matrix.MultiplyVector(Vector3.up).length;
        Vector3 shift = matrix.MultiplyPoint(Vector3.zero);
        return new ClipRegion(
            new Vector4(box.min.x, box.min.y, box.max.x, box.max.y), fade * scale, band * scale + Vector2.one * (shift.x - shift.y));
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
        return new ClipRegion(cut, soft, new Vector2(MathF.Max(band.x, outer.band.x), MathF.Min(band.y, outer.band.y)));
    }
}
