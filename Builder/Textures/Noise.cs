namespace Builder;

/// <summary>Smooth random fields for clouds, smoke and stains, all between 0 and 1.</summary>
public static class Noise
{
    public static float Hash(int x, int y, int z, int seed)
    {
        var bits = (uint)x * 0x8da6b343u ^ (uint)y * 0xd8163841u ^ (uint)z * 0xcb1ab31fu ^ (uint)seed * 0x9e3779b9u;
        bits = (bits ^ bits >> 15) * 0x2c1b3c6du;
        bits = (bits ^ bits >> 12) * 0x297a2d39u;
        return ((bits ^ bits >> 15) & 0xffffff) / (float)0x1000000;
    }

    public static float Value(Vector3 point, int seed = 0)
    {
        int x = (int)MathF.Floor(point.x), y = (int)MathF.Floor(point.y), z = (int)MathF.Floor(point.z);
        float u = Ease(point.x - x), v = Ease(point.y - y), w = Ease(point.z - z);
        return float.Lerp(float.Lerp(Edge(y, z), Edge(y + 1, z), v), float.Lerp(Edge(y, z + 1), Edge(y + 1, z + 1), v), w);

        float Edge(int row, int plane) => float.Lerp(Hash(x, row, plane, seed), Hash(x + 1, row, plane, seed), u);

        static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);
    }

    public static float Layers(Vector3 point, int octaves, int seed = 0) => Octaves(point, octaves, seed, ridged: false);

    /// <summary>Bright where the field crosses its middle: filaments, lightning, cracks.</summary>
    public static float Veins(Vector3 point, int octaves, int seed = 0) => Octaves(point, octaves, seed, ridged: true);

    /// <summary>Goes smoothly from 0 to 1 while the value goes from one bound to the other, also downwards.</summary>
    public static float Step(float from, float to, float value) => Mathf.SmoothStep(0, 1, Mathf.Clamp01((value - from) / (to - from)));

    private static float Octaves(Vector3 point, int octaves, int seed, bool ridged)
    {
        float sum = 0, total = 0, weight = 1;
        for (var i = 0; i < octaves; i++, total += weight, weight /= 2)
        {
            var value = Value(point, seed + i);
            var ridge = 1 - MathF.Abs(value * 2 - 1);
            sum += (ridged ? ridge * ridge : value) * weight;
            point = new Vector3(point.y, point.z, point.x) * 2.03f + new Vector3(7.1f, 3.7f, 1.3f); // turned, so that the grid never shows
        }
        return sum / total;
    }
}
