/*
 * Does the arithmetic in space that boxes, planes, rays, matrices and rotations build on, and that
 * Vector2 and Mathf borrow in part. Most methods are pure functions of their arguments. SmoothDamp
 * is the exception: it keeps its state in the caller's velocity and reads Time.delta when no step
 * is given. Slerp leans on Quaternion, whose FromTo and LookRotation in turn use the cross product
 * and normalising here.
 */
namespace Engine;

/// <summary>A point or direction in space: left-handed, y up, z forward.</summary>
public struct Vector3(float x, float y, float z) : IEquatable<Vector3>
{
    public float x = x, y = y, z = z;

    public static Vector3 zero => default;
    public static Vector3 one => new(1, 1, 1);
    public static Vector3 right => new(1, 0, 0);
    public static Vector3 left => new(-1, 0, 0);
    public static Vector3 up => new(0, 1, 0);
    public static Vector3 down => new(0, -1, 0);
    public static Vector3 forward => new(0, 0, 1);
    public static Vector3 back => new(0, 0, -1);

    public readonly float length => MathF.Sqrt(lengthSquared);
    public readonly float lengthSquared => Dot(this, this);

    /// <summary>Of length 1; zero when there is hardly a direction.</summary>
    public readonly Vector3 normalized => length is > 1e-5f and var size ? this / size : zero;

    public float this[int axis]
    {
        readonly get => axis switch { 0 => x, 1 => y, 2 => z, _ => throw new IndexOutOfRangeException() };
        // The span runs over x, y and z in the order of declaration, so reordering the fields
        // would make this setter disagree with the getter.
        set => System.Runtime.InteropServices.MemoryMarshal.CreateSpan(ref x, 3)[axis] = value;
    }

