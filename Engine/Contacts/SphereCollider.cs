// Shell: the bodies are still to come.
namespace Engine;

public sealed class SphereCollider : Collider {
  public Vector3 center { get => default!; set {} }
  public float radius { get => default!; set {} }
}
