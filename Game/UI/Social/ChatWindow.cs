// Shell: the window itself.
namespace Game.UI;

/// <summary>The chat. It lies over the pages, and leaves them the pointer and the back key.</summary>
[StaysOnBack]
public sealed class ChatWindow : PlainWindow
{
    public ChatWindow() => (m_zLayer, m_ignoreSpecialInputEvents, m_createBackgroundCollider) = (25, true, false);
}
