// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Getters return their type's default and setters drop the value, so spriteName reads null despite
/// its non-nullable type, and NaturalSize leaves the widget unchanged.
/// </summary>
public class Sprite : Widget {
  public Atlas? atlas { get => default!; set {} }
  public string spriteName { get => default!; set {} }
  public SpriteData? data => default!;
  public SpriteKind kind { get => default!; set {} }
  public FillKind fill { get => default!; set {} }
  public float fillAmount { get => default!; set {} }
  public bool invert { get => default!; set {} }
  public bool fillCentre { get => default!; set {} }
  public void NaturalSize() { }
}
