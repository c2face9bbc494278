namespace Game.Scene;

/// <summary>One copy of each material that may be changed freely; the copies end with the scene.</summary>
public sealed class SharedMaterials : Component
{
    private static SharedMaterials? s_instance;

    private readonly Dictionary<Material, Material> m_sharedMaterials = [];

    public static Material? Get(Material? material)
    {
        if (!material)
            return null;

        s_instance = s_instance.Alive() ?? new SceneObject("Shared Materials").Add<SharedMaterials>();
        Dictionary<Material, Material> copies = s_instance.m_sharedMaterials;
        return copies.GetValueOrDefault(material) ?? (copies[material] = new Material(material));
    }

    protected override void OnDestroy()
    {
        foreach (Material copy in m_sharedMaterials.Values)
            Destroy(copy);
    }
}
