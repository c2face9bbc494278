// Shell: the bodies are still to come.
namespace Engine;

public struct RayHit  {
  public Collider collider;
  public Vector3 point;
  public Vector3 normal;
  public float distance;
}
