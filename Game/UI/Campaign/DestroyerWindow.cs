// Shell: the window itself.
namespace Game.UI;

/// <summary>The player's destroyer and its abilities.</summary>
public sealed class DestroyerWindow : PlainWindow
{
    public DestroyerWindow() => m_zLayer = 10;
}
