namespace Game.Scene;

/// <summary>The model under a ship's view: its renderers, exhaust points and size. Its animator has a file of its own.</summary>
public sealed partial class ShipBehaviour : Component
{
    private const string FLASH = "_Flash", JOLT = "_Jolt";
    private const float FLASH_SECONDS = 0.22f, JOLT_SECONDS = 0.4f;
    private const float LEAST_JOLT_SHARE = 0.04f, FARTHEST_JOLT = 0.7f;

    private static readonly Color s_flashColor = new(1, 0.62f, 0.3f, 0.55f);

    [Serialize] private ShipRoot m_root = null!;
    [Serialize] private ShipShell? m_shell;
    [Serialize] private MeshRenderer m_shipRenderer = null!;
    [Serialize] private List<MeshRenderer> m_shipRenderers = [];
    [Serialize] private MeshRenderer? m_glassRenderer;
    [Serialize] private List<ShipEngine> m_engines = [];
    [Serialize] private List<ShipBoost> m_boosts = [];

    /// <summary>The mesh is one half of the hull; a mirrored copy completes it.</summary>
    [Serialize] private bool m_useHalfMesh;

    private Material? m_materialInstance;
    private Vector3 m_originalScale = Vector3.one;
    private float m_flash01;
    private float m_jolt, m_jolt01;

    public ShipRoot Root => m_root;
    public ShipShell? Shell => m_shell;
    public MeshRenderer ShipRenderer => m_shipRenderer;
    public MeshRenderer? GlassRenderer => m_glassRenderer;
    public IReadOnlyList<MeshRenderer> ShipRenderers => m_shipRenderers;
    public IReadOnlyList<ShipEngine> Engines => m_engines;
    public IReadOnlyList<ShipBoost> Boosts => m_boosts;
    public ShipHighlight? Highlight { get; private set; }
    public Transform CachedTransform => transform;
    public Vector3 WorldPosition => transform.position;

    /// <summary>On top of the template's own scale.</summary>
    public float Scale
    {
        get;
        set
        {
            field = value;
            transform.localScale = m_originalScale * value;
        }
    } = 1;

    /// <summary>Lets the hull glow for a moment where no shield has taken a hit.</summary>
    public void Flash() => m_flash01 = 1;

    /// <summary>Throws the hull back, as a heavy hit would. Only its picture moves: what shots meet stays where it is.</summary>
    /// <param name="share">What the hit has taken, of all that the ship can take.</param>
    public void Jolt(float share)
    {
        if (share >= LEAST_JOLT_SHARE)
        {
            m_jolt = FARTHEST_JOLT * MathF.Min(1, MathF.Sqrt(share * 3));
            m_jolt01 = 1;
        }
    }

    internal void AddNozzle(ShipEngine engine, ShipBoost boost)
    {
        m_engines.Add(engine);
        m_boosts.Add(boost);
    }

    protected override void OnWake()
    {
        m_materialInstance = m_shipRenderer.material;
        m_originalScale = transform.localScale;
        if (m_useHalfMesh)
            CreateMirroredHalf();

        Highlight = new ShipHighlight(this, m_materialInstance);
        ResetIdleCooldown();
    }

    protected override void OnFrame()
    {
        UpdateIdle();
        if (m_flash01 > 0)
        {
            m_flash01 = Mathf.MoveTowards(m_flash01, 0, Time.delta / FLASH_SECONDS);
            m_materialInstance?.Set(FLASH, s_flashColor.WithAlpha(s_flashColor.a * m_flash01));
        }

        if (m_jolt01 > 0)
        {
            m_jolt01 = Mathf.MoveTowards(m_jolt01, 0, Time.delta / JOLT_SECONDS);
            m_materialInstance?.Set(JOLT, m_jolt * MathF.Sin(MathF.PI * MathF.Sqrt(1 - m_jolt01)));
        }
    }

    /// <summary>No frame fades these on a hidden ship, and its wreck wears the same material.</summary>
    protected override void OnDisable()
    {
        m_flash01 = m_jolt01 = 0;
        m_materialInstance?.Set(FLASH, Color.clear);
        m_materialInstance?.Set(JOLT, 0);
    }

    protected override void OnDestroy()
    {
        Highlight?.Dispose();
        Highlight = null;
        m_ship = null;
        m_view = null;
    }

    private void CreateMirroredHalf()
    {
        MeshRenderer half = new SceneObject("mirrored half", m_shipRenderer.transform) { layer = m_shipRenderer.obj.layer }
            .Add<MeshRenderer>();
        half.transform.localScale = new Vector3(-1, 1, 1);

        // Shared, so that highlight and dimming reach both halves.
        half.sharedMesh = m_shipRenderer.sharedMesh;
        half.sharedMaterial = m_materialInstance;
        m_shipRenderers.Add(half);
        Get<FxOutline>()?.AddRenderer(half);
    }
}
