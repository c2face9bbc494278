namespace Engine;

/// <summary>Stays a sphere under any scale: the largest axis counts.</summary>
public sealed class SphereCollider : Collider
{
    [Serialize] public Vector3 center { get; set; }
    [Serialize] public float radius { get; set; } = 0.5f;

    internal override Solid solid
    {
        get
        {
            var scale = Vector3.Abs(transform.worldScale);
            return Solid.Round(transform.PointToWorld(center), radius * MathF.Max(scale.x, MathF.Max(scale.y, scale.z)));
        }
    }
}
