// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Layout lets a label give way across. If it is not free and its width follows its content,
/// LayoutNode.Resolve offers it the smaller of its wanted width and the room less its margins: 300
/// wanted in a room of 200 without margins becomes 200. Widths are settled before heights, so its
/// height is asked for at the narrowed width.
/// </summary>
public class Label : Widget {
  public virtual string text { get => default!; set {} }
  public Font? font { get => default!; set {} }
  public int fontSize { get => default!; set {} }
  public int maxLines { get => default!; set {} }
  public float spacingX { get => default!; set {} }
  public float spacingY { get => default!; set {} }
  public TextAlign alignment { get => default!; set {} }
  public Overflow overflow { get => default!; set {} }
  public bool multiLine { get => default!; set {} }
  public bool markup { get => default!; set {} }
  public SymbolStyle symbols { get => default!; set {} }
  public TextEffect effect { get => default!; set {} }
  public Color effectColor { get => default!; set {} }
  public Vector2 effectDistance { get => default!; set {} }
  public bool gradient { get => default!; set {} }
  public Color gradientTop { get => default!; set {} }
  public Color gradientBottom { get => default!; set {} }
  public string processedText => default!;
  public Vector2 printedSize => default!;
  public event Action textChanged { add {} remove {} }
  public void Process() { }
  public TextSetup Setup() => default!;
}
