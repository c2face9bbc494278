namespace Builder;

/// <summary>Which triangle is nearest at each sample of a picture, and where on it the sample lies.</summary>
public sealed class Raster
{
    private readonly Hit[] m_hits;

    /// <param name="points">x and y in samples; z is the nearness, which is above 0 and grows towards the viewer.</param>
    public Raster(int width, int height, Vector3[] points, int[] triangles)
    {
        Width = width;
        Height = height;
        m_hits = new Hit[width * height];
        for (int first = 0; first < triangles.Length; first += 3)
            Draw(first, points[triangles[first]], points[triangles[first + 1]], points[triangles[first + 2]]);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Beside the picture nothing is hit.</summary>
    public Hit this[int x, int y] => (uint)x < Width && (uint)y < Height ? m_hits[y * Width + x] : default;

    private void Draw(int first, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 u = b - a, v = c - a, low = Vector3.Min(a, Vector3.Min(b, c)), high = Vector3.Max(a, Vector3.Max(b, c));
        float area = u.x * v.y - u.y * v.x;
        if (MathF.Abs(area) < 1e-6f)
            return;

        for (int y = Math.Max(0, (int)low.y); y <= Math.Min(Height - 1, (int)high.y); y++)
        {
            for (int x = Math.Max(0, (int)low.x); x <= Math.Min(Width - 1, (int)high.x); x++)
            {
                float across = x + 0.5f - a.x, down = y + 0.5f - a.y;
                float second = (across * v.y - down * v.x) / area, third = (down * u.x - across * u.y) / area;
                float nearness = a.z + u.z * second + v.z * third;
                if (second >= 0 && third >= 0 && second + third <= 1 && nearness > m_hits[y * Width + x].Nearness)
                    m_hits[y * Width + x] = new Hit(nearness, first, second, third);
            }
        }
    }

    /// <param name="First">Where the triangle begins among the indices.</param>
    /// <param name="Second">The weight of its second corner; like <paramref name="Third"/>.</param>
    public readonly record struct Hit(float Nearness, int First, float Second, float Third)
    {
        public bool IsSolid => Nearness > 0;
    }
}
