namespace Game.Core;

/// <summary>
/// A section of the player's record whose own instance listens to static events or to <see cref="GameEventManager"/>.
/// It would go on acting after another record has taken its place, so it is told when that happens.
/// A static handler that finds its section through <see cref="PlayerData.Current"/> needs none of this.
/// </summary>
public interface IListeningSection
{
    /// <summary>Ends every subscription that outlives the record. Called once, when the record is replaced.</summary>
    void StopListening();
}
