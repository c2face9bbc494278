/*
 * Gives rays and contacts a capsule, built from the transform at each query.
 */
namespace Engine;

public sealed class CapsuleCollider : Collider
{
    [Serialize] public Vector3 center { get; set; }
    [Serialize] public float radius { get; set; } = 0.5f;

    /// <summary>From tip to tip.</summary>
    [Serialize] public float height { get; set; } = 2;

    /// <summary>0, 1 or 2 for x, y or z.</summary>
    [Serialize] public int axis { get; set; } = 1;

    internal override Solid solid
    {
        get
        {
            var scale = Vector3.Abs(transform.worldScale);
            // The larger scale across the axis counts: for axis 1 those are z and x.
            float worldRadius = radius * MathF.Max(scale[(axis + 1) % 3], scale[(axis + 2) % 3]);
            var direction = new Vector3 { [axis] = 1 };
            // Height 2 and radius 0.5 leave a half segment of 0.5; a height below the diameter
            // leaves a sphere.
            return Solid.Round(transform.PointToWorld(center), worldRadius, transform.rotation * direction,
                MathF.Max(0, height * scale[axis] / 2 - worldRadius));
        }
    }
}
