// Shell: the window itself.
namespace Game.UI;

/// <summary>The player's friends and the requests to become one.</summary>
public sealed class FriendWindow : PlainWindow
{
    public FriendWindow() => m_zLayer = 10;
}
