// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Gives tweens a common surface without keeping state: setters discard their value and getters
/// return the type's default, so duration reads 0 even after being set to 2.
/// </summary>
public class Tweener : Component {
  public float duration { get => default!; set {} }
  public float delay { get => default!; set {} }
  public Curve? curve { get => default!; set {} }
  public TweenStyle style { get => default!; set {} }
  public bool unscaled { get => default!; set {} }
  public event Action finished { add {} remove {} }
  public void ClearFinished() { }
  /// <summary>
  /// Returns null whatever T is, without touching the target.
  /// </summary>
  public static T Begin<T>(SceneObject target, float duration) where T : Component => default!;
  public void Sample(float factor, bool finished) { }
  public void ResetToStart() { }
  public void Play(bool forward) { }
  protected virtual void OnTween(float factor, bool finished) { }
}
