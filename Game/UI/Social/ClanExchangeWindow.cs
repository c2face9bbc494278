// Shell: the window itself.
namespace Game.UI;

/// <summary>Where the members of a clan ask for items and give them.</summary>
public sealed class ClanExchangeWindow : PlainWindow
{
    public ClanExchangeWindow() => m_zLayer = 10;
}
