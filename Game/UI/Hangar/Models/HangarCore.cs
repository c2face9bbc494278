namespace Game.UI;

/// <summary>The hangar's scene: one ship at a time on a lit platform, and its image in the polished deck.</summary>
public sealed class HangarCore : Component
{
    public const string s_sceneName = "hangar";

    private const string TINT = "_Tint";
    private const float USUAL_ASPECT = 1.7777778f;
    private const float GROUND_CLEARANCE = 0.15f;
    private const int DECK_QUEUE = 2500;

    [Serialize] private Camera m_camera = null!;
    [Serialize] private Transform m_shipSlot = null!;

    /// <summary>Lies as far below the deck as the slot's parent above it, upside down.</summary>
    [Serialize] private Transform? m_mirror;

    /// <summary>How far from its middle a ship may reach.</summary>
    [Serialize] private float m_platformRadius = 2.7f;
    [Serialize] private float m_aspectFovCorrection = 1;
    [Serialize] private MeshRenderer? m_platformRenderer;
    [Serialize] private List<Color> m_platformColorNormalSkin = [];
    [Serialize] private List<Color> m_platformColorGoldSkin = [];
    [Serialize] private SceneObject? m_goldSkinEffect;

    /// <summary>Turns with the ship. Our deck draws a round shadow itself, so its scene needs none.</summary>
    [Serialize] private MeshRenderer? m_shadow;

    // Two shapes differ too much from the others to share their shadow.
    [Serialize] private Material? m_inverterShadow;
    [Serialize] private Material? m_objectNY18Shadow;

    /// <summary>Dresses the ship's shell.</summary>
    [Serialize] private Material? m_lightning;

    private readonly List<MeshRenderer> m_parts = [];
    private string m_prefabName = "";
    private SceneObject? m_modelInstance;
    private Material? m_defaultShadow;
    private float m_initialFov = 45;
    private Vector3 m_initialEye;

    /// <summary>The one in the loaded scene.</summary>
    public static HangarCore? Instance { get => field.Alive(); private set; }

    public ShipView? ShipView { get => field.Alive(); private set; }

    /// <summary>A camera that shows as much from side to side on every screen. A narrow screen so sees more above and below.</summary>
    public static float FieldOfViewFor(float initial, float aspect, float correction = 1) => initial / (aspect * correction / USUAL_ASPECT);

    /// <summary>False also for a ship that has changed its skin since.</summary>
    public bool IsModelLoaded(HeroInstance ship) => m_modelInstance && m_prefabName == ship.GetCurrentPrefab();

    public void LoadModel(HeroInstance ship)
    {
        DestroyModel();
        string name = ship.GetCurrentPrefab();
        if (DataLoader.LoadUnit(name) is not { } template)
        {
            KzLog.Error($"Can't load prefab '{name}'");
            return;
        }

        m_prefabName = name;
        m_modelInstance = Clone(template, m_shipSlot);
        ShipView = m_modelInstance.Get<ShipView>();
        if (ShipView is { } view)
        {
            float depth = view.StandOn(m_shipSlot, ship, m_platformRadius), height = m_shipSlot.parent!.position.y;
            m_shipSlot.localPosition = new Vector3(0, MathF.Max(depth + GROUND_CLEARANCE - height, 0), 0);
            view.SetEnginesActive(false);
            view.All(m_parts, inactive: true);
        }

        SetShadow(name);
        FitCamera();
        SetGoldSkin(ship.SkinIndex != 0);
    }

    public void DestroyModel()
    {
        Destroy(m_modelInstance);
        m_modelInstance = null;
        ShipView = null;
        m_prefabName = "";
    }

    public void SetGoldSkin(bool isGold)
    {
        m_goldSkinEffect?.SetActive(isGold);
        if (!m_platformRenderer)
            return;

        foreach ((Material? material, Color tint) in m_platformRenderer.materials.Zip(isGold ? m_platformColorGoldSkin
            : m_platformColorNormalSkin))
            material?.Set(TINT, tint);
    }

    /// <summary>For a window whose plates leave other room than usual.</summary>
    /// <param name="way">To the camera's right, up and forward, from where it began.</param>
    public void MoveCamera(Vector3 way) => m_camera.transform.localPosition = m_initialEye + m_camera.transform.localRotation * way;

    /// <summary>Lets arcs run over the ship for a moment, after an upgrade.</summary>
    public void PlayLightning(Color color)
    {
        if (ShipView?.Behaviour.Shell is not { } shell || !shell.SetMaterial(m_lightning))
            return;

        shell.Renderer.material?.Set("_Color", color);
        shell.PlayAnimation("lightning");
    }

    protected override void OnWake()
    {
        Instance = this;
        m_initialFov = m_camera.fieldOfView;
        m_initialEye = m_camera.transform.localPosition;
        SetGoldSkin(false);
        FitCamera();
    }

    protected override void OnEnable() => Screen.resized += FitCamera;

    protected override void OnDisable() => Screen.resized -= FitCamera;

    // Drawn anew each time, so that the image follows every turn and tilt and whatever else moves on the ship.
    protected override void OnLateFrame()
    {
        if (!m_modelInstance)
            return;

        m_shadow?.transform.localEulerAngles = new Vector3(0, 0, m_modelInstance.transform.localEulerAngles.y);
        if (m_mirror is null || m_shipSlot.parent is not { } stand)
            return;

        Matrix toImage = m_mirror.toWorld * stand.toLocal;
        foreach (MeshRenderer part in m_parts)
        {
            if (!part || !part.live || part.sharedMesh is not { } mesh)
                continue;

            // Only what is drawn before the deck shines through it.
            for (int i = 0; i < mesh.subMeshes && part.MaterialAt(i) is { renderQueue: < DECK_QUEUE } material; i++)
                Draw.Mesh(mesh, i, toImage * part.transform.toWorld, material);
        }
    }

    private void SetShadow(string prefab)
    {
        if (m_shadow is null)
            return;

        m_defaultShadow ??= m_shadow.sharedMaterial;
        Material? own = prefab switch { "ship_form_invertor" => m_inverterShadow, "ship_r0_u_ufo" => m_objectNY18Shadow, _ => null };
        m_shadow.sharedMaterial = own ?? m_defaultShadow;
    }

    private void FitCamera() =>
        m_camera.fieldOfView = FieldOfViewFor(m_initialFov, (float)Screen.width / Math.Max(Screen.height, 1), m_aspectFovCorrection);
}
