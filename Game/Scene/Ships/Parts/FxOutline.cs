/*
 * Draws the listed meshes again after the frame's other updates, using one material that this
 * component owns. The material is built on first use and again when the choice between one and two
 * colours changes, since each has its own shader. Colours, width and queue are written to it each
 * frame, so setters only store values.
 */
namespace Game.Scene;

/// <summary>A line round some meshes: while it is enabled, each is drawn a second time with the outline's material.</summary>
public sealed class FxOutline : Component
{
    private const float MAX_WIDTH = 0.007f;
    private const int MAX_QUEUE = 5000;

    [Serialize] private bool m_singleColor = true;
    [Serialize] private Color m_color = Color.red;
    [Serialize] private Color m_color2 = Color.clear;
    [Serialize] private float m_width = 0.003f;
    [Serialize] private int m_renderQueue = MAX_QUEUE;
    [Serialize] private List<MeshRenderer> m_renderers = [];

    private Material? m_materialInstance;
    /// <summary>
    /// The choice for which the present material was built; a difference from m_singleColor
    /// triggers a rebuild.
    /// </summary>
    private bool m_lastSingleColor;

    public static Shader? Outline1 => Shader.Find("Custom/Outline");
    public static Shader? Outline2 => Shader.Find("Custom/Outline (Double)");

    public bool SingleColor { get => m_singleColor; set => m_singleColor = value; }
    public Color Color1 { get => m_color; set => m_color = value; }
    public Color Color2 { get => m_color2; set => m_color2 = value; }

    /// <summary>As a share of the picture's height.</summary>
    public float Width { get => m_width; set => m_width = Mathf.Clamp(value, 0, MAX_WIDTH); }

    public int RenderQueue { get => m_renderQueue; set => m_renderQueue = Mathf.Clamp(value, 0, MAX_QUEUE); }

    /// <summary>
    /// Replaces the whole list, so renderers added by hand before this call are dropped.
    /// </summary>
    public void FindAllRenderers() => m_renderers = All<MeshRenderer>();

    public void AddRenderer(MeshRenderer renderer) => m_renderers.Add(renderer);

    protected override void OnLateFrame()
    {
        if (SetupMaterial() is not { } material)
            return;

        foreach (MeshRenderer renderer in m_renderers)
        {
            // Renderers may be destroyed or hidden while listed; they are skipped, not removed, so
            // a hidden one gets its line back when shown.
            if (!renderer || !renderer.live || renderer.sharedMesh is not { } mesh)
                continue;

            // A mesh with three submeshes takes three draws, all with the same material.
            for (int part = 0; part < mesh.subMeshes; part++)
                Draw.Mesh(mesh, part, renderer.transform.toWorld, material, renderer.obj.layer);
        }
    }

    protected override void OnDestroy() => Destroy(m_materialInstance);

    private Material? SetupMaterial()
    {
        if (!m_materialInstance || m_lastSingleColor != m_singleColor)
        {
            Destroy(m_materialInstance);
            // If the shader is not found this stays null, nothing is drawn, and the next frame
            // tries again.
            m_materialInstance = (m_singleColor ? Outline1 : Outline2) is { } shader ? new Material(shader) : null;
            m_lastSingleColor = m_singleColor;
        }

        m_materialInstance?.Set("_Color", m_color);
        m_materialInstance?.Set("_Color2", m_color2);
        m_materialInstance?.Set("_Width", m_width);
        m_materialInstance?.renderQueue = m_renderQueue;
        return m_materialInstance;
    }
}
