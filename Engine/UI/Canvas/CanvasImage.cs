// Shell: the bodies are still to come.
namespace Engine;

public class CanvasImage : Sprite {
  public SpriteAsset? sprite { get => default!; set {} }
  public bool keepAspect { get => default!; set {} }
}
