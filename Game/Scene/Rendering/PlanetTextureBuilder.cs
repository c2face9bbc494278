namespace Game.Scene;

/// <summary>Prepares the folders for a planet's picture and material. Drawing them is the content builder's work.</summary>
public sealed class PlanetTextureBuilder : Component
{
    public const string SpecialMeshAssetPath = "Assets/editor/Data/mesh_for_planet_rendering.asset";

    private const int SIZE = 1024;

    [Serialize] private Material? m_material;
    [Serialize] private string m_outputPath = "assets/scene_resources/planets/";

    /// <summary>Set it to build in the next frame.</summary>
    [Serialize] private bool m_build;

    /// <returns>Whether anything was saved: in the game nothing is.</returns>
    public static bool RenderAndSave(int size, string texturePath, string materialPath) => false;

    protected override void OnFrame()
    {
        if (!m_build)
            return;

        m_build = false;
        if (!m_material)
        {
            KzLog.Error("Material not assigned");
            return;
        }

        string textures = Path.Combine(m_outputPath, "textures"), materials = Path.Combine(m_outputPath, "materials");
        Directory.CreateDirectory(textures);
        Directory.CreateDirectory(materials);
        RenderAndSave(SIZE, $"{textures}/{m_material.name}.png", $"{materials}/{m_material.name}.mat");
    }
}
