namespace Server;

/// <summary>What a simulated player's try takes from a boss.</summary>
public static class BossStrike
{
    /// <summary>Points for each point of power, as battles without a display have shown.</summary>
    private const double DAMAGE_OF_POWER = 9.4;

    private const double LEAST_LUCK = 0.8, LUCK = 0.4;

    /// <param name="fleets">How many fight, one after the other.</param>
    public static long Guess(ServerState state, int clientId, int fleets, int time) =>
        (long)(state.Population.PowerOf(clientId) * DAMAGE_OF_POWER * fleets * (LEAST_LUCK + LUCK * new Dice(clientId, time).Share()));
}
