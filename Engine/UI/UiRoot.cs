// Shell: the bodies are still to come.
namespace Engine;

public class UiRoot : Component {
  public static IReadOnlyList<UiRoot> all => default!;
  public int manualHeight { get => default!; set {} }
  public int activeHeight => default!;
  public float pixelSize => default!;
}
