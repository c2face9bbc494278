// Shell: the bodies are still to come.
namespace Engine;

public struct StateInfo  {
  public string name;
  public float length;
  public float time01;
  public bool loop;
}
