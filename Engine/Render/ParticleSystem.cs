// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Each property reads as its type's default and drops what is assigned, so a rate of 5 reads back
/// as 0 and isPlaying stays false after Play. The methods return at once and touch no state,
/// whatever children says.
/// </summary>
public sealed class ParticleSystem : Renderer {
  public bool emitting { get => default!; set {} }
  public bool playOnWake { get => default!; set {} }
  public bool unscaled { get => default!; set {} }
  public float rate { get => default!; set {} }
  public float startSize { get => default!; set {} }
  public float time { get => default!; set {} }
  public Vector3 startRotation { get => default!; set {} }
  public bool hierarchyScale { get => default!; set {} }
  public bool isPlaying => default!;
  public int count => default!;
  public void Play(bool children = true) { }
  public void Stop(bool children = true) { }
  public void Pause(bool children = true) { }
  public void Clear(bool children = true) { }
  public void Advance(float seconds, bool children = true) { }
}
