// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains a mode, page by page.</summary>
public sealed class RulesWindow : PlainWindow
{
    public enum Mode { Rules = 1 }

    public Mode CurrentMode { get; set; } = Mode.Rules;
    public int HintId { get; set; } = -1;
}
