namespace Game.Content;

/// <summary>Draws templates and meshes once off screen, so that their first real appearance doesn't wait for the graphics device.</summary>
public sealed class AssetGPUPreloader
{
    public const int TextureSize = 64;
    private const int LAYER = 30;
    private const string FIRE = "e_Fire0";

    private static readonly HashSet<int> s_preloadedPrefabs = [];
    private static readonly MaterialSearch s_materials = new();
    private static readonly Vector3 s_inView = new(0, 0, 5), s_farFromFire = new(0, 0, 50);
    private static AssetGPUPreloader? s_instance;

    private readonly Camera m_camera;

    private AssetGPUPreloader()
    {
        var host = new SceneObject(nameof(AssetGPUPreloader));
        host.Add<Unloadable>();
        m_camera = host.Add<Camera>();
        m_camera.enabled = false;
        m_camera.preRender += _ => DrawFoundMaterials();
        m_camera.near = 0.3f;
        m_camera.far = 10000;
        m_camera.background = Color.black;
        m_camera.layers = 1 << LAYER;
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

        s_materials.Search(template);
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

    /// <summary>Pre-warms materials, and all that settings assets lead to, without making a copy of any template.</summary>
    public static void PreloadMaterials(params Asset?[] holders)
    {
        s_materials.Search(holders);
        Instance.Render();
    }

    public static void Clear()
    {
        s_preloadedPrefabs.Clear();
        s_materials.Forget();
    }

    // A copy's first picture shows little: its particles are not born yet, its shell is hidden, and its hit is another template.
    private static void DrawFoundMaterials()
    {
        // And what a fire lights is drawn by another variant of its shader.
        foreach (Material material in s_materials.Found)
        {
            Draw.Mesh(Mesh.Find("quad")!, 0, Matrix.Translate(s_inView), material);
            Draw.Mesh(Mesh.Find("quad")!, 0, Matrix.Translate(s_farFromFire), material);
        }
        s_materials.Found.Clear();
    }

    private void Render()
    {
        // A driver may compile a shader anew for each number of samples.
        int samples = Math.Max(1, Rendering.sceneSurface.Alive()?.samples ?? Screen.antiAliasing);
        if (m_camera.target?.samples != samples)
        {
            EngineObject.DestroyNow(m_camera.target);
            m_camera.target = new RenderTexture(TextureSize, TextureSize, 24, samples);
        }

        Vector4 fire = Shader.GetGlobal(FIRE);
        Shader.SetGlobal(FIRE, (Vector4)s_inView with { w = 1 });
        m_camera.Render();
        Shader.SetGlobal(FIRE, fire);
    }

    private void DrawAndDestroy(SceneObject copy)
    {
        copy.SetLayer(LAYER);
        copy.transform.position = s_inView;
        copy.SetActive(true);
        Render();

        // At once: until the end of the frame its colliders and sounds would take part in the scene.
        EngineObject.DestroyNow(copy);
    }
}
