// Shell: the bodies are still to come.
namespace Engine;

public sealed class MeshCollider : Collider {
  public Mesh? mesh { get => default!; set {} }
}
