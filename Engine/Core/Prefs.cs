// Shell: the bodies are still to come.
namespace Engine;

public static class Prefs  {
  public static int Get(string key, int fallback) => default!;
  public static string Get(string key, string fallback) => default!;
  public static void Set(string key, int value) { }
  public static void Set(string key, string value) { }
  public static void Delete(string key) { }
  public static void Save() { }
}
