// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice among the trials.</summary>
public sealed class TrialsWindow : PlainWindow
{
    public TrialsWindow() => m_zLayer = 10;
}
