// Shell: the window itself.
namespace Game.UI;

/// <summary>The controls of the race in a space adventure.</summary>
public sealed class RacingGamePanel : PlainWindow
{
    public RacingGamePanel() => m_zLayer = 10;
}
