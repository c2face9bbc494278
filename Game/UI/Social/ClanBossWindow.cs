// Shell: the window itself.
namespace Game.UI;

/// <summary>The boss that a clan fights together.</summary>
public sealed class ClanBossWindow : PlainWindow
{
    public ClanBossWindow() => m_zLayer = 10;
}
