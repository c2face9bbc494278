// Shell: the bodies are still to come.
namespace Engine;

public sealed class Bundle : EngineObject {
  public static Bundle? Open(string file) => default!;
  public static Loading<Bundle> OpenAsync(string file) => default!;
  public void Close(bool withObjects) { }
  public IReadOnlyList<string> paths => default!;
  public bool Has(string path) => default!;
  public EngineObject? Load(string path, Type type) => default!;
  public Loading<EngineObject> LoadAsync(string path, Type type) => default!;
  public Loading<EngineObject[]> LoadAllAsync() => default!;
}
