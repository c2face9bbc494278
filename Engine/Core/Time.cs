// Shell: the bodies are still to come.
namespace Engine;

public static class Time  {
  public static float delta => default!;
  public static float unscaledDelta => default!;
  public static double now => default!;
  public static double real => default!;
  public static float scale { get => default!; set {} }
  public static float fixedDelta { get => default!; set {} }
  public static int frame => default!;
}
