// Shell: the bodies are still to come.
namespace Engine;

public static class Templates  {
  public static IReadOnlyList<string> Check(string path) => default!;
  public static event Action<SceneObject, string> animationMade { add {} remove {} }
}
