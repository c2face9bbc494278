// Shell: the bodies are still to come.
namespace Engine;

public abstract class Renderer : Component {
  public Material? material { get => default!; set {} }
  public Material? sharedMaterial { get => default!; set {} }
  public Material?[] materials { get => default!; set {} }
  public Bounds bounds => default!;
  public bool visible => default!;
  public event Action willRender { add {} remove {} }
  public event Action<bool> visibleChanged { add {} remove {} }
}
