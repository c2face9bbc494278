// Shell: the bodies are still to come.
namespace Engine;

public abstract class StateAction  {
  public StateMachine machine => default!;
  public IReadOnlyList<StateAction> active => default!;
  public virtual void OnEnter() { }
  public virtual void OnFrame() { }
  public virtual void OnLateFrame() { }
  public virtual void OnExit() { }
  public virtual string? Check() => default!;
  public void Finish() { }
  public void Raise(string? eventName) { }
}
