// Shell: the bodies are still to come.
namespace Engine;

public sealed class CubeTexture : Asset {
  public CubeTexture(int size) {}
  public void Write(int face, Color32[] pixels) { }
}
