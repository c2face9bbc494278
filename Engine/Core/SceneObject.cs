// Shell: the bodies are still to come.
namespace Engine;

public sealed class SceneObject : EngineObject {
  public SceneObject(string name, Transform? parent = null) {}
  public Transform transform => default!;
  public string tag { get => default!; set {} }
  public int layer { get => default!; set {} }
  public bool keep { get => default!; set {} }
  public bool isTemplate => default!;
  public bool activeSelf => default!;
  public bool active => default!;
  public void SetActive(bool on) { }
  public void SetLayer(int layer) { }
  public T Add<T>() where T : Component => default!;
  public Component Add(Type type) => default!;
  public T? Get<T>() where T : class => default!;
  public Component? Get(Type type) => default!;
  public void GetAll<T>(List<T> into) { }
  public T? InParents<T>(bool inactive = false) where T : class => default!;
  public T? InChildren<T>(bool inactive = false) where T : class => default!;
  public void All<T>(List<T> into, bool inactive = false) { }
  public bool Send(string method, object? argument = null) => default!;
  public static SceneObject? Find(string name) => default!;
  public static void FindAll<T>(List<T> into, bool inactive = false) { }
}
