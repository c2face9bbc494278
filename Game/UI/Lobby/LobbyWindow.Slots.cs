// Shell: the lobby's slots, and the tutorials that come before them; so far the player only arrives in the lobby.
namespace Game.UI;

// The ways that lead through the lobby.
public sealed partial class LobbyWindow
{
    static LobbyWindow() => App.reset += () => AutoTransition = null;

    /// <summary>The slot to open as soon as the lobby has been shown.</summary>
    public static LobbySlotType? AutoTransition { get; private set; }

    /// <summary>Opens a mode of the lobby from anywhere.</summary>
    public static void SwitchToMode(LobbySlotType slot)
    {
        AutoTransition = slot;
        if (GameCore.Instance?.GameState != GameState.Lobby)
            GameStateTransitionTask.Start(GameState.Lobby);
    }

    /// <summary>Does it if the player's level is high enough, and else says which level it takes.</summary>
    public static void CheckLevelAndStart(int minLevel, Action? onStart)
    {
        if (onStart == null)
            return;
        if (PlayerData.Current.Level < minLevel)
            UIHelper.ShowLowPlayerLevelDialog(minLevel);
        else
            onStart();
    }
}
