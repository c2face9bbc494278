// Shell: no season runs so far.
namespace Server;

/// <summary>The grand arena.</summary>
public sealed class GrandArenaService : Service
{
    public Reply<GrandArenaInfo> GetGrandArenaInfo(GrandArenaState? clientState, bool requestEnemy) =>
        new GrandArenaInfo { NextReward = State.Now + WEEK };

    public Reply<List<GrandArenaBattleRecord>> GetBattleRecords(int skip, int count) => NO_DATA;
}
