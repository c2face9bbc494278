// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// UiEvents needs Held, Down and Up together, because a button can go down and up within one frame.
/// The wheel counts notches and is 0 at rest.
/// </summary>
public static class Input  {
  public static Vector3 pointer => default!;
  public static Vector3 pointerDelta => default!;
  public static float wheel => default!;
  public static string typed => default!;
  public static int touchCount => default!;
  public static bool cursorVisible { get => default!; set {} }
  public static bool cursorLocked { get => default!; set {} }
  public static Vector3 tilt => default!;
  public static bool Held(Key key) => default!;
  public static bool Down(Key key) => default!;
  public static bool Up(Key key) => default!;
}
