// Shell: the bodies are still to come.
namespace Engine;

public static class Scenes  {
  public static string active => default!;
  public static Loading<string> Open(string name, bool additive = false) => default!;
}
