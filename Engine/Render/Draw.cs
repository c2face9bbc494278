// Shell: the bodies are still to come.
namespace Engine;

public static class Draw  {
  public static void Mesh(Mesh mesh, int subMesh, Matrix place, Material material, int layer = 0) { }
  public static void ScreenQuad(Material material) { }
  public static void Line(Vector3 a, Vector3 b, Color color) { }
}
