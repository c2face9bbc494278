// Shell: the bodies are still to come.
namespace Engine;

public abstract class Component : EngineObject {
  public SceneObject obj => default!;
  public Transform transform => default!;
  public bool enabled { get => default!; set {} }
  public bool live => default!;
  protected virtual void OnWake() { }
  protected virtual void OnEnable() { }
  protected virtual void OnStart() { }
  protected virtual void OnFixedStep() { }
  protected virtual void OnFrame() { }
  protected virtual void OnLateFrame() { }
  protected virtual void OnDisable() { }
  protected virtual void OnDestroy() { }
  public Routine StartRoutine(IEnumerator steps) => default!;
  public void StopRoutine(Routine? routine) { }
  public void StopRoutines() { }
  public T Add<T>() where T : Component => default!;
  public T? Get<T>() where T : class => default;
  public void GetAll<T>(List<T> into) { }
  public T? InParents<T>(bool inactive = false) where T : class => default;
  public T? InChildren<T>(bool inactive = false) where T : class => default;
  public void All<T>(List<T> into, bool inactive = false) { }
  public bool Send(string method, object? argument = null) => default;
}
