// Shell: the bodies are still to come.
namespace Engine;

public class Picture : Widget {
  public new Texture? mainTexture { get => default!; set {} }
  public Rect uv { get => default!; set {} }
  public Shader? shader { get => default!; set {} }
}
