// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Declares a rectangle's look, size and panel membership, with hooks that subclasses override to
/// set up, refresh and fill it. It keeps no state: setters discard their value, so width reads 0
/// after being set to 50.
/// </summary>
public class Widget : UiRect {
  public Color color { get => default!; set {} }
  public float saturation { get => default!; set {} }
  public Color finalColor => default!;
  public float finalSaturation => default!;
  public int width { get => default!; set {} }
  public int height { get => default!; set {} }
  public int depth { get => default!; set {} }
  public Pivot pivot { get => default!; set {} }
  public Vector2 pivotOffset => default!;
  public Vector2 localSize => default!;
  public Vector2 offset { get => default!; set {} }
  public virtual Material? material { get => default!; set {} }
  public Texture? mainTexture => default!;
  public Panel? panel => default!;
  public DrawCall? drawCall => default!;
  public bool fitCollider { get => default!; set {} }
  public void MarkChanged() { }
  public void LeavePanel() { }
  public void JoinPanel() { }
  public void ParentChanged() { }
  public void FitCollider() { }
  /// <summary>
  /// Both accessors are empty, so a handler is neither stored nor called.
  /// </summary>
  public event Action resized { add {} remove {} }
  protected virtual void OnInit() { }
  protected virtual void OnRefresh() { }
  protected virtual void OnFill(Geometry into) { }
  /// <summary>
  /// False here, like the three flags below it; a subclass that is to count as visible has to
  /// override it.
  /// </summary>
  public virtual bool isVisible => default!;
  public virtual bool hasVertices => default!;
  public virtual bool inBounds => default!;
  public virtual bool ownDrawCall => default!;
  public static Bounds BoundsOf(Transform root, Transform? relativeTo, bool inactive) => default!;
}
