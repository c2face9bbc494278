/*
 * Does plain arithmetic on four floats: the operators and helpers build new values component by
 * component, and a vector changes in place only through its fields or the indexer's setter. The
 * lengths rest on Dot, normalized on length and division, and Lerp on LerpUnclamped, so a change
 * to one of these carries through to the others. Both Equals methods end in the == operator, which
 * compares exactly, without a tolerance.
 */
namespace Engine;

/// <summary>Four numbers: borders, clip regions, shader values.</summary>
public struct Vector4(float x, float y, float z, float w) : IEquatable<Vector4>
{
    /// <summary>
    /// The order of declaration matters, since the indexer's setter reaches the four as consecutive
    /// floats starting at x.
    /// </summary>
    public float x = x, y = y, z = z, w = w;

    public static Vector4 zero => default;
    public static Vector4 one => new(1, 1, 1, 1);

    public readonly float length => MathF.Sqrt(lengthSquared);
    public readonly float lengthSquared => Dot(this, this);

    /// <summary>Of length 1; zero when there is hardly a direction.</summary>
    public readonly Vector4 normalized => length is > 1e-5f and var size ? this / size : zero;

    public float this[int axis]
    {
        readonly get => axis switch { 0 => x, 1 => y, 2 => z, 3 => w, _ => throw new IndexOutOfRangeException() };
        // Writes through a span laid over the fields, so axis 2 lands in z. The span's bounds
        // check throws IndexOutOfRangeException outside 0 to 3, as the getter does.
        set => System.Runtime.InteropServices.MemoryMarshal.CreateSpan(ref x, 4)[axis] = value;
    }

    public static Vector4 operator +(Vector4 a, Vector4 b) => new(a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w);
    public static Vector4 operator -(Vector4 a, Vector4 b) => new(a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w);
    public static Vector4 operator -(Vector4 a) => new(-a.x, -a.y, -a.z, -a.w);
    public static Vector4 operator *(Vector4 a, float factor) => new(a.x * factor, a.y * factor, a.z * factor, a.w * factor);
    public static Vector4 operator *(float factor, Vector4 a) => a * factor;
    public static Vector4 operator /(Vector4 a, float divisor) => new(a.x / divisor, a.y / divisor, a.z / divisor, a.w / divisor);
    public static bool operator ==(Vector4 a, Vector4 b) => a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
    public static bool operator !=(Vector4 a, Vector4 b) => !(a == b);

    public static float Dot(Vector4 a, Vector4 b) => a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    public static Vector4 Scale(Vector4 a, Vector4 b) => new(a.x * b.x, a.y * b.y, a.z * b.z, a.w * b.w);
    public static Vector4 Lerp(Vector4 a, Vector4 b, float t) => LerpUnclamped(a, b, Mathf.Clamp01(t));
    /// <summary>
    /// With a.x = 2, b.x = 6 and t = 1.5 this gives 2 + 4 * 1.5 = 8, beyond b, where Lerp stops at
    /// 6.
    /// </summary>
    public static Vector4 LerpUnclamped(Vector4 a, Vector4 b, float t) => a + (b - a) * t;

    public static implicit operator Vector4(Vector3 a) => new(a.x, a.y, a.z, 0);
    public static explicit operator Vector3(Vector4 a) => new(a.x, a.y, a.z);

    public readonly bool Equals(Vector4 other) => this == other;
    public override readonly bool Equals(object? other) => other is Vector4 vector && this == vector;
    public override readonly int GetHashCode() => HashCode.Combine(x, y, z, w);
    public override readonly string ToString() => FormattableString.Invariant($"({x:0.###}, {y:0.###}, {z:0.###}, {w:0.###})");
}
