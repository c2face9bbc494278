// Shell: the bodies are still to come.
namespace Engine;

public abstract class StateBehaviour  {
  public virtual void OnEnter(Animator animator, StateInfo state) { }
  public virtual void OnExit(Animator animator, StateInfo state) { }
}
