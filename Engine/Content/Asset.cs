// Shell: the bodies are still to come.
namespace Engine;

public abstract class Asset : EngineObject {
  public string path => default!;
  protected virtual void OnEnable() { }
  protected virtual void OnDestroy() { }
}
