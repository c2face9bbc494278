namespace Game.Modes;

/// <summary>
/// Keeps the player's standing in the grand arena up to date: once after it has opened, and again when there is a fight to tell or a
/// reward was due. While it asks, there is no data, and whoever shows it must bear the gap.
/// </summary>
public sealed class GrandArenaStateObserverTask : ObserverTask<GrandArenaStateObserverTask, GrandArenaInfoUpdateRequest>
{
    private int m_nextCheck = int.MaxValue;

    /// <summary>Whether opponents are needed.</summary>
    public static bool RequestEnemy { get; set; }

    public static GrandArenaInfo? ArenaInfo => LastRequest?.ArenaInfo;
    public static bool IsValidData => ArenaInfo != null;
    public static bool HasEnemy => ArenaInfo?.Enemies is { Count: > 0 };

    protected override float FailureDelay => GeneralData.Current.RemoteConfig.GrandArenaFailureDelay;
    protected override bool CanBeAbandoned => true;
    protected override string FailureText => "Couldn't update grand arena info";
    protected override bool IsWanted => PlayerData.WorkingCopy?.Level >= GameParamsStorage.Player.GrandArenaPlayerLevel;
    protected override bool HasNews => GrandArenaState.Instance?.CheckNews() == true;
    protected override int ExpiryTime => m_nextCheck;

    protected override GrandArenaInfoUpdateRequest CreateRequest(UpdateCause cause)
    {
        // What a restart has left open is told at once.
        GrandArenaState.Instance?.CheckNews();
        return new GrandArenaInfoUpdateRequest(cause == UpdateCause.Forced || RequestEnemy);
    }

    protected override void Keep(GrandArenaInfoUpdateRequest request)
    {
        if (!request.IsSuccess || request.ArenaInfo is not { } info)
            return;

        if (info.State == ServiceState.Active)
            GrandArenaState.Instance?.ApplyInfo(info);
        m_nextCheck = info.State == ServiceState.Active
            ? info.NextReward
            : TimeManager.CurrentTimeGMT0 + GeneralData.Current.RemoteConfig.GrandArenaDefaultDelay;
    }
}
