// Shell: the bodies are still to come.
namespace Engine;

public static class Device  {
  public static string id => default!;
  public static string model => default!;
  public static string name => default!;
  public static string os => default!;
  public static string language => default!;
  public static string clipboard { get => default!; set {} }
}
