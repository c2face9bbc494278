// Shell: the bodies are still to come.
namespace Engine;

public sealed class AudioSource : Component {
  public AudioClip? clip { get => default!; set {} }
  public float volume { get => default!; set {} }
  public float pitch { get => default!; set {} }
  public float spatial { get => default!; set {} }
  public bool loop { get => default!; set {} }
  public bool mute { get => default!; set {} }
  public bool playOnWake { get => default!; set {} }
  public int sample { get => default!; set {} }
  public bool isPlaying => default!;
  public void Play() { }
  public void PlayOnce(AudioClip clip, float volume = 1) { }
  public void Pause() { }
  public void Resume() { }
  public void Stop() { }
  public static float masterVolume { get => default!; set {} }
  public static bool masterMute { get => default!; set {} }
}
