// Shell: the window itself.
namespace Game.UI;

/// <summary>The page on which the game starts.</summary>
public sealed class LobbyWindow : Window
{
    public LobbyWindow() => m_zLayer = 10;

    public override UILocation AttachedLocation => UILocation.Lobby;
}
