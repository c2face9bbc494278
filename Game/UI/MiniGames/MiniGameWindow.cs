namespace Game.UI;

/// <summary>The side-scroller's figures with a score in drawn digits.</summary>
[StaysOnBack]
public sealed class MiniGameWindow : SideScrollerHud
{
    /// <summary>From the left; those that a number doesn't need are hidden.</summary>
    [Serialize] private List<Sprite> m_digits = [];

    public void SetScore(int score)
    {
        string digits = Figures.Id(score);
        for (int i = 0; i < m_digits.Count; i++)
        {
            m_digits[i].obj.SetActive(i < digits.Length);
            if (i < digits.Length)
                m_digits[i].spriteName = $"numbers/{digits[i]}";
        }
    }

    public void RestartGame() => Game?.Restart();

    protected override void ShowScore(int score) => SetScore(score);

    protected override void OnInit() => m_retryButton.OnAction = RestartGame;

    [Sample]
    private static void InPlay(MiniGameWindow window)
    {
    }
}
