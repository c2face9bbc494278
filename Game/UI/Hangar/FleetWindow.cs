// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists the player's ships.</summary>
public sealed class FleetWindow : PlainWindow
{
    public FleetWindow() => m_zLayer = 10;

    public static bool ResetScroll { get; set; }

    /// <summary>The player picks a ship whose blueprints he asks his clan for.</summary>
    public static bool IsExchange { get; set; }

    /// <summary>Goes to the hangar, with its list at the top.</summary>
    public static void Enter()
    {
        ResetScroll = true;
        GameStateTransitionTask.Start(GameState.Hangar);
    }

    /// <summary>Brings a ship's card into view.</summary>
    public void SelectShip(int heroId)
    {
    }

    /// <summary>After a change of the player's ships.</summary>
    public void UpdateContent()
    {
    }
}
