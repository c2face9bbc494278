namespace Game.UI;

/// <summary>
/// The bar over a ship: health with shield, charge and role. It is part of the scene, faces the camera and keeps its size on the screen
/// however far its ship is. Bars are pooled, so whoever takes one sets all its flags.
/// </summary>
public sealed class UI_HpBar : Component
{
    /// <summary>What an empty bar still shows, so that a living ship never looks dead.</summary>
    public const float MinHpValue01 = 0.05f;

    private const float CANVAS_HEIGHT = 1080;
    private const float ENEMY_SIZE = 0.86f; // their ships stand closer together on the screen
    private const float TOP_MARGIN = 32; // from the middle of the bar to the upper edge, which tall ships reach over
    private const float HEADER_MARGIN = 108; // the same below the header
    private const float LOSS_STAYS_SECONDS = 0.2f;
    private const float LOSS_FOLLOWS_PER_SECOND = 0.8f;

    // A bar that loses much at once springs up, so that the eye finds the ship that was hit.
    private const float SPRINGS_FROM = 0.08f, SPRING_SIZE = 0.3f, SPRING_SECONDS = 0.3f;

    private const float DIMMED = 0.25f;
    private const float SINKS_PER_SECOND = 3; // so that a bar rises once in a roll, and doesn't nod with each wing

    // In heights of the picture.
    private const float DECKS_LENGTH = 0.25f, DECKS_HEIGHT = 0.2f;

    /// <summary>Role tag, health and charge together, in canvas units.</summary>
    private static readonly Rect s_outline = new(-92, -18, 172, 31);

    private static readonly List<UI_HpBar> s_shown = [];

    /// <summary>Holds the quads, which are measured in canvas units.</summary>
    [Serialize] private Transform m_parts = null!;
    [Serialize] private Renderer m_hpbarRenderer = null!;
    [Serialize] private Renderer m_chargebarRenderer = null!;
    [Serialize] private Renderer m_roleIcon = null!;
    [Serialize] private Color m_ownHealth, m_enemyHealth, m_ownTag, m_enemyTag;

    private Material? m_hpbarMaterialInstance, m_chargebarMaterialInstance, m_iconMaterialInstance;
    private float m_lastHealth, m_lastShield;
    private float m_shownHealth, m_shownLoss, m_lossStays, m_spring01, m_lift;

    public event Action? OnUpdate;

    public static IReadOnlyList<UI_HpBar> Shown => s_shown;

    public bool HasShield
    {
        get;
        set
        {
            field = value;
            SwitchShieldLayer();
        }
    } = true;

    /// <summary>Whether health and shield count as one, half each.</summary>
    public bool ShieldIsHealth
    {
        get;
        set
        {
            field = value;
            SwitchShieldLayer();
        }
    }

    public bool IsEnemy
    {
        get;
        set
        {
            field = value;
            ShowColors();
        }
    }

    /// <summary>Its ship can't be aimed at now.</summary>
    public bool IsDimmed
    {
        get;
        set
        {
            field = value;
            ShowColors();
        }
    }

    /// <summary>Its ship flies so high that the header would hide it.</summary>
    public bool StaysBelowHeader { get; set; }

    /// <summary>
    /// How far a boss's hull reaches over the middle of its bar, in the world. Other ships leave room for numbers behind theirs.
    /// </summary>
    public float? DecksRise { get; set; }

    /// <summary>What lifts it while its ship rolls.</summary>
    public HullRoll? Roll { get; set; }

    public void SetHpValue(float value01)
    {
        SpringUp(m_lastHealth - value01);
        m_lastHealth = value01;
        float shown = Mathf.Lerp(MinHpValue01, 1, ShieldIsHealth && HasShield ? (m_lastShield + value01) * 0.5f : value01);
        if (shown < m_shownHealth && m_shownLoss <= m_shownHealth)
            m_lossStays = LOSS_STAYS_SECONDS;
        m_shownHealth = shown;
        m_hpbarMaterialInstance?.Set("_Health", shown);
    }

    public void SetShieldValue(float value01)
    {
        if (!ShieldIsHealth && !HasShield)
            return;

        SpringUp(m_lastShield - value01);
        m_lastShield = value01;
        if (ShieldIsHealth)
            SetHpValue(m_lastHealth);
        else
            m_hpbarMaterialInstance?.Set("_Shield", value01);
    }

    public void SetChargeValue(float value01) => m_chargebarMaterialInstance?.Set("_Charge", value01);

    /// <summary>Things without a crew have neither role nor charge.</summary>
    public void SetRoleIcon(HeroRole? role)
    {
        bool hasCrew = role is not null && role.Id != HeroRole.s_trashMobRoleId;
        m_chargebarRenderer.obj.SetActive(hasCrew);
        m_roleIcon.obj.SetActive(hasCrew);
        if (!hasCrew || m_iconMaterialInstance is not { } icon || CardIcons.Find(role!.Icon) is not var (atlas, sprite))
            return;

        Rect uv = atlas.UvOf(sprite);
        icon.Set("_MainTex", atlas.texture);
        icon.SetOffset("_MainTex", uv.min, uv.size);
    }

