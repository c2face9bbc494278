// Shell: the bodies are still to come.
namespace Engine;

public class CanvasText : Label {
  public event Action preRender { add {} remove {} }
  public string? LinkAt(Vector2 pixel) => default!;
}
