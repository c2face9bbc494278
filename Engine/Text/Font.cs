// Shell: the bodies are still to come.
namespace Engine;

public sealed class Font : Asset {
  public FontFace face => default!;
  public Font? replacement { get => default!; set {} }
  public Font? fallback { get => default!; set {} }
  public bool baked => default!;
  public bool halfScale => default!;
  public int size => default!;
  public int charHeight => default!;
  public Texture? page => default!;
}
