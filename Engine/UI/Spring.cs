// Shell: the bodies are still to come.
namespace Engine;

public class Spring : Component {
  public static Spring Begin(SceneObject target, Vector3 localPosition, float strength) => default!;
  public event Action finished { add {} remove {} }
}
