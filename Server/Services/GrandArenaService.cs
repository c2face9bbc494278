namespace Server;

/// <summary>The grand arena.</summary>
public sealed class GrandArenaService : Service
{
    /// <summary>Every answer brings opponents, whether they were asked for or not.</summary>
    public Reply<GrandArenaInfo> GetGrandArenaInfo(GrandArenaState? clientState, bool requestEnemy) =>
        State.Get<GrandArenaStore>().Play(Caller.ClientId, clientState);

    [WithoutRecord]
    public Reply<List<GrandArenaBattleRecord>> GetBattleRecords(int skip, int count) =>
        State.Get<GrandArenaStore>().ReadRecords(Caller.ClientId, skip, count) is { Count: > 0 } page ? page : NO_DATA;
}
