// Shell: the bodies are still to come.
namespace Engine;

/// <summary>
/// Assigned text is not kept: value and placeholder read null despite their non-nullable types, so
/// callers must allow for it. Handlers added to the events are dropped.
/// </summary>
public class TextInput : Component {
  public string value { get => default!; set {} }
  public string placeholder { get => default!; set {} }
  public int limit { get => default!; set {} }
  public Label? label { get => default!; set {} }
  public bool focused { get => default!; set {} }
  public Func<string, int, char, char>? validate { get => default!; set {} }
  public event Action changed { add {} remove {} }
  public event Action submitted { add {} remove {} }
  public event Action focusChanged { add {} remove {} }
}
