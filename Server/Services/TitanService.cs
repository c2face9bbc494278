// Shell: no season runs so far.
namespace Server;

/// <summary>The titan.</summary>
public sealed class TitanService : Service
{
    public Reply<TitanBattleInfo> GetTitanInfo() => new TitanBattleInfo
    {
        Season = State.Content.Titan.Revision,
        NextChangeTime = State.Now + WEEK,
        NextSeasonStartTime = State.Now + WEEK,
        NextTryTime = State.Now + WEEK,
    };
}
