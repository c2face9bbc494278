namespace Server;

/// <summary>What a simulated member's try takes from a boss.</summary>
public static class ClanBossStrike
{
    /// <summary>Points for each point of power, as battles without a display have shown.</summary>
    private const double DAMAGE_OF_POWER = 12;

    private const double LEAST_LUCK = 0.8, LUCK = 0.4;

    public static long Guess(ServerState state, int clientId, int time) =>
        (long)(state.Population.PowerOf(clientId) * DAMAGE_OF_POWER * (LEAST_LUCK + LUCK * new Dice(clientId, time).Share()));
}
