// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Setters drop their value and getters answer defaults, so vertical reads false and momentumAmount
/// 0 whatever was set, while panel, barX and barY are null.
/// </summary>
public class ScrollView : Component {
  public Panel panel => default!;
  public Bounds bounds => default!;
  public bool horizontal { get => default!; set {} }
  public bool vertical { get => default!; set {} }
  public bool paused { get => default!; set {} }
  public bool canMoveX => default!;
  public bool canMoveY => default!;
  public bool dragging => default!;
  public Vector3 momentum { get => default!; set {} }
  public float momentumAmount { get => default!; set {} }
  public ScrollBar? barX { get => default!; set {} }
  public ScrollBar? barY { get => default!; set {} }
  public void RecalculateBounds() { }
  public void ResetPosition() { }
  public void SetDragAmount(float x, float y, bool bars = false, float seconds = 0) { }
  public void SetVertical(float value) { }
  public void MoveBy(Vector3 local) { }
  /// <summary>
  /// Answers false and moves nothing.
  /// </summary>
  public bool Restrict(bool instant) => default!;
  /// <summary>
  /// Adding a handler keeps no reference to it, so neither this event nor dragEnded calls one.
  /// </summary>
  public event Action<Vector2> moved { add {} remove {} }
  public event Action dragEnded { add {} remove {} }
}
