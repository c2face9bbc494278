// Shell: the bodies are still to come.
namespace Engine;

public class ScrollBar : Component {
  public float value { get => default!; set {} }
  public float size { get => default!; set {} }
  public event Action changed { add {} remove {} }
}
