// Shell: the bodies are still to come.
namespace Engine;

public sealed class Shader : Asset {
  public static Shader? Find(string name) => default!;
  public static void SetGlobal(string name, Vector4 value) { }
  public static void SetGlobal(string name, Asset texture) { }
  public static Vector4 GetGlobal(string name) => default!;
}
