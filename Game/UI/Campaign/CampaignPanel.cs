// Shell: the episode, the counters, the main quest and the ways to episodes and rewards.
namespace Game.UI;

/// <summary>The controls over the star map.</summary>
public sealed class CampaignPanel : Window
{
    [Serialize] private UIButton2 m_homeButton = null!;

    public CampaignPanel() => (m_zLayer, m_createBackgroundCollider) = (0, false);

    protected override void OnInit()
    {
        m_homeButton.OnAction = static () => GameStateTransitionTask.Start(GameState.Lobby);
        BindInputEvent(InputEvent.ButtonBack, m_homeButton);
    }
}
