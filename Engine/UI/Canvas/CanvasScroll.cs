// Shell: the bodies are still to come.
namespace Engine;

public class CanvasScroll : Component {
  public float horizontal { get => default!; set {} }
  public float vertical { get => default!; set {} }
}
