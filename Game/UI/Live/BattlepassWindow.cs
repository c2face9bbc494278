// Shell: the window itself.
namespace Game.UI;

/// <summary>The season's pass and its rewards.</summary>
public sealed class BattlepassWindow : PlainWindow
{
    public BattlepassWindow() => m_zLayer = 10;
}
