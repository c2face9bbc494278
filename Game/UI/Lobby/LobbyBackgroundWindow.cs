// Shell: all of its content; it stays hidden.
namespace Game.UI;

/// <summary>The scenery behind the pages of the lobby.</summary>
[StaysOnBack]
public sealed class LobbyBackgroundWindow : Window
{
    public enum Mode { Normal = 0, Hard = 1, Veteran = 2, Boss = 3, ClanBoss = 4, ClanWar = 5 }

    /// <summary>True when it had to appear for this.</summary>
    public static bool TryAndShow(Mode mode) => false;

    public static void TryAndHide() { }

    public static void SetMode(Mode mode) { }
}