    public static Vector3 operator +(Vector3 a, Vector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static Vector3 operator -(Vector3 a) => new(-a.x, -a.y, -a.z);
    public static Vector3 operator *(Vector3 a, float factor) => new(a.x * factor, a.y * factor, a.z * factor);
    public static Vector3 operator *(float factor, Vector3 a) => a * factor;
    public static Vector3 operator /(Vector3 a, float divisor) => new(a.x / divisor, a.y / divisor, a.z / divisor);
    /// <summary>
    /// Exact, so a tiny difference counts; comparing with zero works after normalized because that
    /// returns exact zero for a missing direction.
    /// </summary>
    public static bool operator ==(Vector3 a, Vector3 b) => a.x == b.x && a.y == b.y && a.z == b.z;
    public static bool operator !=(Vector3 a, Vector3 b) => !(a == b);

    public static float Dot(Vector3 a, Vector3 b) => a.x * b.x + a.y * b.y + a.z * b.z;
    public static Vector3 Scale(Vector3 a, Vector3 b) => new(a.x * b.x, a.y * b.y, a.z * b.z);
    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => LerpUnclamped(a, b, Mathf.Clamp01(t));
    public static Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) => a + (b - a) * t;
    public static float Distance(Vector3 a, Vector3 b) => (a - b).length;
    public static Vector3 Min(Vector3 a, Vector3 b) => new(MathF.Min(a.x, b.x), MathF.Min(a.y, b.y), MathF.Min(a.z, b.z));
    public static Vector3 Max(Vector3 a, Vector3 b) => new(MathF.Max(a.x, b.x), MathF.Max(a.y, b.y), MathF.Max(a.z, b.z));
    public static Vector3 Abs(Vector3 a) => new(MathF.Abs(a.x), MathF.Abs(a.y), MathF.Abs(a.z));
    /// <summary>
    /// Order matters, as swapping the arguments flips the sign: right × up is forward, up × right
    /// is back. The length is zero for parallel vectors.
    /// </summary>
    public static Vector3 Cross(Vector3 a, Vector3 b) => new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);
    /// <summary>
    /// The normal must have length 1: (1, -1, 0) off (0, 1, 0) gives (1, 1, 0).
    /// </summary>
    public static Vector3 Reflect(Vector3 direction, Vector3 normal) => direction - normal * (2 * Dot(direction, normal));
    /// <summary>
    /// Dividing by the squared length lets onto have any length. Hardly any direction gives zero,
    /// so ProjectOnPlane then returns its vector unchanged.
    /// </summary>
    public static Vector3 Project(Vector3 a, Vector3 onto) =>
        onto.lengthSquared < 1e-12f ? zero : onto * (Dot(a, onto) / onto.lengthSquared);
    public static Vector3 ProjectOnPlane(Vector3 a, Vector3 normal) => a - Project(a, normal);
    /// <summary>
    /// Comparing squares spares the root for short vectors, and an infinite max passes finite
    /// vectors through, as SmoothDamp needs by default.
    /// </summary>
    public static Vector3 ClampLength(Vector3 a, float max) => a.lengthSquared > max * max ? a.normalized * max : a;

    /// <summary>In degrees, 0 to 180.</summary>
    public static float Angle(Vector3 from, Vector3 to) => MathF.Atan2(Cross(from, to).length, Dot(from, to)) * Mathf.RAD_TO_DEG;

    /// <summary>
    /// Parallel and opposite directions have no side, so they keep the positive angle, 0 or 180.
    /// </summary>
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) =>
        Dot(axis, Cross(from, to)) < 0 ? -Angle(from, to) : Angle(from, to);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float maxStep)
    {
        float distance = Distance(from, to);
        // Arrives exactly instead of stepping past. The test for 0 prevents a division by zero
        // when maxStep is negative, which otherwise moves away from the target.
        return distance == 0 || distance <= maxStep ? to : from + (to - from) * (maxStep / distance);
    }

    /// <summary>Turns the direction at an even rate and blends the length.</summary>
    public static Vector3 Slerp(Vector3 a, Vector3 b, float t)
    {
        // Without a direction on either side there is nothing to turn, so the blend is straight.
        if (a.normalized == zero || b.normalized == zero)
            return Lerp(a, b, t);
        // Halfway from (1, 0, 0) to (0, 3, 0) is a turn of 45° at length 2, about (1.41, 1.41, 0).
        return Quaternion.Slerp(Quaternion.identity, Quaternion.FromTo(a, b), t) * a.normalized * Mathf.Lerp(a.length, b.length, t);
    }

    /// <inheritdoc cref="Mathf.SmoothDamp"/>
    public static Vector3 SmoothDamp(Vector3 from, Vector3 to, ref Vector3 velocity, float smoothTime,
        float maxSpeed = float.PositiveInfinity, float? delta = null)
    {
        float seconds = delta ?? Time.delta;
        // Keeps the stiffness finite when smoothTime is zero or negative.
        smoothTime = MathF.Max(smoothTime, 1e-4f);
        float stiffness = 2 / smoothTime;
        float decay = MathF.Exp(-stiffness * seconds);
        // A target farther off than this is replaced by a nearer one on the same line, which
        // limits the pull and so the speed.
        Vector3 offset = ClampLength(from - to, maxSpeed * smoothTime);
        Vector3 drift = (velocity + offset * stiffness) * seconds;
        // The exact solution of the spring, not an approximate step, so large steps stay stable.
        // From 0 to 10 at rest, with smoothTime 1 and a step of 0.5: decay 0.368, offset and drift
        // -10, result 10 - 20 · 0.368 = 2.64.
        Vector3 result = from - offset + (offset + drift) * decay;
        // Positive once the result lies beyond the target as seen from the start; it then stops
        // there at rest instead of swinging back.
        bool overshot = Dot(to - from, result - to) > 0;
        // Must be computed from the old velocity and handed back in on the next call; each
        // followed value needs its own.
        velocity = overshot ? zero : (velocity - drift * stiffness) * decay;
        return overshot ? to : result;
    }

    public readonly bool Equals(Vector3 other) => this == other;
    public override readonly bool Equals(object? other) => other is Vector3 vector && this == vector;
    public override readonly int GetHashCode() => HashCode.Combine(x, y, z);
    public override readonly string ToString() => FormattableString.Invariant($"({x:0.###}, {y:0.###}, {z:0.###})");
}
