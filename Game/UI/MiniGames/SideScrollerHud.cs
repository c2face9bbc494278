namespace Game.UI;

/// <summary>
/// What both windows over the side-scroller show: the ship's bars, the level of its weapon, and after its loss the way to try again.
/// </summary>
public abstract class SideScrollerHud : Window
{
    [Serialize] protected UIButton2 m_retryButton = null!;
    [Serialize] private UISlicedProgressBar m_healthBar = null!;
    [Serialize] private UISlicedProgressBar m_shieldBar = null!;
    [Serialize] private UISlicedProgressBar m_weaponBar = null!;

    /// <summary>One for each level of the weapon.</summary>
    [Serialize] private List<Widget> m_upgrades = [];

    private int m_cachedLevel = -1;

    protected static SideScrollerGame? Game => SideScrollerGame.Instance;

    protected abstract void ShowScore(int score);

    protected override void OnShow()
    {
        m_cachedLevel = -1;
        m_retryButton.obj.SetActive(false);
        ShowScore(0);
    }

    // Its figures are written in every frame.
    protected override void OnFill()
    {
    }

    protected override void OnWindowUpdate()
    {
        if (Game is not { IsRunning: true, Ship: { } ship } game)
            return;

        m_retryButton.obj.SetActive(game.State == SideScrollerGame.GameState.GameOver);
        m_healthBar.SetValue(ship.Health01);
        m_shieldBar.SetValue(ship.Shield01);
        m_weaponBar.SetValue(1 - ship.Weapon.Degradation01);
        ShowScore(game.Score);
        if (m_cachedLevel == ship.Weapon.CurrentLevel)
            return;

        m_cachedLevel = ship.Weapon.CurrentLevel;
        UIHelper.InitWidgets(m_upgrades, m_cachedLevel + 1);
    }
}
