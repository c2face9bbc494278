// Shell: the bodies are still to come.
namespace Engine;

public class CanvasToggle : Component {
  public bool on { get => default!; set {} }
  public event Action changed { add {} remove {} }
}
