// Shell: the window itself.
namespace Game.UI;

/// <summary>The grand arena and its opponents.</summary>
public sealed class GrandArenaWindow : PlainWindow
{
    public GrandArenaWindow() => m_zLayer = 10;

    public Context? CurrentContext { get; set; }

    public sealed class Context;
}
