/*
 * Gives rays and contacts a box that follows its transform, worked out at each query.
 */
namespace Engine;

public sealed class BoxCollider : Collider
{
    [Serialize] public Vector3 center { get; set; }
    [Serialize] public Vector3 size { get; set; } = Vector3.one;

    internal override Solid solid =>
        Solid.Box(transform.PointToWorld(center), transform.rotation, Vector3.Scale(size, transform.worldScale));
}
