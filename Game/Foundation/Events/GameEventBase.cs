namespace Game.Foundation;

/// <summary>Something that happened in the game. Listeners tell events apart by their class.</summary>
public class GameEventBase;
