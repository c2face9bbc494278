namespace Game.Content;

/// <summary>Draws templates and meshes once off screen, so that their first real appearance doesn't wait for the graphics device.</summary>
public sealed class AssetGPUPreloader
{
    public const int TextureSize = 64;
    private const int LAYER = 30;

    private static readonly HashSet<int> s_preloadedPrefabs = [];
    private static AssetGPUPreloader? s_instance;

    private readonly Camera m_camera;

    private AssetGPUPreloader()
    {
        var host = new SceneObject(nameof(AssetGPUPreloader));
        host.Add<Unloadable>();
        m_camera = host.Add<Camera>();
        m_camera.enabled = false;
        m_camera.target = new RenderTexture(TextureSize, TextureSize, 24, 1);
        (m_camera.near, m_camera.far, m_camera.background, m_camera.layers) = (0.3f, 10000, Color.black, 1 << LAYER);
    }

    public static AssetGPUPreloader Instance => s_instance?.m_camera != null ? s_instance : s_instance = new AssetGPUPreloader();

    /// <summary>Pre-warms the list's templates, and the lists of those that were new.</summary>
    public static void Preload(PreloadList? preloadList)
    {
        if (preloadList == null)
            return;

        foreach (SceneObject template in preloadList.List.OfType<SceneObject>())
        {
            if (Preload(template))
                Preload(template.Get<PreloadList>());
        }
    }

    /// <summary>False when there was nothing to do.</summary>
    public static bool Preload(SceneObject? template)
    {
        if (template == null || !s_preloadedPrefabs.Add(template.id))
            return false;

        Instance.DrawAndDestroy(EngineObject.Clone(template));
        return true;
    }

    public static bool Preload(Mesh? mesh)
    {
        if (mesh == null || !s_preloadedPrefabs.Add(mesh.id))
            return false;

        var holder = new SceneObject(mesh.name);
        holder.Add<MeshRenderer>().sharedMesh = mesh;
        Instance.DrawAndDestroy(holder);
        return true;
    }

    public static void Clear() => s_preloadedPrefabs.Clear();

    private void DrawAndDestroy(SceneObject copy)
    {
        copy.SetLayer(LAYER);
        copy.transform.position = new Vector3(0, 0, 5);
        copy.SetActive(true);
        m_camera.Render();

        // At once: until the end of the frame its colliders and sounds would take part in the scene.
        EngineObject.DestroyNow(copy);
    }
}
