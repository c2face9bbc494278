// Shell: the window itself.
namespace Game.UI;

/// <summary>The war between two clans.</summary>
public sealed class ClanWarWindow : PlainWindow
{
    public ClanWarWindow() => m_zLayer = 10;

    public static Action? OnClanWarWindowStateChange { get; set; }
}
