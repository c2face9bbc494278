// Shell: the bodies are still to come.
namespace Engine;

public sealed class BoxCollider : Collider {
  public Vector3 center { get => default!; set {} }
  public Vector3 size { get => default!; set {} }
}
