// Shell: the bodies are still to come.
namespace Engine;

public class CanvasGroup : Component {
  public float alpha { get => default!; set {} }
  public bool interactable { get => default!; set {} }
  public bool blocksHits { get => default!; set {} }
}
