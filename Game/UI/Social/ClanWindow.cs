// Shell: the window itself.
namespace Game.UI;

/// <summary>The player's clan, or the search for one.</summary>
public sealed class ClanWindow : PlainWindow
{
    public ClanWindow() => m_zLayer = 10;
}
