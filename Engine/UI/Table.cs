// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Getters return defaults and setters drop the value: columns reads 0 and order null whatever was
/// assigned. Reposition moves nothing, and handlers added to repositioned are not kept.
/// </summary>
public class Table : Component {
  public Flow flow { get => default!; set {} }
  public int columns { get => default!; set {} }
  public Vector2 gap { get => default!; set {} }
  public Vector2 cell { get => default!; set {} }
  public Vector4 padding { get => default!; set {} }
  public bool sorted { get => default!; set {} }
  public bool hideInactive { get => default!; set {} }
  public bool keepInPanel { get => default!; set {} }
  public Comparison<Transform>? order { get => default!; set {} }
  public void Reposition() { }
  public event Action repositioned { add {} remove {} }
}
