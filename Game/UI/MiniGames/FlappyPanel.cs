// Shell: the window itself.
namespace Game.UI;

/// <summary>The controls of the game of flying through gaps.</summary>
public sealed class FlappyPanel : PlainWindow
{
    public FlappyPanel() => m_zLayer = 10;
}
