namespace Server;

/// <summary>
/// Judges what games tell of their battles. The server sees none of them, but it knows everybody's ships, and so what nobody can reach with
/// them. What an honest player can reach always counts: each limit is several times the best that thousands of battles have shown.
/// A developer's battles are ended by commands, so his server admits everything.
/// </summary>
public sealed class BattleJudge(ServerState state) : Store(state)
{
    /// <summary>
    /// The damage that a fleet deals in one battle, for each point of its power. Fleets that fight by themselves come to 15; a player who
    /// aims, buffs and events add to it.
    /// </summary>
    private const double MOST_DAMAGE_OF_POWER = 60;

    /// <summary>A fleet of a third of the power has a ninth of the strength.</summary>
    private const float MOST_UPSET = 3;

    /// <summary>The shortest battle at double speed, with its beginning and its end.</summary>
    private const int LEAST_SECONDS = 2;

    /// <summary>Whether everything counts.</summary>
    public bool IsLenient => State.Options.IsForDevelopers;

    /// <param name="fleets">How many fight, one after the other.</param>
    public long MostDamage(int clientId, int fleets = 1) =>
        IsLenient ? long.MaxValue : (long)(PowerOf(clientId) * fleets * MOST_DAMAGE_OF_POWER);

    /// <summary>Whether a player can have won so many battles in a time, one after the other.</summary>
    /// <param name="enemyPower">Of the strongest fleet that he had to beat; 0 where others may have weakened it before.</param>
    public bool CanWin(int clientId, int battles, int seconds, float enemyPower = 0) => IsLenient
        || (PowerOf(clientId) is > 0 and var power && enemyPower <= power * MOST_UPSET && seconds >= battles * LEAST_SECONDS);

    /// <summary>Whether a player can have beaten most of somebody's fleets.</summary>
    /// <param name="fleets">Those that he had to meet. An empty one is beaten without a battle.</param>
    /// <param name="seconds">The time that he had for it.</param>
    public bool CanWin(int clientId, IReadOnlyCollection<HeroInstanceDeck?> fleets, int seconds)
    {
        float power = PowerOf(clientId);
        int empty = fleets.Count(fleet => fleet == null || fleet.IsEmpty());
        int beatable = fleets.Count(fleet => fleet == null || HeroPower.GetPower(fleet) <= power * MOST_UPSET);
        int needed = fleets.Count / 2 + 1;
        return IsLenient || (power > 0 && beatable >= needed && seconds >= (needed - empty) * LEAST_SECONDS);
    }

    /// <summary>0 for a player without a ship, who wins nothing. Whoever looks for his opponents lends him some instead.</summary>
    private float PowerOf(int clientId) => State.Population.Find(clientId)?.Power ?? 0;
}
