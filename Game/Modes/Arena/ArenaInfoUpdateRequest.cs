namespace Game.Modes;

/// <summary>
/// Tells the server what has become of the last battle, and learns where the player stands. It succeeds only once the configuration of
/// that season is here.
/// </summary>
public sealed class ArenaInfoUpdateRequest(bool requestEnemy) : RequestTask
{
    /// <summary>Real seconds in which the configuration must arrive.</summary>
    public static float s_recacheTimeout = 5;

    public bool RequestEnemy => requestEnemy;

    /// <summary>Null until the answer is here.</summary>
    public ArenaInfoFull? ArenaInfo { get; private set; }

    /// <summary>The league in which the player stands.</summary>
    public ArenaLeagueConfig? LeagueConfig { get; private set; }

    /// <summary>The answer says that no season runs.</summary>
    public bool IsNoSeason { get; private set; }

    /// <summary>When the next season starts, in Unix seconds.</summary>
    public int NextStartTime { get; private set; }

    private static VersionedCacheBase<ArenaConfig> Cache => VersionedCacheBase<ArenaConfig>.Instance;

    /// <summary>Finishes without a server: with an answer, or with null as a failure.</summary>
    internal ArenaInfoUpdateRequest Answer(ArenaInfoFull? info, ArenaLeagueConfig? league)
    {
        ArenaInfo = info;
        LeagueConfig = league;
        IsNoSeason = info is { IsActive: false };
        NextStartTime = info?.NextStart ?? 0;
        FinishRequest(info == null ? RequestTaskResult.Failure : RequestTaskResult.Success);
        State = TaskState.Completed;
        return this;
    }

    protected override IEnumerator Routine()
    {
        yield return new DelegateTask(Ask());
        FinishRequest(RequestTaskResult.Failure);
    }

    private IEnumerator Ask()
    {
        if (!DataSync.IsInit || PlayerData.WorkingCopy is not { } player)
            yield break;

        var question = new GetArenaInfoRequest(player.ArenaState, requestEnemy, !player.InitiatedBattlesMap.ContainsKey(BattleType.Arena));
        yield return question;
        if (HasFinished || !question.IsSuccess || question.ArenaInfo is not { } info)
            yield break;

        ArenaInfo = info;
        NextStartTime = info.NextStart;
        IsNoSeason = !info.IsActive;
        if (info.SeasonNumber < 0)
            yield break;

        if (Cache.Version != info.SeasonNumber)
        {
            RemoteDataUpdateTask<ArenaConfig>.RequestUpdate();
            for (double end = Time.real + s_recacheTimeout; Cache.Version != info.SeasonNumber && Time.real < end;)
                yield return null;
        }

        LeagueConfig = Cache.Version == info.SeasonNumber ? Cache.CachedData?.Leagues.Find(league => league.Id == info.LeagueId) : null;
        if (LeagueConfig == null)
            yield break;

        if (!IsNoSeason)
        {
            yield return Wait.While(() => !DataSync.IsInit || PlayerData.WorkingCopy == null);
            ArenaState arena = PlayerData.Current.ArenaState;
            if ((arena.SeasonNumber, arena.PickNumber, arena.BattleNumber) != (info.SeasonNumber, info.PickNumber, info.BattleNumber))
                arena.Set(info.SeasonNumber, info.PickNumber, info.BattleNumber, info.Enemy);
        }

        FinishRequest(RequestTaskResult.Success);
    }
}

public sealed class GetArenaInfoRequest(ArenaState state, bool requestEnemy, bool isFirstBattle) : RemoteCallRequestTask
{
    public ArenaInfoFull? ArenaInfo { get; private set; }

    protected override void Request() => ArenaServiceProxy.RemoteInstance.GetArenaInfo(state, requestEnemy, isFirstBattle, (info, code) =>
    {
        ArenaInfo = info;
        FinishRequest(code);
    });
}
