// Shell: the bodies are still to come.
namespace Engine;

public sealed class Material : Asset {
  public Material(Shader shader) {}
  public Material(Material original) {}
  public Shader shader { get => default!; set {} }
  public int renderQueue { get => default!; set {} }
  public Color color { get => default!; set {} }
  public Texture? mainTexture { get => default!; set {} }
  public Vector2 offset { get => default!; set {} }
  public Vector2 scale { get => default!; set {} }
  public bool Has(string name) => default!;
  public float GetFloat(string name) => default!;
  public Color GetColor(string name) => default!;
  public void Set(string name, float value) { }
  public void Set(string name, Color value) { }
  public void Set(string name, Vector4 value) { }
  public void Set(string name, Asset? texture) { }
  public void SetOffset(string name, Vector2 offset, Vector2 scale) { }
  public void Keyword(string name, bool on) { }
}
