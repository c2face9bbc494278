namespace Game.Scene;

/// <summary>Takes materials with it when its object is destroyed.</summary>
public sealed class FreeOnDestroy : Component
{
    private readonly List<Material> m_materials = [];

    public void AddMaterial(Material material) => m_materials.Add(material);

    protected override void OnDestroy() => m_materials.ForEach(material => Destroy(material));
}
