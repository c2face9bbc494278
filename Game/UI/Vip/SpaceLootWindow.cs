// Shell: the window itself.
namespace Game.UI;

/// <summary>The loot that drifts in space, and its prices.</summary>
public sealed class SpaceLootWindow : PlainWindow
{
    public SpaceLootWindow() => m_zLayer = 10;
}
