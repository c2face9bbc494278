namespace Game.Worlds;

/// <summary>Gives one renderer a colour and a brightness of its own, once.</summary>
public sealed class SharedHighlightMaterial : Component
{
    /// <summary>Somebody else calls <see cref="Initialize"/>.</summary>
    [Serialize] private bool m_manualInit;

    [Serialize] private Color m_color = Color.white;
    [Serialize] private float m_intensity = 1;
    [Serialize] private MeshRenderer? m_targetRenderer;

    public void Initialize(Color color)
    {
        if (!m_targetRenderer)
            return;

        SetColor(color);
        SetIntensity();
        Destroy(this);
    }

    public void SetColor(Color color) => m_targetRenderer.Alive()?.material?.Set("_Color", color);

    public void SetIntensity() => m_targetRenderer.Alive()?.material?.Set("_Intensity", m_intensity);

    protected override void OnWake()
    {
        if (!m_manualInit)
            Initialize(m_color);
    }
}
