namespace Game.Foundation;

/// <summary>All ships of a finished battle, fallen or not, side after side.</summary>
public sealed class KillUnitsEvent(IReadOnlyList<Player> opponents, IReadOnlyList<Player> playerTeam) : GameEventBase
{
    public IReadOnlyList<Unit> PlayerTeam { get; } = [.. playerTeam.SelectMany(side => side.Units)];
    public IReadOnlyList<Unit> OpponentTeam { get; } = [.. opponents.SelectMany(side => side.Units)];
    public IReadOnlyList<Player> PlayerDecks { get; } = playerTeam;
    public IReadOnlyList<Player> OpponentDecks { get; } = opponents;
}
