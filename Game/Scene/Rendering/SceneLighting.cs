namespace Game.Scene;

/// <summary>
/// The light that a scene's ships stand in. It publishes the global values that the hull's shader reads; colours are linear.
/// </summary>
public sealed class SceneLighting : Component
{
    private const string AMBIENT = "_GlobalAmbientColor";
    private const string SPECULAR = "_GlobalSpecularColor";
    private const int FALLBACK_SIZE = 32;

    [Serialize] private Engine.Light? m_light;

    /// <summary>Shines along its forward axis; without it the scene's own light does.</summary>
    [Serialize] private Transform? m_shipLightDirection;
    [Serialize] private Light m_sceneAmbient = new(Color.gray, 1);
    [Serialize] private Light m_shipAmbient = new(Color.gray, 1);
    [Serialize] private Light m_shipDirectional = new();
    [Serialize] private Light m_shipSpecular = new();
    [Serialize] private Color m_backgroundColor = Color.black;
    [Serialize] private CubeTexture? m_cubemap;

    private Light m_prevSceneAmbient = new();

    public static SceneLighting? CurrentInstance { get => field.Alive(); private set; }

    /// <summary>All black, for scenes without anything to mirror.</summary>
    public static CubeTexture FallbackCubemap => field ? field : field = new CubeTexture(FALLBACK_SIZE);

    public Light SceneAmbient => m_sceneAmbient;
    public Light ShipAmbient => m_shipAmbient;
    public Light ShipDirectional => m_shipDirectional;
    public Light ShipSpecular => m_shipSpecular;

    /// <summary>Points towards the light.</summary>
    public Vector3 ShipLightDir =>
        -(m_shipLightDirection.Alive() ?? (m_light.Alive() ?? Get<Engine.Light>() ?? Engine.Light.sun)?.transform)?.forward ?? Vector3.back;

    /// <summary>Also for windows that have shown a ship in a light of their own, when they close.</summary>
    public void Apply()
    {
        CurrentInstance = this;
        Engine.Light.ambient = m_sceneAmbient.Color;
        Engine.Light.ambientIntensity = m_sceneAmbient.Intensity;
        Vector3 direction = ShipLightDir;
        Shader.SetGlobal(AMBIENT, m_shipAmbient.AsVector4());
        Shader.SetGlobal("_GlobalDirectionalColor", m_shipDirectional.AsVector4());
        Shader.SetGlobal(SPECULAR, m_shipSpecular.AsVector4());
        Shader.SetGlobal("_GlobalLightDir", new Vector4(direction.x, direction.y, direction.z, 0));
        Shader.SetGlobal("_GlobalCubeMap", m_cubemap.Alive() ?? BattleSettings.Instance.DefaultCubemap.Alive() ?? FallbackCubemap);
        SetupBackgroundColor();
    }

    public void SetupBackgroundColor()
    {
        foreach (Camera camera in Camera.all.Where(camera => camera.obj.tag == Camera.MAIN_TAG))
            camera.background = m_backgroundColor;
    }

    protected override void OnWake() => m_prevSceneAmbient = new Light(Engine.Light.ambient, Engine.Light.ambientIntensity);

    protected override void OnEnable() => Apply();

    protected override void OnDestroy()
    {
        // The next scene may have lit itself already.
        if (CurrentInstance is { } current && !ReferenceEquals(current, this))
            return;

        Engine.Light.ambient = m_prevSceneAmbient.Color;
        Engine.Light.ambientIntensity = m_prevSceneAmbient.Intensity;
        Shader.SetGlobal(AMBIENT, Color.gray);
        Shader.SetGlobal("_GlobalLightColor", Color.white);
        Shader.SetGlobal(SPECULAR, Color.white);
        CurrentInstance = null;
    }

    /// <summary>A colour with a strength.</summary>
    public sealed class Light(Color color, float intensity)
    {
        [Serialize] private Color m_color = color;
        [Serialize] private float m_intensity = intensity;

        public Light() : this(Color.white, 1)
        {
        }

        public Color Color => m_color;
        public float Intensity => m_intensity;

        public Vector4 AsVector4() => (m_color * m_intensity).WithAlpha(m_color.a);
    }
}
