namespace Game.UI;

/// <summary>The side-scroller's figures, while the server is being worked on.</summary>
[StaysOnBack]
public sealed class SideScrollerWindow : SideScrollerHud
{
    [Serialize] private UILabel m_scoreLabel = null!;

    protected override void ShowScore(int score) => m_scoreLabel.text = Figures.Grouped(score);

    protected override void OnInit() => m_retryButton.OnAction = static () => Game?.Restart();

    [Sample]
    private static void InPlay(SideScrollerWindow window)
    {
    }
}
