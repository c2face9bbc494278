// Shell: its slots, its refreshes and its saved members.
namespace Game.Economy;

/// <summary>The player's state in one of the shops that take the game's own currencies.</summary>
public sealed class StoreState;
