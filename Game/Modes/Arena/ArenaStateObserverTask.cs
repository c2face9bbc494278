namespace Game.Modes;

/// <summary>
/// Keeps the player's standing in the arena up to date: once after the arena has opened, and again when there is a result to tell or
/// when the pick or the season ends. While it asks, there is no data, and whoever shows it must bear the gap.
/// </summary>
public sealed class ArenaStateObserverTask : ObserverTask<ArenaStateObserverTask, ArenaInfoUpdateRequest>
{
    public static float s_failureDelay = 5;

    /// <summary>Whether an answer without an opponent is of use.</summary>
    public static bool RequestEnemy { get; set; }

    public static ArenaInfoFull? ArenaInfo => LastRequest?.ArenaInfo;
    public static ArenaLeagueConfig? LeagueConfig => LastRequest?.LeagueConfig;
    public static bool IsNoSeason => LastRequest?.IsNoSeason == true;
    public static bool IsValidData => ArenaInfo != null && LeagueConfig != null && !IsNoSeason;
    public static bool HasEnemy => ArenaInfo?.Enemy != null;

    protected override float FailureDelay => s_failureDelay;
    protected override bool CanBeAbandoned => true;
    protected override string FailureText => "Couldn't update arena info";
    protected override bool IsWanted => PlayerData.WorkingCopy?.Level >= GameParamsStorage.Player.ArenaPlayerLevel;
    protected override bool HasNews => !IsNoSeason && ArenaState.Instance is { Result: not ArenaState.ResultType.None };

    protected override int ExpiryTime =>
        IsNoSeason ? LastRequest!.NextStartTime : ArenaInfo is { } info ? Math.Min(info.EndTime, info.PickEndTime) : int.MaxValue;

    protected override ArenaInfoUpdateRequest CreateRequest(UpdateCause cause) => new(cause == UpdateCause.Forced || RequestEnemy);

    /// <summary>A completed streak has no next opponent.</summary>
    protected override bool IsGood(ArenaInfoUpdateRequest request) => request.IsNoSeason
        || (request is { IsSuccess: true, ArenaInfo: { } info, LeagueConfig: { } league }
            && (!request.RequestEnemy || info.Enemy != null || info.StreakLength >= league.GetMaxStreak()));

    protected override void Keep(ArenaInfoUpdateRequest request)
    {
        if (request.IsNoSeason)
            KzLog.Warning("no season");
    }
}
