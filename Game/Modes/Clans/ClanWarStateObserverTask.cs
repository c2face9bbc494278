namespace Game.Modes;

/// <summary>Keeps the state of the clan war up to date: asks again when the phase is over, or when somebody forces it.</summary>
public sealed class ClanWarStateObserverTask : ObserverTask<ClanWarStateObserverTask, ClanWarInfoUpdateRequest, ClanWarInfo>
{
    public static float s_failureDelay = 10;
    public static float s_refreshCycle = 60;

    /// <summary>Null until the server has told it, and after a request that has failed, unless that only looked at the scores.</summary>
    public static ClanWarInfo? ClanWarInfo
    {
        get => Data;
        set => Data = value;
    }

    protected override bool IsWanted => ClanDescriptionObserverTask.IsOldEnough;
    protected override float FailureDelay => s_failureDelay;
    protected override float RefreshCycle => s_refreshCycle;
    protected override string FailureText => "Couldn't update clan war info";

    protected override int ExpiryTime => ClanWarInfo?.ChangeTime ?? int.MaxValue;

    // Another clan has another war, and the member who was missing brings a clan into it.
    // The answer may also be about a clan that the player had joined and left again before the game heard of it.
    protected override bool HasNews => LastRequest is { } last && ClanDescriptionObserverTask.Data != null
        && (last.Members != Members || (ClanDescriptionObserverTask.IsWithoutClan && ClanWarInfo is { IsClanAtWar: true }));

    private static (int ClanId, int Count) Members =>
        ClanDescriptionObserverTask.Clan is { } clan ? (clan.ClanId, clan.MemberCount) : (SharedConsts.INVALID_CLAN_ID, 0);

    protected override ClanWarInfoUpdateRequest CreateRequest(UpdateCause cause)
    {
        ClanWarState war = PlayerData.Current.ClanWar;
        bool needsArmies = ClanWarInfo is { State: EClanWarState.Battle } && (war.Enemies == null || war.EnemyIndex < 0);
        return new ClanWarInfoUpdateRequest(cause, war.CachedSeason, war.CachedStageNumber, needsArmies) { Members = Members };
    }

    protected override bool IsGood(ClanWarInfoUpdateRequest request) => request is { IsSuccess: true, ClanWarInfo: not null };

    protected override ClanWarInfo? AnswerOf(ClanWarInfoUpdateRequest request) => request.ClanWarInfo;

    protected override void Keep(ClanWarInfoUpdateRequest request)
    {
        // A look at the scores that fails takes nothing from the page.
        if (request is { IsSuccess: false, UpdateCause: UpdateCause.Refresh })
            return;

        base.Keep(request);
        if (IsGood(request))
            ClanWarState.Instance?.OnInfoReceived(ClanWarInfo);
    }
}

/// <summary>One look at the clan war.</summary>
public sealed class ClanWarInfoUpdateRequest(UpdateCause updateCause, int cachedSeason, int cachedStageNumber, bool forceGetArmies)
    : SimpleRequestTask
{
    public UpdateCause UpdateCause => updateCause;

    /// <summary>The player's clan when the request went out, and how many it had.</summary>
    public (int ClanId, int Count) Members { get; init; }

    public ClanWarInfo? ClanWarInfo { get; private set; }

    protected override void Request() =>
        ClanWarServiceProxy.RemoteInstance.GetClanWarInfo(cachedSeason, cachedStageNumber, forceGetArmies, (info, code) =>
        {
            ClanWarInfo = info;
            FinishRequest(code == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure);
        });
}

/// <summary>Has the clan pay for the repair of a ship.</summary>
public sealed class ClanWarSpendSupplyRequest : NotedRequestTask<ClanSupplySpentMessage>
{
    /// <summary>What is left.</summary>
    public int CurrentSupply { get; private set; }

    protected override void Request() => ClanWarServiceProxy.RemoteInstance.TryAndSpendSupply((left, code) =>
    {
        CurrentSupply = left;
        FinishRequest(code);
    });
}
