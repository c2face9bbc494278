// Shell: the bodies are still to come.
namespace Engine;

public static class Assets  {
  public static T? BuiltIn<T>(string path) where T : class => default!;
  public static void Hold(Asset asset) { }
  public static void Release(Asset asset) { }
  public static Loading<int> UnloadUnused() => default!;
  public static void All<T>(List<T> into) { }
  public static long Size(Asset asset) => default!;
  public static event Action<string> reloaded { add {} remove {} }
}
