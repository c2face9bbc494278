// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists the episodes.</summary>
public sealed class EpisodesWindow : PlainWindow
{
    public EpisodesWindow() => m_zLayer = 10;
}
