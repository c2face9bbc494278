// Shell: the bodies are still to come.
namespace Engine;

public sealed class Transform : Component {
  public Vector3 position { get => default!; set {} }
  public Vector3 localPosition { get => default!; set {} }
  public Vector3 eulerAngles { get => default!; set {} }
  public Vector3 localEulerAngles { get => default!; set {} }
  public Vector3 localScale { get => default!; set {} }
  public Vector3 forward { get => default!; set {} }
  public Vector3 up { get => default!; set {} }
  public Vector3 right { get => default!; set {} }
  public Vector3 worldScale => default!;
  public Quaternion rotation { get => default!; set {} }
  public Quaternion localRotation { get => default!; set {} }
  public Matrix toWorld => default!;
  public Matrix toLocal => default!;
  public Transform? parent { get => default!; set {} }
  public int childCount => default!;
  public Transform GetChild(int index) => default!;
  public int siblingIndex { get => default!; set {} }
  public Transform? Find(string path) => default!;
  public void SetParent(Transform? parent, bool keepWorld = true) { }
  public void Reset() { }
  public Vector3 PointToWorld(Vector3 point) => default!;
  public Vector3 PointToLocal(Vector3 point) => default!;
  public Vector3 VectorToWorld(Vector3 v) => default!;
  public Vector3 VectorToLocal(Vector3 v) => default!;
  public void Translate(Vector3 delta, Space space = Space.Local) { }
  public void Rotate(Vector3 degrees, Space space = Space.Local) { }
  public void RotateAround(Vector3 point, Vector3 axis, float degrees) { }
  public void LookAt(Vector3 point, Vector3 up) { }
}
