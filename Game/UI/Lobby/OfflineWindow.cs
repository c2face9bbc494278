// Shell: the window itself.
namespace Game.UI;

/// <summary>Says that the server can't be reached.</summary>
public sealed class OfflineWindow : PlainWindow
{
    public OfflineWindow() => m_zLayer = 80;
}
