// Shell: the bodies are still to come.
namespace Engine;

public sealed class MeshRenderer : Renderer {
  public Mesh? mesh { get => default!; set {} }
  public Mesh? sharedMesh { get => default!; set {} }
}
