// Shell: the bodies are still to come.
namespace Engine;

public class DragScroll : Component {
  public ScrollView? target { get => default!; set {} }
}
