/*
 * Stores a rotation as four floats and leaves products, blends and matrix conversion to
 * System.Numerics, passing through numeric on the way in and From on the way out. Euler,
 * AngleAxis, LookRotation and FromTo build quaternions of length 1, which Inverse and the turning
 * of vectors rely on. The default value is all zeros, not identity. Equality compares the
 * components, so q and -q differ although they turn alike.
 */
using System.Runtime.CompilerServices;
using Numeric = System.Numerics.Quaternion;

namespace Engine;

/// <summary>A rotation. <c>a * b</c> turns by b first; Euler degrees turn around z, then x, then y.</summary>
public record struct Quaternion
{
    public float x, y, z, w;

    public Quaternion(float x, float y, float z, float w)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.w = w;
    }

    public static Quaternion identity => new(0, 0, 0, 1);

    public readonly Quaternion normalized => Dot(this, this) < 1e-12f ? identity : From(Numeric.Normalize(numeric));

    /// <summary>Each in [0, 360).</summary>
    public readonly Vector3 eulerAngles
    {
        get
        {
            Vector3 forward = this * Vector3.forward, right = this * Vector3.right, up = this * Vector3.up;
            // The cosine of the pitch. It is not negative, so pitch stays within 90° of level:
            // Euler(120, 0, 0) reads back as (60, 180, 180), the same rotation.
            float level = MathF.Sqrt(forward.x * forward.x + forward.z * forward.z);

            // Looking straight up or down, yaw and roll are the same turn: call it yaw.
            bool steep = level < 1e-4f;
            // In the steep case, Euler(90, 30, 10) reads back as (90, 20, 0).
            float yaw = steep ? MathF.Atan2(-right.z, right.x) : MathF.Atan2(forward.x, forward.z);
            float roll = steep ? 0 : MathF.Atan2(right.y, up.y);
            return new Vector3(Degrees(MathF.Atan2(-forward.y, level)), Degrees(yaw), Degrees(roll));

            // Noise just below zero would wrap to almost 360, so it is made 0 first.
            static float Degrees(float radians) => MathF.Abs(radians) < 1e-6f ? 0 : Mathf.Repeat(radians * Mathf.RAD_TO_DEG, 360);
        }
    }

    /// <summary>
    /// The bit cast needs both structs to hold just x, y, z and w as floats in that order; another
    /// field here would break it.
    /// </summary>
    internal readonly Numeric numeric => Unsafe.BitCast<Quaternion, Numeric>(this);

    public static Quaternion operator *(Quaternion a, Quaternion b) => From(a.numeric * b.numeric);

    public static Vector3 operator *(Quaternion rotation, Vector3 vector)
    {
        // Gives the same as q · v · q⁻¹ at length 1, with two cross products in place of two
        // quaternion products.
        var axis = new Vector3(rotation.x, rotation.y, rotation.z);
        Vector3 twice = Vector3.Cross(axis, vector) * 2;
        return vector + twice * rotation.w + Vector3.Cross(axis, twice);
    }

    public static Quaternion Euler(float x, float y, float z) =>
        From(Numeric.CreateFromYawPitchRoll(y * Mathf.DEG_TO_RAD, x * Mathf.DEG_TO_RAD, z * Mathf.DEG_TO_RAD));

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.x, degrees.y, degrees.z);

    public static Quaternion AngleAxis(float degrees, Vector3 axis)
    {
        (float sin, float cos) = MathF.SinCos(degrees * Mathf.DEG_TO_RAD / 2);
        // An axis with hardly a direction becomes zero, which leaves only w and so no turn.
        Vector3 part = axis.normalized * sin;
        return new Quaternion(part.x, part.y, part.z, cos).normalized;
    }

    public static Quaternion LookRotation(Vector3 forward) => LookRotation(forward, Vector3.up);

    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        forward = forward.normalized;
        // Zero when forward runs along up or either has no direction. Then up cannot settle the
        // roll, and FromTo takes over.
        Vector3 right = Vector3.Cross(up, forward).normalized;
        if (right == Vector3.zero)
            return FromTo(Vector3.forward, forward);
        // The given up may lean; the matrix needs three perpendicular axes. They go in as rows
        // because System.Numerics multiplies row vectors.
        up = Vector3.Cross(forward, right);
        return From(Numeric.CreateFromRotationMatrix(new System.Numerics.Matrix4x4(
            right.x, right.y, right.z, 0, up.x, up.y, up.z, 0, forward.x, forward.y, forward.z, 0, 0, 0, 0, 1)));
    }

    /// <summary>The shortest turn that takes one direction to the other.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        (from, to) = (from.normalized, to.normalized);
        // For opposite directions the cross product and 1 + cos both vanish, so a half turn about
        // some perpendicular axis is made instead.
        float cos = Vector3.Dot(from, to);
        if (cos < -0.999999f)
            return AngleAxis(180, Vector3.ProjectOnPlane(MathF.Abs(from.y) < 0.9f ? Vector3.up : Vector3.right, from));
        var axis = Vector3.Cross(from, to);
        // Normalising (sin · axis, 1 + cos) yields the sine and cosine of half the angle: forward
        // to right gives (0, 0.707, 0, 0.707), 90° about y.
        return new Quaternion(axis.x, axis.y, axis.z, 1 + cos).normalized;
    }

    /// <summary>
    /// The conjugate, which undoes the turn only at length 1.
    /// </summary>
    public static Quaternion Inverse(Quaternion a) => new(-a.x, -a.y, -a.z, a.w);
    public static float Dot(Quaternion a, Quaternion b) => Numeric.Dot(a.numeric, b.numeric);
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => From(Numeric.Lerp(a.numeric, b.numeric, Mathf.Clamp01(t)));
    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => SlerpUnclamped(a, b, Mathf.Clamp01(t));
    public static Quaternion SlerpUnclamped(Quaternion a, Quaternion b, float t) => From(Numeric.Slerp(a.numeric, b.numeric, t)).normalized;

    public static float Angle(Quaternion a, Quaternion b)
    {
        Quaternion turn = Inverse(a) * b;
        // The absolute w treats q and -q as one rotation and keeps the result within 0 to 180.
        return 2 * MathF.Atan2(new Vector3(turn.x, turn.y, turn.z).length, MathF.Abs(turn.w)) * Mathf.RAD_TO_DEG;
    }

    public override readonly string ToString() => eulerAngles.ToString();

    private static Quaternion From(Numeric value) => Unsafe.BitCast<Numeric, Quaternion>(value);
}
