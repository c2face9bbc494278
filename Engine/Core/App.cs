// Shell: the bodies are still to come.
namespace Engine;

public static class App  {
  public static void Run(string[] arguments, Assembly game, Action start) { }
  public static void StartHeadless(Assembly game) { }
  public static string? projectPath => null;
  public static string dataPath => default!;
  public static string savePath => default!;
  public static string cachePath => default!;
  public static string bundlePath => default!;
  public static int targetFrameRate { get => default!; set {} }
  public static void Post(Action action) { }
  public static void Quit(int code = 0) { }
  public static void OpenUrl(string url) { }
  public static void Step(float seconds) { }
  public static event Action<bool> paused { add {} remove {} }
  public static event Action<bool> focused { add {} remove {} }
  public static event Func<bool> closing { add {} remove {} }
  public static event Action quitting { add {} remove {} }
}
