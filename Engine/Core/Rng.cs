namespace Engine;

/// <summary>The engine's random source, for the main thread. Setting <see cref="state"/> repeats its draws.</summary>
public static class Rng
{
    public static ulong state { get; set; } = (ulong)Random.Shared.NextInt64();

    /// <summary>In [0, 1).</summary>
    public static float Value() => (Next() >> 40) / (float)(1 << 24);

    public static float Range(float min, float max) => min + (max - min) * Value();

    public static int Range(int min, int maxExcluded) =>
        maxExcluded <= min ? min : (int)(min + (long)(Next() % (ulong)((long)maxExcluded - min)));

    /// <summary>A point inside the ball of radius 1.</summary>
    public static Vector3 InSphere()
    {
        while (true)
        {
            var point = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
            if (point.lengthSquared is <= 1 and > 1e-6f)
                return point;
        }
    }

    public static Vector3 OnSphere() => InSphere().normalized;

    /// <summary>A point inside the disc of radius 1.</summary>
    public static Vector2 InCircle()
    {
        (float sin, float cos) = MathF.SinCos(Range(0, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(Value());
    }

    // A counter, scrambled: every state is a good seed.
    private static ulong Next()
    {
        ulong bits = state += 0x9E3779B97F4A7C15;
        bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
        return bits ^ (bits >> 31);
    }
}
