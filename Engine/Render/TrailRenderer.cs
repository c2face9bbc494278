// Shell: the bodies are still to come.
namespace Engine;

public sealed class TrailRenderer : Renderer {
  public float time { get => default!; set {} }
  public float width { get => default!; set {} }
  public void Clear() { }
}
