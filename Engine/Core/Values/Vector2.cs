/*
 * Does plane arithmetic on two floats. Operators and simple products work on the components
 * directly, while ClampLength, MoveTowards and the angles borrow the Vector3 versions. The
 * implicit conversions make that possible: they add z = 0 on the way there and drop z on the way
 * back. A change to those Vector3 methods therefore changes the results here too.
 */
namespace Engine;

/// <summary>A point or direction in the plane.</summary>
public struct Vector2(float x, float y) : IEquatable<Vector2>
{
    public float x = x, y = y;

    public static Vector2 zero => default;
    public static Vector2 one => new(1, 1);
    public static Vector2 right => new(1, 0);
    public static Vector2 left => new(-1, 0);
    public static Vector2 up => new(0, 1);
    public static Vector2 down => new(0, -1);

    public readonly float length => MathF.Sqrt(lengthSquared);
    /// <summary>
    /// Needs no square root, so it suits comparing lengths.
    /// </summary>
    public readonly float lengthSquared => Dot(this, this);

    /// <summary>Of length 1; zero when there is hardly a direction.</summary>
    public readonly Vector2 normalized => length is > 1e-5f and var size ? this / size : zero;

    public float this[int axis]
    {
        readonly get => axis switch { 0 => x, 1 => y, _ => throw new IndexOutOfRangeException() };
        // Views the fields as a span starting at x, so y must stay declared right after x. The
        // span's own check throws for an axis outside 0 and 1.
        set => System.Runtime.InteropServices.MemoryMarshal.CreateSpan(ref x, 2)[axis] = value;
    }

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.x + b.x, a.y + b.y);
    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.x - b.x, a.y - b.y);
    public static Vector2 operator -(Vector2 a) => new(-a.x, -a.y);
    public static Vector2 operator *(Vector2 a, float factor) => new(a.x * factor, a.y * factor);
    public static Vector2 operator *(float factor, Vector2 a) => a * factor;
    public static Vector2 operator /(Vector2 a, float divisor) => new(a.x / divisor, a.y / divisor);
    /// <summary>
    /// Exact comparison without tolerance, which Equals shares; Mathf.Approximately is there for
    /// values that carry rounding errors.
    /// </summary>
    public static bool operator ==(Vector2 a, Vector2 b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    public static float Dot(Vector2 a, Vector2 b) => a.x * b.x + a.y * b.y;
    public static Vector2 Scale(Vector2 a, Vector2 b) => new(a.x * b.x, a.y * b.y);
    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => LerpUnclamped(a, b, Mathf.Clamp01(t));
    /// <summary>
    /// Nothing limits t, so 1.5 goes half the distance past b.
    /// </summary>
    public static Vector2 LerpUnclamped(Vector2 a, Vector2 b, float t) => a + (b - a) * t;
    public static float Distance(Vector2 a, Vector2 b) => (a - b).length;
    public static Vector2 Min(Vector2 a, Vector2 b) => new(MathF.Min(a.x, b.x), MathF.Min(a.y, b.y));
    public static Vector2 Max(Vector2 a, Vector2 b) => new(MathF.Max(a.x, b.x), MathF.Max(a.y, b.y));
    public static Vector2 ClampLength(Vector2 vector, float max) => Vector3.ClampLength(vector, max);
    public static Vector2 MoveTowards(Vector2 from, Vector2 to, float maxStep) => Vector3.MoveTowards(from, to, maxStep);
    public static float Angle(Vector2 from, Vector2 to) => Vector3.Angle(from, to);
    /// <summary>
    /// Positive from x towards y, as the cross product then points along forward: right to up is
    /// 90, up to right is -90.
    /// </summary>
    public static float SignedAngle(Vector2 from, Vector2 to) => Vector3.SignedAngle(from, to, Vector3.forward);

    public static implicit operator Vector3(Vector2 a) => new(a.x, a.y, 0);
    /// <summary>
    /// Drops z without a cast in the source, so a Vector3 passed where a Vector2 is expected loses
    /// its depth silently.
    /// </summary>
    public static implicit operator Vector2(Vector3 a) => new(a.x, a.y);

    public readonly bool Equals(Vector2 other) => this == other;
    public override readonly bool Equals(object? other) => other is Vector2 vector && this == vector;
    public override readonly int GetHashCode() => HashCode.Combine(x, y);
    /// <summary>
    /// Invariant, so the decimal sign is a point in every culture. At most three decimals are
    /// shown, so unequal vectors can print alike.
    /// </summary>
    public override readonly string ToString() => FormattableString.Invariant($"({x:0.###}, {y:0.###})");
}
