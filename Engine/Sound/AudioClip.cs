// Shell: the bodies are still to come.
namespace Engine;

public sealed class AudioClip : Asset {
  public float length => default!;
  public int samples => default!;
  public int rate => default!;
  public int channels => default!;
  public static AudioClip Create(float[] samples, int rate, int channels) => default!;
}
