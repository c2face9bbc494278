// Shell: the bodies are still to come.
namespace Engine;

public sealed class Loading<T> : Wait {
  public bool done => default!;
  public float progress => default!;
  public T? result => default!;
}
