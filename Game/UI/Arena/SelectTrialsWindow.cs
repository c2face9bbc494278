// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers the kinds of trial.</summary>
public sealed class SelectTrialsWindow : PlainWindow
{
    public SelectTrialsWindow() => m_zLayer = 10;
}
