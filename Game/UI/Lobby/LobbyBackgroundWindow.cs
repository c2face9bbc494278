// Shell: all of its content; it stays hidden.
namespace Game.UI;

/// <summary>The scenery behind the pages of the lobby.</summary>
public sealed class LobbyBackgroundWindow : Window;
