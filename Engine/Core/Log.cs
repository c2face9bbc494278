// Shell: the bodies are still to come.
namespace Engine;

public static class Log  {
  public static void Write(LogKind kind, string text) { }
  public static void Write(Exception error) { }
  public static event Action<string, string, LogKind> received { add {} remove {} }
}
