/*
 * Derives new vectors and single numbers from a vector, which itself stays as it was. Polygons use
 * XZ to get from the world to the ground plane, and SquareDistance to compare distances without a
 * root.
 */
namespace Game.Foundation;

/// <summary>Copies of vectors with one coordinate replaced or left out.</summary>
public static class VectorExtensions
{
    public static Vector2 WithX(this Vector2 v, float x) => new(x, v.y);

    public static Vector2 WithY(this Vector2 v, float y) => new(v.x, y);

    public static Vector3 WithX(this Vector3 v, float x) => new(x, v.y, v.z);

    public static Vector3 WithY(this Vector3 v, float y) => new(v.x, y, v.z);

    public static Vector3 WithZ(this Vector3 v, float z) => new(v.x, v.y, z);

    public static Vector2 XY(this Vector3 vector) => new(vector.x, vector.y);

    /// <summary>
    /// The world's z becomes y: (1, 2, 3) gives (1, 3).
    /// </summary>
    public static Vector2 XZ(this Vector3 vector) => new(vector.x, vector.z);

    /// <summary>
    /// Only X and Y fit here; Z is index 2.
    /// </summary>
    public static float Component(this Vector2 vector, Mathfx.Axis axis) => vector[(int)axis];

    public static float Component(this Vector3 vector, Mathfx.Axis axis) => vector[(int)axis];

    public static float SquareDistance(this Vector2 v, Vector2 rhs) => (rhs - v).lengthSquared;

    public static float SquareDistance(this Vector3 v, Vector3 rhs) => (rhs - v).lengthSquared;
}
