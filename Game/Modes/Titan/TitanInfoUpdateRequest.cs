/*
 * Fetches the titan's state and, when the cached leagues belong to another season, has the cache
 * renewed before it reports success. Routine runs Ask as a nested task; Ask questions the server,
 * waits for the cache and the player record, and hands the answer to TitanState.
 */
namespace Game.Modes;

/// <summary>Asks how the titan fares. It succeeds only once the leagues of that season are here.</summary>
public sealed class TitanInfoUpdateRequest(UpdateCause updateCause) : RequestTask
{
    /// <summary>Real seconds in which the leagues must arrive.</summary>
    public static float s_recacheTimeout = 5;

    public UpdateCause UpdateCause => updateCause;

    /// <summary>Kept although a later step fails.</summary>
    public TitanBattleInfo? TitanInfo { get; private set; }

    /// <summary>The league in which the player fights.</summary>
    public TitanLeagueInfo? LeagueConfig { get; private set; }

    private static VersionedCacheBase<TitanConfig> Cache => VersionedCacheBase<TitanConfig>.Instance;

    /// <summary>Finishes without a server.</summary>
    internal TitanInfoUpdateRequest Answer(TitanBattleInfo? info, TitanLeagueInfo? league)
    {
        TitanInfo = info;
        LeagueConfig = league;
        FinishRequest(info == null ? RequestTaskResult.Failure : RequestTaskResult.Success);
        State = TaskState.Completed;
        return this;
    }

    protected override IEnumerator Routine()
    {
        yield return new DelegateTask(Ask());
        // An early exit from Ask ends up here, so its failing branches need no finish of their
        // own.
        FinishRequest(RequestTaskResult.Failure);
    }

    private IEnumerator Ask()
    {
        var question = new GetTitanInfoRequest();
        yield return question;
        if (!question.IsSuccess || question.TitanInfo is not { } info)
            yield break;

        TitanInfo = info;
        if (!HasLeaguesOf(info.Season))
        {
            RemoteDataUpdateTask<TitanConfig>.RequestUpdate();
            // Checks again at each resumption until the season matches or time is up: begun at 100
            // with the default 5, it gives up at 105. Either may end the loop, hence the second
            // test below.
            for (double end = Time.real + s_recacheTimeout; !HasLeaguesOf(info.Season) && Time.real < end;)
                yield return null;
            if (!HasLeaguesOf(info.Season))
                yield break;
        }

        // A league id that isn't in the list leaves this null, and the request still succeeds.
        LeagueConfig = Cache.CachedData!.TitanLeaguesInfo.Find(league => league.Id == info.LeagueId);
        // The next step writes into the player record, so that must exist first; this wait has no
        // time limit.
        yield return Wait.While(() => !DataSync.IsInit || PlayerData.WorkingCopy == null);
        TitanState.Instance!.BeginPeriod(info);
        FinishRequest(RequestTaskResult.Success);
    }

    private static bool HasLeaguesOf(int season) => Cache.CachedData?.Revision == season;
}

public sealed class GetTitanInfoRequest : RemoteCallRequestTask
{
    public TitanBattleInfo? TitanInfo { get; private set; }

    protected override void Request() => TitanServiceProxy.RemoteInstance.GetTitanInfo((info, code) =>
    {
        TitanInfo = info;
        FinishRequest(code);
    });
}
