// Shell: the window itself.
namespace Game.UI;

/// <summary>A set of quests with a common reward.</summary>
public sealed class QuestsSetWindow : PlainWindow
{
    public QuestsSetWindow() => m_zLayer = 10;
}
