// Shell: the bodies are still to come.
namespace Engine;

public class CanvasButton : Component {
  public bool interactable { get => default!; set {} }
  public event Action clicked { add {} remove {} }
  public void ClearClicked() { }
}
