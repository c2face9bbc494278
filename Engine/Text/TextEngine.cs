// Shell: the bodies are still to come.
namespace Engine;

public static class TextEngine  {
  public static bool Wrap(TextSetup setup, string text, out string wrapped, bool keepLength = false, List<int>? sources = null) { wrapped = text; return true; }
  public static Vector2 Measure(TextSetup setup, string text) => default!;
  public static string Strip(string text) => default!;
  public static int CharacterAt(TextSetup setup, string text, Vector2 point) => default!;
  public static void Print(TextSetup setup, string text, Geometry into, List<int>? characters = null, List<SymbolQuad>? symbols = null) { }
  public static bool SkipTag(string text, ref int index, ref bool verbatim) => default!;
  public static Func<string, int, int, ISymbol?>? findSymbol { get => default!; set {} }
}