    /// <summary>What it covers, as <see cref="CombatTextRoom"/> measures.</summary>
    public Rect GetArea(Camera camera)
    {
        float scale = m_parts.worldScale.x;
        return CombatTextRoom.Project(camera, m_parts.position + m_parts.rotation * s_outline.center * scale, s_outline.size * scale);
    }

    /// <summary>What a boss's hull covers behind the bar.</summary>
    public Rect? GetDecks(Camera camera)
    {
        if (DecksRise is not { } rise)
            return null;

        Rect bar = GetArea(camera);
        float top = CombatTextRoom.Project(camera, transform.position + camera.transform.up * rise, Vector2.zero).yMin;
        return Rect.MinMax(bar.xMax, top - DECKS_HEIGHT, bar.xMax + DECKS_LENGTH, top);
    }

    public void Destroy()
    {
        Destroy(m_hpbarMaterialInstance);
        Destroy(m_chargebarMaterialInstance);
        Destroy(m_iconMaterialInstance);
        m_hpbarMaterialInstance = null;
        m_chargebarMaterialInstance = null;
        m_iconMaterialInstance = null;
    }

    protected override void OnWake()
    {
        m_hpbarMaterialInstance = Own(m_hpbarRenderer);
        m_chargebarMaterialInstance = Own(m_chargebarRenderer);
        m_iconMaterialInstance = Own(m_roleIcon);
        ShowColors();
        SwitchShieldLayer();

        static Material Own(Renderer renderer) => renderer.sharedMaterial = new Material(renderer.sharedMaterial!);
    }

    protected override void OnEnable()
    {
        m_lastHealth = 0;
        m_lastShield = 0;
        m_shownHealth = 0;
        m_shownLoss = 0;
        m_spring01 = 0;
        m_lift = 0;
        s_shown.Add(this);
        FaceCamera();
    }

    protected override void OnDisable() => s_shown.Remove(this);

    protected override void OnFrame()
    {
        m_lossStays -= Time.unscaledDelta;
        m_spring01 = Mathf.MoveTowards(m_spring01, 0, Time.unscaledDelta / SPRING_SECONDS);
        m_shownLoss = MathF.Max(m_shownHealth, m_shownLoss - (m_lossStays > 0 ? 0 : LOSS_FOLLOWS_PER_SECOND * Time.unscaledDelta));
        m_hpbarMaterialInstance?.Set("_Loss", m_shownLoss);
        OnUpdate?.Invoke();
    }

    protected override void OnLateFrame()
    {
        m_lift = MathF.Max(Roll?.Rise ?? 0, m_lift - SINKS_PER_SECOND * Time.delta);
        FaceCamera();
    }

    protected override void OnDestroy() => Destroy();

    private void SpringUp(float loss)
    {
        if (loss > SPRINGS_FROM)
            m_spring01 = 1;
    }

    private void ShowColors()
    {
        float alpha = IsDimmed ? DIMMED : 1;
        m_hpbarMaterialInstance?.color = (IsEnemy ? m_enemyHealth : m_ownHealth).WithAlpha(alpha);
        m_iconMaterialInstance?.color = (IsEnemy ? m_enemyTag : m_ownTag).WithAlpha(alpha);
        m_chargebarMaterialInstance?.color = m_chargebarMaterialInstance.color.WithAlpha(alpha);
    }

    private void SwitchShieldLayer() => m_hpbarMaterialInstance?.Keyword("NO_SHIELD", !HasShield || ShieldIsHealth);

    private void FaceCamera()
    {
        if (Camera.main is not { } camera || transform.worldScale.x <= 0)
            return;

        Transform eye = camera.transform;
        float distance = Vector3.Dot(transform.position - eye.position, eye.forward);
        float viewHeight = 2 * distance * MathF.Tan(float.DegreesToRadians(camera.fieldOfView) / 2);
        float margin = StaysBelowHeader ? HEADER_MARGIN : TOP_MARGIN;
        float tooHigh = Vector3.Dot(transform.position - eye.position, eye.up) + m_lift - viewHeight * (0.5f - margin / CANVAS_HEIGHT);
        transform.rotation = eye.rotation;
        m_parts.position = transform.position + eye.up * (m_lift - MathF.Max(0, tooHigh));
        float size = (IsEnemy ? ENEMY_SIZE : 1) * (1 + SPRING_SIZE * m_spring01 * m_spring01);
        m_parts.localScale = Vector3.one * (size * viewHeight / CANVAS_HEIGHT / transform.worldScale.x);
    }
}
