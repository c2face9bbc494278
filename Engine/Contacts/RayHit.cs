/*
 * Carries one hit from a collider to Physics, which sorts by distance.
 */
namespace Engine;

public struct RayHit
{
    public Collider collider;
    public Vector3 point, normal;
    public float distance;
}
