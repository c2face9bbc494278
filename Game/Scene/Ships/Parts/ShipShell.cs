namespace Game.Scene;

/// <summary>A second skin round a hull, which effects dress with a material and an animation of their own.</summary>
public sealed class ShipShell : Component
{
    public const int NO_MATERIAL = -1;

    private static int s_lastMaterialId;

    [Serialize] private MeshRenderer m_renderer = null!;
    [Serialize] private Animator? m_animator;

    private Material? m_materialInstance;
    private bool m_isAnimated;

    public MeshRenderer Renderer => m_renderer;
    public Transform CachedTransform => transform;

    /// <summary>Changes with every material, so an effect can tell whether the shell still wears the one it gave.</summary>
    public int MaterialId { get; private set; } = NO_MATERIAL;

    /// <summary>The renderer, after making sure that its mesh has normals.</summary>
    public MeshRenderer MeshFilter
    {
        get
        {
            if (m_renderer.sharedMesh is { normals.Length: 0 } mesh)
                mesh.RecalculateNormals();

            return m_renderer;
        }
    }

    public bool IsActive
    {
        get => m_renderer.enabled;
        set
        {
            m_renderer.enabled = value;
            if (value)
                return;

            m_isAnimated = false;
            m_animator.Alive()?.enabled = false;
        }
    }

    /// <summary>Makes the shell's own material for an effect that will dress it later.</summary>
    public void Expect(Material? material)
    {
        if (material && m_materialInstance is null)
            m_renderer.material = m_materialInstance = new Material(material);
    }

    /// <summary>Dresses the shell in a copy of the material and leaves it hidden.</summary>
    public bool SetMaterial(Material? material)
    {
        if (!material)
            return false;

        obj.SetActive(true);
        IsActive = false;
        Expect(material);
        m_materialInstance!.CopyFrom(material);
        m_materialInstance.name = material.name;
        m_renderer.material = m_materialInstance;
        MaterialId = ++s_lastMaterialId;
        return true;
    }

    public void PlayAnimation(string state)
    {
        if (!m_animator)
            return;

        IsActive = true;
        m_animator.enabled = true;
        m_isAnimated = true;
        m_animator.BindAhead();
        m_animator.PlayAtOnce(state);
    }

    protected override void OnWake() => MaterialId = ++s_lastMaterialId;

    protected override void OnEnable() => IsActive = false;

    protected override void OnLateFrame()
    {
        if (m_isAnimated && m_animator is { enabled: false })
            IsActive = false;
    }

    protected override void OnDestroy()
    {
        Destroy(m_materialInstance);
        MaterialId = NO_MATERIAL;
    }
}

/// <summary>Points a boss's model to the second shell that shows its rage.</summary>
public sealed class BossShipShell : Component
{
    [Serialize] private ShipShell m_shell = null!;

    public ShipShell Shell => m_shell;
}
