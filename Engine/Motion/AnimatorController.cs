// Shell: the bodies are still to come.
namespace Engine;

public sealed class AnimatorController : Asset {
  public AnimatorController(AnimatorController original) {}
  public IReadOnlyList<string> clipNames => default!;
  public AnimationClip? this[string clipName] { get => default!; set {} }
}
