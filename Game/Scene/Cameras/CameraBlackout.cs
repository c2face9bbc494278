/*
 * Draws a full-screen quad over the finished picture of the camera beside it, for as long as the
 * component is enabled.
 */
namespace Game.Scene;

/// <summary>Lays a colour over all that the camera beside it has drawn.</summary>
public sealed class CameraBlackout : Component
{
    [Serialize] private Material? m_material;

    public Material? MaterialInstance { get; private set; }

    public Color Color
    {
        get => MaterialInstance?.color ?? Color.clear;
        set => MaterialInstance?.color = value;
    }

    /// <summary>
    /// A copy, so that fading the colour leaves the shared asset alone.
    /// </summary>
    protected override void OnWake() => MaterialInstance = m_material ? new Material(m_material) : null;

    protected override void OnEnable() => Get<Camera>()?.postRender += DrawVeil;

    protected override void OnDisable() => Get<Camera>()?.postRender -= DrawVeil;

    protected override void OnDestroy() => Destroy(MaterialInstance);

    private void DrawVeil(Camera camera)
    {
        // Without a material the colour reads as clear, so this test also keeps null from the
        // draw.
        if (Color.a > 0)
            Draw.ScreenQuad(MaterialInstance!);
    }
}
