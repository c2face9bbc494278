// Shell: the bodies are still to come.
namespace Engine;

public sealed class Touch  {
  public SceneObject? pressed => default!;
  public SceneObject? current => default!;
  public Vector2 position => default!;
  public Vector2 delta => default!;
  public Vector2 total => default!;
  public ClickMode click { get => default!; set {} }
  public bool isPressed => default!;
}
