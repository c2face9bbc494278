// Shell: the window itself.
namespace Game.UI;

/// <summary>The war between two clans.</summary>
public sealed class ClanWarWindow : PlainWindow
{
    public ClanWarWindow() => m_zLayer = 10;

    static ClanWarWindow() => App.reset += () => OnClanWarWindowStateChange = null;

    public static Action? OnClanWarWindowStateChange { get; set; }
}
