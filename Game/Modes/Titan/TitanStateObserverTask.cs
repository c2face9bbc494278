namespace Game.Modes;

/// <summary>Keeps the state of the titan up to date.</summary>
public sealed class TitanStateObserverTask : ObserverTask<TitanStateObserverTask, TitanInfoUpdateRequest, TitanStanding>
{
    public static float s_failureDelay = 20;
    public static float s_refreshCycle = 60;

    /// <summary>The revision of the player's record when the server was asked.</summary>
    private int? m_askedWith;

    /// <summary>Null while a request runs, except for the periodic ones, and after one that has failed.</summary>
    public static TitanBattleInfo? TitanInfo
    {
        get => Data?.Info;
        internal set => Data = value == null ? null : new TitanStanding(value, LeagueConfig);
    }

    public static ServiceState TitanState => TitanInfo?.State ?? ServiceState.Inactive;

    /// <summary>
    /// The league in which the player fights. It comes and goes with the record, so that a poll under way costs no battle its reward.
    /// </summary>
    public static TitanLeagueInfo? LeagueConfig => Data?.League;

    /// <summary>
    /// Nobody has a titan before the server knows his league, which it learns from his next save. So that is when to ask again.
    /// </summary>
    protected override bool HasNews => TitanInfo is { TitanDescription: null } && PlayerData.WorkingCopy?.Revision != m_askedWith;

    protected override int ExpiryTime => TitanInfo is { } info ? Math.Min(info.NextChangeTime, info.NextTryTime) : int.MaxValue;
    protected override float FailureDelay => s_failureDelay;
    protected override float RefreshCycle => s_refreshCycle;
    protected override string FailureText => "Couldn't update titan info";

    /// <summary>Puts an answer in place.</summary>
    internal static void Hold(TitanBattleInfo? info, TitanLeagueInfo? league = null)
    {
        Data = info == null ? null : new TitanStanding(info, league);
        Apply();
    }

    protected override TitanInfoUpdateRequest CreateRequest(UpdateCause cause)
    {
        if (cause != UpdateCause.Refresh)
            Data = null;
        m_askedWith = PlayerData.WorkingCopy?.Revision;
        return new TitanInfoUpdateRequest(cause);
    }

    protected override bool IsWanted => PlayerData.WorkingCopy?.Level >= GameParamsStorage.Player.TitanPlayerLevel;

    protected override TitanStanding? AnswerOf(TitanInfoUpdateRequest request) =>
        request.TitanInfo is { } info ? new TitanStanding(info, request.LeagueConfig) : null;

    protected override void Keep(TitanInfoUpdateRequest request)
    {
        base.Keep(request);
        Apply();
    }

    private static void Apply()
    {
        if (DataSync.IsInit && TitanInfo is { } info)
            Modes.TitanState.Instance?.ApplyInfo(info);
    }
}

/// <summary>The titan, and the league in which the player fights it.</summary>
public sealed record TitanStanding(TitanBattleInfo Info, TitanLeagueInfo? League);
