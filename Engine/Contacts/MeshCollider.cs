/*
 * Tests a ray against each triangle in world space and keeps the nearest hit. Since raysOnly is
 * true, OnEnable leaves it out of ContactWorld; volume queries use solid instead.
 */
namespace Engine;

/// <summary>For rays only, which hit its triangles from both sides. Queries by volume see the box around it.</summary>
public sealed class MeshCollider : Collider
{
    [Serialize] public Mesh? mesh { get; set; }

    internal override Solid solid =>
        Solid.Box(transform.PointToWorld(box.center), transform.rotation, Vector3.Scale(box.size, transform.worldScale));

    private protected override bool raysOnly => true;

    /// <summary>
    /// Without a mesh the box has no size and sits at the transform's origin.
    /// </summary>
    private Bounds box => mesh.Alive()?.bounds ?? default;

    public override bool Raycast(Ray ray, out RayHit hit, float distance)
    {
        hit = default;
        for (int part = 0; mesh && part < mesh.subMeshes; part++)
        {
            int[] corners = mesh.GetTriangles(part);
            for (int i = 0; i < corners.Length; i += 3)
            {
                Vector3 a = Corner(corners[i]), b = Corner(corners[i + 1]), c = Corner(corners[i + 2]);
                var normal = Vector3.Cross(b - a, c - a);
                if (!new Plane(normal, a).Raycast(ray, out float enter) || enter > distance)
                    continue;
                Vector3 point = ray.GetPoint(enter);
                // Each hit shortens distance, so a later triangle counts only if it is no farther
                // away.
                if (Inside(a, b) && Inside(b, c) && Inside(c, a))
                    hit = new RayHit { collider = this, point = point, normal = normal.normalized, distance = distance = enter };

                // Edges are compared with the triangle's own normal, so either winding works; a
                // point on an edge is inside.
                bool Inside(Vector3 from, Vector3 to) => Vector3.Dot(Vector3.Cross(to - from, point - from), normal) >= 0;
            }
        }

        return hit.collider;
    }

    private Vector3 Corner(int index) => transform.PointToWorld(mesh!.vertices[index]);
}
