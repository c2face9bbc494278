// Shell: the bodies are still to come.
namespace Engine;

public abstract class Wait  {
  public virtual bool waiting => default!;
  public static Wait Seconds(float scaled) => default!;
  public static Wait RealSeconds(float seconds) => default!;
  public static Wait While(Func<bool> condition) => default!;
  public static Wait frameEnd => default!;
}
