// Shell: the window itself.
namespace Game.UI;

/// <summary>Says which level a feature needs.</summary>
public sealed class LowLevelMessageWindow : PlainWindow
{
    public int RequiredLevel { get; set; }
}
