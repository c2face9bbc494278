// Shell: the bodies are still to come.
namespace Engine;

public sealed class TextSetup  {
  public Font? font { get => default!; set {} }
  public int fontSize { get => default!; set {} }
  public int width { get => default!; set {} }
  public int height { get => default!; set {} }
  public int maxLines { get => default!; set {} }
  public float scale { get => default!; set {} }
  public float density { get => default!; set {} }
  public float spacingX { get => default!; set {} }
  public float spacingY { get => default!; set {} }
  public TextAlign alignment { get => default!; set {} }
  public Color tint { get => default!; set {} }
  public Color gradientTop { get => default!; set {} }
  public Color gradientBottom { get => default!; set {} }
  public bool gradient { get => default!; set {} }
  public bool markup { get => default!; set {} }
  public bool premultiplied { get => default!; set {} }
  public SymbolStyle symbols { get => default!; set {} }
  public float lineHeight => default!;
}
