// Shell: the bodies are still to come.
namespace Engine;

public static class Physics  {
  public static bool Raycast(Ray ray, out RayHit hit, float distance) { hit = default; return false; }
  public static void RaycastAll(Ray ray, float distance, List<RayHit> into) { }
  public static void InSphere(Vector3 centre, float radius, List<Collider> into) { }
  public static void InBox(Bounds box, List<Collider> into) { }
}
