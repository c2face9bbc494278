// Shell: the window itself.
namespace Game.UI;

/// <summary>The challenges and the days on which they are open.</summary>
public sealed class ChallengeListWindow : PlainWindow
{
    public ChallengeListWindow() => m_zLayer = 10;
}
