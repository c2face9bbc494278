// Shell: the bodies are still to come.
namespace Engine;

public sealed class Geometry  {
  public List<Vector3> vertices => default!;
  public List<Vector2> uvs => default!;
  public List<Color> colors => default!;
  public void Quad(Rect area, Rect uv, Color color) { }
}
