// Shell: the bodies are still to come.
namespace Engine;

public class CanvasSlider : Component {
  public float value { get => default!; set {} }
  public event Action changed { add {} remove {} }
}
