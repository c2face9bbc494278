// Shell: the bodies are still to come.
namespace Engine;

public sealed class DrawCall  {
  public int renderQueue => default!;
  public Material material => default!;
  public Panel panel => default!;
}
