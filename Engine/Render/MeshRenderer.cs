namespace Engine;

/// <summary>Draws a mesh at its object's place.</summary>
public sealed class MeshRenderer : Renderer
{
    private static Material? s_plain;

    private Mesh? m_copy, m_assigned;

    [Serialize] public Mesh? sharedMesh { get; set; }

    /// <summary>The mesh as a private copy, made at the first reading. One made in code and assigned here counts as private.</summary>
    public Mesh? mesh
    {
        get
        {
            if (!sharedMesh || ReferenceEquals(sharedMesh, m_copy) || ReferenceEquals(sharedMesh, m_assigned))
                return sharedMesh;

            m_copy = new Mesh { name = sharedMesh.name };
            m_copy.CopyFrom(sharedMesh);
            return sharedMesh = m_copy;
        }
        set
        {
            sharedMesh = value;
            m_assigned = value?.path == "" ? value : null;
        }
    }

    public override Bounds bounds =>
        sharedMesh ? sharedMesh.bounds.Transformed(transform.toWorld) : new Bounds(transform.position, Vector3.zero);

    private protected override Material defaultMaterial => s_plain ? s_plain : s_plain = new Material(Shader.Find("Engine/Lit")!);

    // Skies follow the camera in their shader, so their box says nothing.
    private protected override bool Shows(in Frustum frustum) =>
        sharedMesh && (MaterialAt(0).renderQueue < Material.SKY_UNTIL || frustum.Touches(bounds));

    private protected override void Collect(DrawList into)
    {
        if (!sharedMesh || sharedMesh.subMeshes == 0)
            return;

        for (int i = 0; i < Math.Max(sharedMesh.subMeshes, sharedMaterials.Length); i++)
        {
            Material paint = MaterialAt(i < sharedMaterials.Length ? i : 0);
            into.Add(sharedMesh, Math.Min(i, sharedMesh.subMeshes - 1), paint, transform.toWorld, this);
        }
    }
}
