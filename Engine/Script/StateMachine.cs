// Shell: the bodies are still to come.
namespace Engine;

public sealed class StateMachine : Component {
  public string state => default!;
  public void Raise(string eventName) { }
  public T? Get<T>(string variable) => default!;
  public void Set<T>(string variable, T value) { }
}
