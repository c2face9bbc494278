// Shell: the bodies are still to come.
namespace Engine;

public sealed class ClipPlayer : Component {
  public AnimationClip? clip { get => default!; set {} }
  public bool playOnWake { get => default!; set {} }
  public bool isPlaying { get => default!; set {} }
  public float speed { get => default!; set {} }
  public float time { get => default!; set {} }
  public void Add(AnimationClip clip, string name) { }
  public void Play(string? name = null) { }
  public void Stop() { }
  public void Rewind() { }
  public void Sample() { }
}
