// Shell: no season runs so far.
namespace Server;

/// <summary>The arena.</summary>
public sealed class ArenaService : Service
{
    public Reply<ArenaInfoFull> GetArenaInfo(ArenaState? clientState, bool requestEnemy, bool isFirstBattle) =>
        new ArenaInfoFull { SeasonNumber = -1, NextStart = State.Now + HOUR, NextStateChange = State.Now + HOUR };

    public ServerResponseCodes Restart() => REFUSED;
}
