using Lanes = System.Numerics.Vector<float>;
using Simd = System.Numerics.Vector;
using Vec = System.Numerics.Vector3;

namespace Builder;

/// <summary>Rays that leave one point of a surface. Each triangle is tested against all of them at once.</summary>
/// <param name="count">A multiple of 16, so that they fill the processor's vectors.</param>
public sealed class RayFan(Vec origin, Vec normal, float length, int count)
{
    private readonly float[] m_x = new float[count], m_y = new float[count], m_z = new float[count];

    // One over the distance of each ray's nearest hit, which needs no division.
    private readonly float[] m_closeness = new float[count];

    /// <summary>A ray's direction, of length 1.</summary>
    public Vec this[int ray]
    {
        get => new(m_x[ray], m_y[ray], m_z[ray]);
        set => (m_x[ray], m_y[ray], m_z[ray]) = (value.X, value.Y, value.Z);
    }

    /// <summary>Null for a ray that has hit nothing.</summary>
    public float? GetDistance(int ray) => m_closeness[ray] * length >= 1 ? 1 / m_closeness[ray] : null;

    /// <summary>Whether any of a box lies above the surface and within reach.</summary>
    public bool MayReach(Vec min, Vec max) =>
        Vec.DistanceSquared(Vec.ClampNative(origin, min, max), origin) <= length * length
        && Vec.Sum(Vec.MaxNative((min - origin) * normal, (max - origin) * normal)) > 0;

    /// <summary>Stops the rays that meet either side of a triangle.</summary>
    public void Hit(Vec a, Vec b, Vec c)
    {
        (a, b, c) = (a - origin, b - origin, c - origin);
        var volume = Vec.Dot(a, Vec.Cross(b, c));
        if (volume == 0 || (Vec.Dot(a, normal) <= 0 && Vec.Dot(b, normal) <= 0 && Vec.Dot(c, normal) <= 0))
            return;

        // A direction is a mix of the three corners. It meets the triangle if no share is negative, at one over their sum.
        Vec ofA = Vec.Cross(b, c) / volume, ofB = Vec.Cross(c, a) / volume, ofC = Vec.Cross(a, b) / volume;
        for (var i = 0; i < m_x.Length; i += Lanes.Count)
        {
            Lanes x = new(m_x, i), y = new(m_y, i), z = new(m_z, i);
            Lanes u = x * ofA.X + y * ofA.Y + z * ofA.Z, v = x * ofB.X + y * ofB.Y + z * ofB.Z, w = x * ofC.X + y * ofC.Y + z * ofC.Z;
            var meets = Simd.GreaterThanOrEqual<float>(Simd.MinNative(u, Simd.MinNative(v, w)), Lanes.Zero);
            Simd.MaxNative(new Lanes(m_closeness, i), (u + v + w) & meets).CopyTo(m_closeness, i);
        }
    }
}
