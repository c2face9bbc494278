namespace Engine;

/// <summary>The points p for which Dot(normal, p) + distance is 0.</summary>
public struct Plane(Vector3 normal, Vector3 point)
{
    public Vector3 normal = normal.normalized;
    public float distance = -Vector3.Dot(normal.normalized, point);

    /// <summary>Positive on the side that the normal points to.</summary>
    public readonly float DistanceTo(Vector3 point) => Vector3.Dot(normal, point) + distance;

    public readonly bool Raycast(Ray ray, out float enter)
    {
        float approach = Vector3.Dot(ray.direction, normal);
        enter = MathF.Abs(approach) < 1e-7f ? 0 : -DistanceTo(ray.origin) / approach;
        return enter > 0;
    }
}
