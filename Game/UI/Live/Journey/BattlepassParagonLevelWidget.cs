/*
 * Shows a level's free reward and lets the player claim it. UpdateContent stores the level and its
 * number, and Refresh reads the rest from BattlepassState. A press pays through
 * BattlepassLevelWidget.Pay and raises OnClaimed, on which BattlepassWindow redraws its content.
 */
namespace Game.UI;

/// <summary>A level beyond the last regular one, with a free reward alone.</summary>
public sealed class BattlepassParagonLevelWidget : Form
{
    [Serialize] private UILabel m_levelNumberLabel = null!;
    [Serialize] private Sprite m_unlocked = null!, m_dividerLine = null!, m_dividerSquare = null!;
    [Serialize] private NotificationWidget? m_normalNotification;
    [Serialize] private SceneObject m_currentLevelHighlight = null!, m_silverFxPrefab = null!;
    [Serialize] private SceneObject? m_paragonLevelsText;
    [Serialize] private BattlepassRewardWidget m_reward = null!;
    [Serialize] private UIButton2 m_claimButton = null!;
    [Serialize] private Color m_dividerLockedColor, m_dividerColor;

    private BattlepassLevel m_level = new();
    private int m_levelNumber;

    public static event Action? OnClaimed;

    private static BattlepassState State => BattlepassState.Instance;

    public void UpdateContent(BattlepassLevel level, int levelNumber)
    {
        m_level = level;
        m_levelNumber = levelNumber;
        Refresh();
    }

    public void Refresh()
    {
        BattlepassState state = State;
        bool isClaimed = state.IsClaimed(m_levelNumber), isReached = state.Level >= m_levelNumber;
        // A level at or below ClaimedLevel offers no claim, even if IsClaimed denies it. With
        // Level 53 and ClaimedLevel 51, unclaimed levels 52 and 53 have the button, while 51 and
        // 54 have none.
        bool canClaim = isReached && !isClaimed && state.ClaimedLevel < m_levelNumber;
        m_levelNumberLabel.text = Figures.Grouped(m_levelNumber);
        m_currentLevelHighlight.SetActive(state.Level == m_levelNumber);
        m_dividerLine.color = m_dividerSquare.color = isReached ? m_dividerColor : m_dividerLockedColor;
        m_unlocked.obj.SetActive(isReached && isClaimed);
        m_claimButton.obj.SetActive(canClaim);
        m_normalNotification?.SetValue(canClaim ? 1 : 0);
        m_silverFxPrefab.SetActive(canClaim);
        m_reward.UpdateContent(m_level.FreeReward);
        // An unreached level is dimmed to 0.58 whatever else holds, a claimed one to 0.25, and one
        // still waiting stands at 1.
        m_reward.Alpha = !isReached ? LevelMarks.LOCKED_ALPHA : isClaimed ? LevelMarks.CLAIMED_ALPHA : 1;
        m_paragonLevelsText?.SetActive(false);
    }

    protected override void OnInit() => m_claimButton.OnAction = () =>
    {
        if (State.IsClaimed(m_levelNumber))
            return;

        BattlepassLevelWidget.Pay(m_level.FreeReward, () => State.ClaimReward(m_levelNumber));
        OnClaimed?.Invoke();
    };

    // It may have been hidden while the player went on.
    protected override void OnEnabled()
    {
        // The number is 0 until UpdateContent has run, and there is no level to show before that.
        if (m_levelNumber > 0)
            Refresh();
    }
}
