// Shell: the bodies are still to come.
namespace Engine;

public sealed class Mesh : Asset {
  public Vector3[] vertices { get => default!; set {} }
  public Vector3[] normals { get => default!; set {} }
  public Vector2[] uvs { get => default!; set {} }
  public Vector2[] uvs2 { get => default!; set {} }
  public Color32[] colors { get => default!; set {} }
  public int subMeshes { get => default!; set {} }
  public int[] GetTriangles(int subMesh) => default!;
  public void SetTriangles(int[] indices, int subMesh) { }
  public Bounds bounds => default!;
  public void Clear() { }
  public void RecalculateNormals() { }
  public bool dynamic { get => default!; set {} }
}
