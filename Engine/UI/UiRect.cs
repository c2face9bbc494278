// Shell: the bodies are still to come.
namespace Engine;

public abstract class UiRect : Component {
  public IWidgetOwner? form { get => default!; set {} }
  public float alpha { get => default!; set {} }
  public Vector3[] worldCorners => default!;
}
