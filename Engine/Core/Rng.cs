// Shell: the bodies are still to come.
namespace Engine;

public static class Rng  {
  public static ulong state { get => default!; set {} }
  public static float Value() => default!;
  public static float Range(float min, float max) => default!;
  public static int Range(int min, int maxExcluded) => default!;
  public static Vector3 InSphere() => default!;
}
