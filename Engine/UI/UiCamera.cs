// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Answers pointer queries with defaults: touch, hovered and genericHandler are null, pointerOverUi
/// is false.
/// </summary>
public class UiCamera : Component {
  public static Touch? touch => default!;
  public static SceneObject? hovered => default!;
  public static Vector3 lastHit => default!;
  public static bool pointerOverUi => default!;
  public static SceneObject? genericHandler { get => default!; set {} }
  /// <summary>
  /// Leaves the list as the caller passed it, earlier entries included.
  /// </summary>
  public static void HitsUnderTouch(List<Collider> into) { }
  public static UiCamera? ForLayer(int layer) => default!;
  public Camera camera => default!;
  public float dragThreshold { get => default!; set {} }
}
