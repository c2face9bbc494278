// Shell: the bodies are still to come.
namespace Engine;

public class LayoutElement : Component {
  public float preferredWidth { get => default!; set {} }
  public float preferredHeight { get => default!; set {} }
  public float aspect { get => default!; set {} }
}
