// Shell: the window itself.
namespace Game.UI;

/// <summary>One challenge and its difficulties.</summary>
public sealed class ChallengeWindow : PlainWindow
{
    public ChallengeWindow() => m_zLayer = 10;

    public ChallengeProgress? Challenge { get; set; }
}
