// Shell: the bodies are still to come.
namespace Engine;

public sealed class TextAsset : Asset {
  public string text => default!;
  public byte[] bytes => default!;
}
