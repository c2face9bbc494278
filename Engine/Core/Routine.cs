// Shell: the bodies are still to come.
namespace Engine;

public sealed class Routine : Wait {
  public bool done => default!;
}
