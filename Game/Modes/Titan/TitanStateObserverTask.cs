namespace Game.Modes;

/// <summary>Keeps the state of the titan up to date.</summary>
public sealed class TitanStateObserverTask : ObserverTask<TitanStateObserverTask, TitanInfoUpdateRequest>
{
    public static float s_failureDelay = 20;
    public static float s_refreshCycle = 60;

    static TitanStateObserverTask() => App.reset += () => (TitanInfo, LeagueConfig) = (null, null);

    /// <summary>Null while a request runs, except for the periodic ones, and after one that has failed.</summary>
    public static TitanBattleInfo? TitanInfo { get; internal set; }

    public static bool IsValidData => TitanInfo != null;
    public static ServiceState TitanState => TitanInfo?.State ?? ServiceState.Inactive;

    /// <summary>
    /// The league in which the player fights. It comes and goes with the record, so that a poll under way costs no battle its reward.
    /// </summary>
    public static TitanLeagueInfo? LeagueConfig { get; private set; }

    protected override int ExpiryTime => TitanInfo is { } info ? Math.Min(info.NextChangeTime, info.NextTryTime) : int.MaxValue;
    protected override float FailureDelay => s_failureDelay;
    protected override float RefreshCycle => s_refreshCycle;
    protected override string FailureText => "Couldn't update titan info";

    /// <summary>Puts an answer in place.</summary>
    internal static void Hold(TitanBattleInfo? info, TitanLeagueInfo? league = null)
    {
        (TitanInfo, LeagueConfig) = (info, league);
        if (DataSync.IsInit && info != null)
            Modes.TitanState.Instance?.ApplyInfo(info);
    }

    protected override TitanInfoUpdateRequest CreateRequest(UpdateCause cause)
    {
        if (cause != UpdateCause.Refresh)
            (TitanInfo, LeagueConfig) = (null, null);
        return new TitanInfoUpdateRequest(cause);
    }

    protected override bool IsWanted => PlayerData.WorkingCopy?.Level >= GameParamsStorage.Player.TitanPlayerLevel;

    protected override void Keep(TitanInfoUpdateRequest request) => Hold(request.TitanInfo, request.LeagueConfig);
}
