// Shell: the bodies are still to come.
namespace Engine;

public class CanvasGrid : Table {
  public int constraint { get => default!; set {} }
}
