using System.Numerics;
using Lanes = System.Numerics.Vector<float>;
using Simd = System.Numerics.Vector;
using Vec = System.Numerics.Vector3;

namespace Builder;

/// <summary>
/// Rays that leave one point of a surface, in bunches that fill the processor's vectors. A set of bunches is a number with a bit for each.
/// The closer together the rays of a bunch run, the fewer boxes and triangles it is tried against.
/// </summary>
public sealed class RayFan(float length, int count)
{
    private readonly Bunch[] m_bunches = new Bunch[count / Lanes.Count];
    private Vec m_origin, m_normal;

    public uint All => (uint)((1L << m_bunches.Length) - 1);

    /// <summary>Lays the rays of a pattern round a normal.</summary>
    /// <param name="twist">How far the pattern is turned about the normal, in radians.</param>
    public void Aim(Vec origin, Vec normal, RayPattern pattern, float twist)
    {
        m_origin = origin;
        m_normal = normal;
        var side = Vec.Normalize(Vec.Cross(normal, MathF.Abs(normal.X) < 0.7f ? Vec.UnitX : Vec.UnitY));
        Vec first = side * MathF.Cos(twist) + Vec.Cross(normal, side) * MathF.Sin(twist);
        var second = Vec.Cross(normal, first);
        for (int i = 0; i < m_bunches.Length; i++)
        {
            Lanes u = new(pattern.X, i * Lanes.Count), v = new(pattern.Y, i * Lanes.Count), w = new(pattern.Z, i * Lanes.Count);
            ref Bunch bunch = ref m_bunches[i];
            bunch.X = u * first.X + v * second.X + w * normal.X;
            bunch.Y = u * first.Y + v * second.Y + w * normal.Y;
            bunch.Z = u * first.Z + v * second.Z + w * normal.Z;
            (bunch.ByX, bunch.ByY, bunch.ByZ) = (Lanes.One / bunch.X, Lanes.One / bunch.Y, Lanes.One / bunch.Z);
            bunch.Closeness = new Lanes(1 / length);
        }
    }

    /// <summary>Null for a ray that has hit nothing.</summary>
    public float? GetDistance(int ray) =>
        m_bunches[ray / Lanes.Count].Closeness[ray % Lanes.Count] is var closeness && closeness > 1 / length ? 1 / closeness : null;

    /// <summary>Whether a ray of the bunches has hit nothing.</summary>
    public bool Escapes(uint bunches)
    {
        var none = new Lanes(1 / length);
        for (; bunches != 0; bunches &= bunches - 1)
        {
            if (Simd.LessThanOrEqualAny(m_bunches[BitOperations.TrailingZeroCount(bunches)].Closeness, none))
                return true;
        }
        return false;
    }

    /// <summary>Those of the bunches in which a ray enters a box before it is stopped.</summary>
    public uint Entering(uint bunches, Vec min, Vec max)
    {
        (min, max) = (min - m_origin, max - m_origin);
        if (Vec.Sum(Vec.MaxNative(min * m_normal, max * m_normal)) <= 0)
            return 0;

        for (uint rest = bunches; rest != 0; rest &= rest - 1)
        {
            int i = BitOperations.TrailingZeroCount(rest);
            ref Bunch bunch = ref m_bunches[i];
            Lanes x0 = bunch.ByX * min.X, y0 = bunch.ByY * min.Y, z0 = bunch.ByZ * min.Z;
            Lanes x1 = bunch.ByX * max.X, y1 = bunch.ByY * max.Y, z1 = bunch.ByZ * max.Z;
            var enters = Simd.MaxNative(Simd.MaxNative(Simd.MinNative(x0, x1), Simd.MinNative(y0, y1)),
                Simd.MaxNative(Simd.MinNative(z0, z1), Lanes.Zero));
            var leaves = Simd.MinNative(Simd.MinNative(Simd.MaxNative(x0, x1), Simd.MaxNative(y0, y1)), Simd.MaxNative(z0, z1));
            bool misses = Simd.GreaterThanAll(Simd.MaxNative(enters - leaves, enters * bunch.Closeness - Lanes.One), Lanes.Zero);
            bunches ^= (misses ? 1u : 0) << i;
        }
        return bunches;
    }

    /// <summary>Stops the rays that meet either side of a triangle.</summary>
    public void Hit(uint bunches, Vec a, Vec b, Vec c)
    {
        a -= m_origin;
        b -= m_origin;
        c -= m_origin;
        float volume = Vec.Dot(a, Vec.Cross(b, c));
        if (volume == 0)
            return;

        // A direction is a mix of the three corners. It meets the triangle if no share is negative, at one over their sum.
        Vec ofA = Vec.Cross(b, c) / volume, ofB = Vec.Cross(c, a) / volume, ofC = Vec.Cross(a, b) / volume;
        for (; bunches != 0; bunches &= bunches - 1)
        {
            ref Bunch bunch = ref m_bunches[BitOperations.TrailingZeroCount(bunches)];
            Lanes x = bunch.X, y = bunch.Y, z = bunch.Z;
            Lanes u = x * ofA.X + y * ofA.Y + z * ofA.Z, v = x * ofB.X + y * ofB.Y + z * ofB.Z, w = x * ofC.X + y * ofC.Y + z * ofC.Z;
            var meets = Simd.GreaterThanOrEqual<float>(Simd.MinNative(u, Simd.MinNative(v, w)), Lanes.Zero);
            bunch.Closeness = Simd.MaxNative(bunch.Closeness, (u + v + w) & meets);
        }
    }

    private struct Bunch
    {
        /// <summary>The directions, and one over each of their parts.</summary>
        public Lanes X, Y, Z, ByX, ByY, ByZ;

        /// <summary>One over the distance of each ray's nearest hit, which needs no division.</summary>
        public Lanes Closeness;
    }
}
