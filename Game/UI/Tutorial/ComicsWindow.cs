// Shell: the window itself.
namespace Game.UI;

/// <summary>Tells the story in pictures.</summary>
public sealed class ComicsWindow : PlainWindow
{
    public ComicsWindow() => m_zLayer = 10;
}
