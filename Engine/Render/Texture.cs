// Shell: the bodies are still to come.
namespace Engine;

public class Texture : Asset {
  public Texture(int width, int height) {}
  public int width => default!;
  public int height => default!;
  public bool pointFilter { get => default!; set {} }
  public bool repeat { get => default!; set {} }
  public Color32[] Read() => default!;
  public void Write(Color32[] pixels) { }
  public static Texture? Decode(byte[] file) => default!;
  public byte[] Encode(ImageKind kind, int quality) => default!;
}
