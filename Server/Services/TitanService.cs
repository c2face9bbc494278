/*
 * Fetches the titan battle's state for the caller from TitanStore.
 */
namespace Server;

/// <summary>The titan.</summary>
[WithoutRecord]
public sealed class TitanService : Service
{
    public Reply<TitanBattleInfo> GetTitanInfo() => State.Get<TitanStore>().GetInfo(Caller.ClientId);
}
