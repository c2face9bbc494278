// Shell: the bodies are still to come.
namespace Engine;

public sealed class SpriteData  {
  public string name { get => default!; set {} }
  public Rect area { get => default!; set {} }
  public Vector4 border { get => default!; set {} }
  public Vector4 padding { get => default!; set {} }
}
