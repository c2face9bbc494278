// Shell: the window itself.
namespace Game.UI;

/// <summary>The titan and the damage dealt to it.</summary>
public sealed class TitanWindow : PlainWindow
{
    public TitanWindow() => m_zLayer = 10;
}
