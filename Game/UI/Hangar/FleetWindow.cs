// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists the player's ships.</summary>
public sealed class FleetWindow : PlainWindow
{
    public FleetWindow() => m_zLayer = 10;

    public static bool ResetScroll { get; set; }

    /// <summary>Goes to the hangar, with its list at the top.</summary>
    public static void Enter()
    {
        ResetScroll = true;
        GameStateTransitionTask.Start(GameState.Hangar);
    }
}
