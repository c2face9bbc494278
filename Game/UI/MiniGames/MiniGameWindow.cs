// Shell: the window itself.
namespace Game.UI;

/// <summary>The start and the result of a mini-game.</summary>
public sealed class MiniGameWindow : PlainWindow
{
    public MiniGameWindow() => m_zLayer = 10;
}
