// Shell: the bodies are still to come.
namespace Engine;

public sealed class Camera : Component {
  public static Camera? main => default!;
  public static IReadOnlyList<Camera> all => default!;
  public float fieldOfView { get => default!; set {} }
  public float orthographicSize { get => default!; set {} }
  public float near { get => default!; set {} }
  public float far { get => default!; set {} }
  public float depth { get => default!; set {} }
  public bool orthographic { get => default!; set {} }
  public int layers { get => default!; set {} }
  public ClearMode clear { get => default!; set {} }
  public Color background { get => default!; set {} }
  public Rect viewport { get => default!; set {} }
  public RenderTexture? target { get => default!; set {} }
  public Vector3 WorldToScreen(Vector3 point) => default!;
  public Vector3 ScreenToWorld(Vector3 point) => default!;
  public Vector3 WorldToViewport(Vector3 point) => default!;
  public Vector3 ViewportToWorld(Vector3 point) => default!;
  public Ray ScreenRay(Vector3 pixel) => default!;
  public void Render() { }
  public event Action<Camera> preRender { add {} remove {} }
  public event Action<Camera> postRender { add {} remove {} }
}
