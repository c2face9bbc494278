namespace Game.Scene;

/// <summary>Passes on that the camera beside it is about to draw, and that it has drawn.</summary>
public sealed class CameraEvents : Component
{
    public event Action<Camera>? OnPreRender;
    public event Action<Camera>? OnPostRender;

    public Camera? Camera { get; private set; }

    protected override void OnWake()
    {
        Camera = Get<Camera>();
        Camera?.preRender += camera => OnPreRender?.Invoke(camera);
        Camera?.postRender += camera => OnPostRender?.Invoke(camera);
    }

    protected override void OnDestroy()
    {
        OnPreRender = null;
        OnPostRender = null;
    }
}
