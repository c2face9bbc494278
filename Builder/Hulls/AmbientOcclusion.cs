namespace Builder;

/// <summary>Darkens the recesses of one mesh on request, by the <see cref="OcclusionBaker"/> that does it for all hulls.</summary>
public sealed class AmbientOcclusion : Component
{
    [Serialize] private Mesh? m_mesh;
    [Serialize] private List<MeshCollider> m_colliders = [];

    /// <summary>Set one of these to have it done in the next frame.</summary>
    [Serialize] private bool calculate, setFromTexture;
    [Serialize] private Texture? pdoTexture;

    public void Calculate()
    {
        if (!m_mesh)
            return;

        KzLog.Info($"{m_mesh.name} - vertices: {m_mesh.vertices.Length}");
        OcclusionBaker.Calculate(m_mesh, transform.position,
            m_colliders.Where(collider => collider is { enabled: true, mesh: not null }).Select(InWorld));
    }

    /// <summary>Gives each vertex the colour that the texture has at its first coordinate.</summary>
    public void TextureToVertexColor()
    {
        if (m_mesh && pdoTexture)
            OcclusionBaker.TextureToVertexColor(m_mesh, pdoTexture.ToPicture());
    }

    protected override void OnFrame()
    {
        if (calculate)
            Calculate();
        if (setFromTexture)
            TextureToVertexColor();
        calculate = setFromTexture = false;
    }

    private static Mesh InWorld(MeshCollider collider)
    {
        var placed = new Mesh();
        placed.CopyFrom(collider.mesh!);
        placed.vertices = Array.ConvertAll(placed.vertices, collider.transform.PointToWorld);
        return placed;
    }
}
