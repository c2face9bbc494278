// Shell: the window itself.
namespace Game.UI;

/// <summary>Where the player chooses the fleet for a battle.</summary>
public sealed class DeckWindow : Window;
