namespace Game.Modes;

/// <summary>The tries that the player has left in one event.</summary>
public interface IStateTryAccess
{
    int TriesLeft { get; }

    /// <summary>The extra tries still for sale.</summary>
    int AdditionalTriesLeft { get; }

    /// <summary>Gives spent tries back.</summary>
    void AddTry(int amount);
}
