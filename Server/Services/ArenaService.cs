namespace Server;

/// <summary>The arena.</summary>
public sealed class ArenaService : Service
{
    /// <summary>Every answer brings an opponent, whether one was asked for or not.</summary>
    public Reply<ArenaInfoFull> GetArenaInfo(ArenaState? clientState, bool requestEnemy, bool isFirstBattle) =>
        State.Get<ArenaStore>().Play(Caller.ClientId, clientState, isFirstBattle);

    /// <summary>Begins the streak anew, for those who try the game out.</summary>
    public ServerResponseCodes Restart()
    {
        if (!State.Options.IsForDevelopers)
            return ServerResponseCodes.CantUseCheatsInProductionVersion;

        State.Get<ArenaStore>().Restart(Caller.ClientId);
        return OK;
    }
}
