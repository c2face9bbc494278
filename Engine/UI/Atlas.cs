// Shell: the bodies are still to come.
namespace Engine;

public sealed class Atlas : Asset {
  public Atlas? replacement { get => default!; set {} }
  public Texture? texture => default!;
  public float pixelSize => default!;
  public Material? material { get => default!; set {} }
  public SpriteData? Get(string sprite) => default!;
}
