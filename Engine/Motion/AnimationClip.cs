// Shell: the bodies are still to come.
namespace Engine;

public sealed class AnimationClip : Asset {
  public float length => default!;
  public bool loop { get => default!; set {} }
  public void Sample(SceneObject root, float time) { }
}
