namespace Engine;

/// <summary>A half line; its direction has length 1.</summary>
public struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 origin = origin, direction = direction.normalized;

    public readonly Vector3 GetPoint(float distance) => origin + direction * distance;
}
