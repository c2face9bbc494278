// Shell: the bodies are still to come.
namespace Engine;

public sealed class Light : Component {
  public Color color { get => default!; set {} }
  public float intensity { get => default!; set {} }
  public static Color ambient { get => default!; set {} }
  public static float ambientIntensity { get => default!; set {} }
}
