namespace Game.Scene;

/// <summary>Lets a texture run over a mesh, in repeats a second.</summary>
public sealed class MaterialAnimation : Component
{
    [Serialize] private MeshRenderer? m_renderer;
    [Serialize] private string m_propertyName = "_MainTex";
    [Serialize] private float m_speedX;
    [Serialize] private float m_speedY;

    private string? m_placementName;

    protected override void OnLateFrame()
    {
        if (!m_renderer || !m_renderer.sharedMaterial)
            return;

        // Shaders find a texture's scale and offset in one vector.
        m_placementName ??= m_propertyName + "_ST";
        Material material = m_renderer.material!;
        Vector4 placement = material.GetVector(m_placementName);
        placement.z = (placement.z + Time.delta * m_speedX) % 1;
        placement.w = (placement.w + Time.delta * m_speedY) % 1;
        material.Set(m_placementName, placement);
    }
}
