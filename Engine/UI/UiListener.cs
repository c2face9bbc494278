// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Offers each pointer event as a virtual method and as a delegate property; the base methods are
/// empty and don't invoke the delegates.
/// </summary>
public class UiListener : Component {
  public virtual void OnClick() { }
  public virtual void OnPress(bool pressed) { }
  public virtual void OnDrag(Vector2 delta) { }
  public virtual void OnDrop(SceneObject dragged) { }
  /// <summary>
  /// Reads null even after an assignment.
  /// </summary>
  public Action<SceneObject>? onClick { get => default!; set {} }
  public Action<SceneObject, bool>? onPress { get => default!; set {} }
  public Action<SceneObject, Vector2>? onDrag { get => default!; set {} }
  public Action<SceneObject, SceneObject>? onDrop { get => default!; set {} }
}
