namespace Game.Modes;

/// <summary>Keeps the state of the clan's boss up to date. It has no timetable: windows and bought buffs force a request.</summary>
public sealed class ClanBossStateObserverTask : ObserverTask<ClanBossStateObserverTask, ClanBossInfoUpdateRequest, ClanBossInfo>
{
    public static float s_failureDelay = 20;
    public static float s_refreshCycle = 60;

    /// <summary>Null without a clan, and while a request runs that isn't a refresh.</summary>
    public static ClanBossInfo? Info
    {
        get => Data;
        set => Data = value;
    }

    public new static ServiceState State => IsValidData ? ServiceState.Active : ServiceState.Inactive;
    public static bool InClan => ClanDescriptionObserverTask.Clan != null;

    protected override float FailureDelay => s_failureDelay;
    protected override float RefreshCycle => s_refreshCycle;
    protected override string FailureText => "Couldn't update clan boss info";

    protected override bool IsWanted
    {
        get
        {
            if (!InClan)
                Info = null;
            return InClan && ClanDescriptionObserverTask.IsOldEnough;
        }
    }

    // The boss of a clan that the player has left, or of the one that he had before, is of no use.
    protected override bool HasNews => ClanDescriptionObserverTask.Data is { } clan && clan.ClanId != LastRequest?.ClanId;

    protected override ClanBossInfoUpdateRequest CreateRequest(UpdateCause cause)
    {
        if (cause != UpdateCause.Refresh)
            Info = null;
        return new ClanBossInfoUpdateRequest(ClanDescriptionObserverTask.Clan?.ClanId ?? SharedConsts.INVALID_CLAN_ID, cause);
    }

    protected override bool IsGood(ClanBossInfoUpdateRequest request) => request is { IsSuccess: true, ClanBossInfo: not null };

    protected override ClanBossInfo? AnswerOf(ClanBossInfoUpdateRequest request) => request.ClanBossInfo;

    protected override void Keep(ClanBossInfoUpdateRequest request)
    {
        base.Keep(request);
        ClanBossState.Instance?.ApplyInfo(Info);
    }
}

/// <summary>One look at the boss of a clan.</summary>
public sealed class ClanBossInfoUpdateRequest(int clanId, UpdateCause updateCause) : SimpleRequestTask
{
    public int ClanId => clanId;
    public UpdateCause UpdateCause => updateCause;
    public ClanBossInfo? ClanBossInfo { get; private set; }

    protected override void Request() => ClanServiceProxy.RemoteInstance.GetBossInfo(clanId, (info, code) =>
    {
        ClanBossInfo = code == ServerResponseCodes.OK ? info : null;
        FinishRequest(ClanBossInfo != null ? RequestTaskResult.Success : RequestTaskResult.Failure);
    });
}
