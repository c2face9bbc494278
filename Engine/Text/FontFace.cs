// Shell: the bodies are still to come.
namespace Engine;

public sealed class FontFace : Asset {
  public float Advance(int character) => default!;
  public float Kerning(int first, int second) => default!;
  public bool Has(int character) => default!;
  public float ascent => default!;
  public float descent => default!;
}
