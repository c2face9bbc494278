// Shell: the bodies are still to come.
namespace Engine;

public sealed class CapsuleCollider : Collider {
  public Vector3 center { get => default!; set {} }
  public float radius { get => default!; set {} }
  public float height { get => default!; set {} }
  public int axis { get => default!; set {} }
}
