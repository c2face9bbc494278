namespace Game.Modes;

/// <summary>
/// Keeps the description of the player's clan up to date: asks once, and again whenever something may have changed it. Every operation
/// on clans calls <c>ForceUpdate</c> when it has run.
/// </summary>
public sealed class ClanDescriptionObserverTask
    : ObserverTask<ClanDescriptionObserverTask, GetClanDescriptionRequest, PlayerClanDescription>
{
    public static float s_failureDelay = 5;

    /// <summary>The player's clan, or null. The server describes a player without one by an invalid id.</summary>
    public static PlayerClanDescription? Clan => Data is { ClanId: not SharedConsts.INVALID_CLAN_ID } clan ? clan : null;

    /// <summary>The server has said that the player is in no clan.</summary>
    public static bool IsWithoutClan => !IsRequestActive && Data is { ClanId: SharedConsts.INVALID_CLAN_ID };

    /// <summary>Also while a request is still to begin.</summary>
    public new static bool IsRequestActive =>
        IsUpdateDue || ObserverTask<ClanDescriptionObserverTask, GetClanDescriptionRequest>.IsRequestActive;

    internal static bool IsOldEnough => PlayerData.WorkingCopy?.Level >= GameParamsStorage.Player.ClanPlayerLevel;

    protected override bool IsWanted => IsOldEnough;
    protected override float FailureDelay => s_failureDelay;

    /// <summary>Begins to count gifts anew when the player's day is over. To be called before anything that depends on the limit.</summary>
    public static void UpdateGiftTs()
    {
        if (Data is not { } clan || TimeManager.CurrentTime < clan.GiftsResetTs)
            return;

        clan.GiftsResetTs = TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDateTime.Date.AddDays(1));
        clan.GiftsSent.Clear();
    }

    /// <summary>Each member gets one gift a day, and not all of them.</summary>
    public static bool CanSendGift(int clientId)
    {
        UpdateGiftTs();
        return Data is { GiftsSent: var sent } && sent.Count < GeneralData.Current.Clans.GiftsMaxSent && !sent.Contains(clientId);
    }

    protected override GetClanDescriptionRequest CreateRequest(UpdateCause cause) => new();

    protected override bool IsGood(GetClanDescriptionRequest request) => request is { IsSuccess: true, Data: not null };

    protected override PlayerClanDescription? AnswerOf(GetClanDescriptionRequest request) => request.Data;

    protected override void Keep(GetClanDescriptionRequest request)
    {
        base.Keep(request);
        if (!IsGood(request))
            return;

        SettleRequests(request.Data!);

        // A clan shortens what its members wait for.
        CyclicResourceRegen.UpdateAllTimers();
        GameEventManager.SendEvent(new ClanDescriptionUpdatedEvent { Desc = request.Data });
    }

    /// <summary>Whoever was answered, or has taken back what he asked for, no longer waits for this player.</summary>
    private static void SettleRequests(PlayerClanDescription clan)
    {
        // Somebody may have asked since this answer was written. The next one knows him.
        if (IsUpdateDue)
            return;

        PlayerData.Current.SettleMail(mail => mail is TextMessage { ClanApplicantId: not 0 and var applicant }
            && !clan.Requests.Exists(request => request.Player?.ClientId == applicant));
    }
}

public sealed class GetClanDescriptionRequest : SimpleRequestTask
{
    /// <summary>Told of each answer as it came: null for a player without a clan.</summary>
    public static Action<PlayerClanDescription?>? OnUpdated { get; set; }

    public PlayerClanDescription? Data { get; private set; }

    protected override void Request() => ClanServiceProxy.RemoteInstance.GetMyClan((clan, code) =>
    {
        if (code is not (ServerResponseCodes.OK or ServerResponseCodes.NoData))
        {
            FinishRequest(RequestTaskResult.Failure);
            return;
        }

        Data = code == ServerResponseCodes.OK ? clan : new PlayerClanDescription { ClanId = SharedConsts.INVALID_CLAN_ID };
        FinishRequest(RequestTaskResult.Success);
        Listeners.Tell(OnUpdated, code == ServerResponseCodes.OK ? clan : null);
    });
}
