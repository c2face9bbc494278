namespace Game.Foundation;

/// <summary>Gives its mesh a see-through colour of its own, for the gallery to tween.</summary>
public sealed class TintedMesh : Component
{
    [Serialize] private Color m_color = Color.white;

    private Material m_material = null!;

    public Color Color
    {
        get => m_material.color;
        set => m_material.color = value;
    }

    protected override void OnWake()
    {
        m_material = new Material(Shader.Find("Engine/Flat")!) { color = m_color };
        obj.GetOrAdd<MeshRenderer>().sharedMaterial = m_material;
    }

    protected override void OnDestroy() => Destroy(m_material);
}
