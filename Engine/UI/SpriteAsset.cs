// Shell: the bodies are still to come.
namespace Engine;

public sealed class SpriteAsset : Asset {
  public SpriteAsset(Texture whole) {}
  public Atlas? atlas => default!;
  public string sprite => default!;
  public Vector2 worldSize => default!;
}
