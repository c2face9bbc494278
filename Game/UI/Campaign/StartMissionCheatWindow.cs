// Shell: the window itself.
namespace Game.UI;

/// <summary>Lets a game master start any mission.</summary>
public sealed class StartMissionCheatWindow : PlainWindow
{
    public StartMissionCheatWindow() => m_zLayer = 10;
}
