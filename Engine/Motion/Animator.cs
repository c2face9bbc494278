// Shell: the bodies are still to come.
namespace Engine;

public sealed class Animator : Component {
  public AnimatorController? controller { get => default!; set {} }
  public float speed { get => default!; set {} }
  public UpdateMode mode { get => default!; set {} }
  public bool ready => default!;
  public StateInfo state => default!;
  public void Play(string state, int layer = 0, float time01 = 0) { }
  public void CrossFade(string state, float fade01, int layer = 0, float time01 = 0) { }
  public void Advance(float seconds) { }
  public void Set(string name, int value) { }
  public void Set(string name, float value) { }
  public void Set(string name, bool value) { }
  public void Trigger(string name, bool on = true) { }
  public int GetInt(string name) => default!;
  public float GetFloat(string name) => default!;
  public bool GetBool(string name) => default!;
  public T? Behaviour<T>() where T : class => default!;
}
