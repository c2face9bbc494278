// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Keeps no state: setters drop their value and getters answer the default of their type, so depth
/// reads 0 after any assignment, drawCalls is null and Constrain answers false.
/// </summary>
public class Panel : UiRect {
  public int depth { get => default!; set {} }
  public int formDepth { get => default!; set {} }
  public Clipping clipping { get => default!; set {} }
  public Vector4 baseClip { get => default!; set {} }
  public Vector4 finalClip => default!;
  public Vector2 clipOffset { get => default!; set {} }
  public Vector2 softness { get => default!; set {} }
  public IReadOnlyList<DrawCall> drawCalls => default!;
  public void Refresh() { }
  public bool Constrain(Transform target, bool instant) => default!;
  public static void SortAll() { }
}
