// Shell: the bodies are still to come.
namespace Engine;

public abstract class Collider : Component {
  public bool isTrigger { get => default!; set {} }
  public Bounds bounds => default!;
  public bool Raycast(Ray ray, out RayHit hit, float distance) { hit = default; return false; }
}
