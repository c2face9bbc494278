// Shell: the bodies are still to come.
namespace Engine;

public static class Dev  {
  public static void Text(string line) { }
  public static bool Button(string caption) => default!;
  public static void Command(string name, Func<string[], string?> run) { }
  public static Func<string, bool>? openWindow { get => default!; set {} }
  public static event Action overlay { add {} remove {} }
  public static void Box(Rect pixels, Color color) { }
  public static void Text(Rect pixels, string text) { }
  public static EngineObject? Find(string path) => default!;
  public static Func<string, EngineObject?>? findMore { get => default!; set {} }
  public static void Play(string script) { }
}
