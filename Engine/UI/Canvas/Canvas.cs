// Shell: the bodies are still to come.
namespace Engine;

public class Canvas : Panel {
  public bool overlay { get => default!; set {} }
  public Camera? camera { get => default!; set {} }
  public float distance { get => default!; set {} }
  public int order { get => default!; set {} }
}
