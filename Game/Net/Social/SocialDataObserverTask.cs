/*
 * Fetches the attached platform account and, after a good answer, hands back a follow-up task that
 * runs Announce. Announce sends the game event, signs the player in if that is due, and then tells
 * the OnDataUpdated listeners. UpdateAchievementsTask reads the Data kept here and compares its
 * platformId with the user who signed in.
 */
namespace Game.Net;

/// <summary>Keeps the attached platform account up to date, and signs the player in to it again after each start of the game.</summary>
public sealed class SocialDataObserverTask : ObserverTask<SocialDataObserverTask, GetSocialDataRequest, SocialAggregator>
{
    public static float s_failureDelay = 5;

    /// <summary>
    /// Cleared at the end of Announce, which runs after good answers only; a failed first request
    /// therefore leaves the automatic login still to come.
    /// </summary>
    private bool m_firstTime = true;

    public static Action? OnDataUpdated { get; set; }

    protected override float FailureDelay => s_failureDelay;

    protected override GetSocialDataRequest CreateRequest(UpdateCause cause) => new();

    protected override bool IsGood(GetSocialDataRequest request) => request is { IsSuccess: true, Data: not null };

    protected override SocialAggregator? AnswerOf(GetSocialDataRequest request) => request.Data;

    protected override TaskBase? OnFinished(GetSocialDataRequest request)
    {
        base.OnFinished(request);
        return IsGood(request) ? new DelegateTask(Announce(request.Data!)) : null;
    }

    private IEnumerator Announce(SocialAggregator data)
    {
        using (GameEventManager.Guard())
            GameEventManager.SendEvent(new SocialDataUpdatedEvent { Data = data });
        // Yielding the login puts the steps below after it, and they don't look at its result.
        // Without an attached platformId no login is tried.
        if (m_firstTime && data.IsNetworkAttached && IsSignedOut())
            yield return new SocialNetworkLoginTask(SocialPluginBase.GetSocialTypeByCurrentPlatform(), isAutoLogin: true, onSuccess: null);

        m_firstTime = false;
        Listeners.Tell(OnDataUpdated);
    }

    /// <summary>
    /// A type without an adapter gives null, which doesn't match the pattern, so the result is
    /// false and no login starts; GooglePlay, for one, has none in SocialPluginBase.Make.
    /// </summary>
    private static bool IsSignedOut() =>
        SocialPluginBase.GetPluginBySocialType(SocialPluginBase.GetSocialTypeByCurrentPlatform(),
            isAutoLogin: true) is { IsSessionValid: false };
}

public sealed class GetSocialDataRequest : RemoteCallRequestTask
{
    /// <summary>Null until the answer has come, and when it was none.</summary>
    public SocialAggregator? Data { get; private set; }

    protected override void Request() => SocialServiceProxy.RemoteInstance.GetSocialData((data, code) =>
    {
        Data = data;
        FinishRequest(code);
    });
}
