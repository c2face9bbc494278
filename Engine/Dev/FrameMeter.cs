// Shell: the bodies are still to come.
namespace Engine;

public sealed class FrameMeter  {
  public bool measuring => default!;
  public void Begin() { }
  public Vector4 End() => default!;
  public void Reset() { }
}
