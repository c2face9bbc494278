// Shell: the bodies are still to come.
namespace Engine;

public static class Screen  {
  public static int width => default!;
  public static int height => default!;
  public static int refreshRate => default!;
  public static int antiAliasing { get => default!; set {} }
  public static float dpi => default!;
  public static Rect safeArea => default!;
  public static event Action resized { add {} remove {} }
  public static byte[] Capture(ImageKind kind, int quality = 75) => default!;
}
