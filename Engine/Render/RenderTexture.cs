// Shell: the bodies are still to come.
namespace Engine;

public sealed class RenderTexture : Texture {
  public RenderTexture(int width, int height, int depthBits, int samples) : base(1, 1) {}
  public bool created => default!;
  public bool Create() => default!;
  public void Release() { }
}
