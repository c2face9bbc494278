// Shell: the bodies are still to come.
namespace Engine;

public sealed class LineRenderer : Renderer {
  public int count { get => default!; set {} }
  public float startWidth { get => default!; set {} }
  public float endWidth { get => default!; set {} }
  public bool worldSpace { get => default!; set {} }
  public void SetPoint(int index, Vector3 point) { }
}
