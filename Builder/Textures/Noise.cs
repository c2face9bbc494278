/*
 * Builds continuous random fields by hashing the whole-numbered corners round a point and blending
 * the eight results. Value does this for one scale, and Octaves adds up several scales of it for
 * Layers and Veins. There is no state: the same point and seed give the same number, so any thread
 * may call in any order.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Builder;

/// <summary>Smooth random fields for clouds, smoke and stains, all between 0 and 1.</summary>
public static class Noise
{
    private const uint BY_X = 0x8da6b343, BY_Y = 0xd8163841, BY_Z = 0xcb1ab31f, BY_SEED = 0x9e3779b9;

    public static float Hash(int x, int y, int z, int seed) => Scramble(Vector128.Create(Key(x, y, z, seed))).ToScalar();

    public static float Value(Vector3 point, int seed = 0)
    {
        var place = Vector128.Create(point.x, point.y, point.z, 0);
        var corner = Vector128.Floor(place);
        var cell = Vector128.ConvertToInt32Native(corner);
        Vector128<float> t = place - corner;
        // The curve 6t^5 - 15t^4 + 10t^3 is flat at 0 and 1, so neighbouring cells join without a
        // crease. At t = 0.5 it gives 0.5.
        Vector128<float> ease = t * t * t * (t * (t * 6 - Vector128.Create(15f)) + Vector128.Create(10f));

        // The cell's four edges along x, all at once.
        Vector128<uint> edges = (Vector128.Create((uint)cell[1]) + Vector128.Create(0u, 1, 0, 1)) * BY_Y
            ^ (Vector128.Create((uint)cell[2]) + Vector128.Create(0u, 0, 1, 1)) * BY_Z;
        // The four lanes hold (y, z), (y+1, z), (y, z+1) and (y+1, z+1), and the return line
        // relies on that order. Keys combine by XOR, so the x and seed part can be made apart with
        // y and z at zero.
        var along = Vector128.Lerp(
            Scramble(edges ^ Vector128.Create(Key(cell[0], 0, 0, seed))),
            Scramble(edges ^ Vector128.Create(Key(cell[0] + 1, 0, 0, seed))),
            Vector128.Create(ease[0]));
        return float.Lerp(float.Lerp(along[0], along[1], ease[1]), float.Lerp(along[2], along[3], ease[1]), ease[2]);
    }

    public static float Layers(Vector3 point, int octaves, int seed = 0) => Octaves(point, octaves, seed, ridged: false);

    /// <summary>Bright where the field crosses its middle: filaments, lightning, cracks.</summary>
    public static float Veins(Vector3 point, int octaves, int seed = 0) => Octaves(point, octaves, seed, ridged: true);

    /// <summary>Goes smoothly from 0 to 1 while the value goes from one bound to the other, also downwards.</summary>
    public static float Step(float from, float to, float value) => Mathf.SmoothStep(0, 1, Mathf.Clamp01((value - from) / (to - from)));

    private static uint Key(int x, int y, int z, int seed) => (uint)x * BY_X ^ (uint)y * BY_Y ^ (uint)z * BY_Z ^ (uint)seed * BY_SEED;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<float> Scramble(Vector128<uint> bits)
    {
        bits = (bits ^ bits >> 15) * 0x2c1b3c6du;
        bits = (bits ^ bits >> 12) * 0x297a2d39u;
        // 24 bits fit a float exactly, so the result can be 0 but stays below 1.
        return Vector128.ConvertToSingle(((bits ^ bits >> 15) & Vector128.Create(0xffffffu)).AsInt32()) * (1f / 0x1000000);
    }

    private static float Octaves(Vector3 point, int octaves, int seed, bool ridged)
    {
        float sum = 0, total = 0, weight = 1;
        // Three octaves weigh 1, 0.5 and 0.25, and the sum is divided by 1.75 to stay in range. At
        // least one octave is needed, or this is 0 / 0.
        for (int i = 0; i < octaves; i++, total += weight, weight /= 2)
        {
            float value = Value(point, seed + i);
            float ridge = 1 - MathF.Abs(value * 2 - 1);
            sum += (ridged ? ridge * ridge : value) * weight;
            point = new Vector3(point.y, point.z, point.x) * 2.03f + new Vector3(7.1f, 3.7f, 1.3f); // turned, so that the grid never shows
        }
        return sum / total;
    }
}
