namespace Game.Foundation;

public enum UpdateCause
{
    /// <summary>The first request, or the last answer has expired.</summary>
    Validation = 0,

    /// <summary>Somebody has called <see cref="ObserverTask{TSelf, T}.ForceUpdate"/>.</summary>
    Forced = 1,

    /// <summary>A window shows what may change at any time, or others have changed it. No spinner is due.</summary>
    Refresh = 2,
}

/// <summary>
/// Keeps one answer of the server up to date for as long as an account is played, with one request at a time. A subclass says what to ask
/// and when the answer expires. Everybody else uses its static members: <c>TitanStateObserverTask.ForceUpdate()</c>.
/// This form has an answer only between two requests, in <see cref="LastRequest"/>; the one below shows the old until the new has come.
/// </summary>
/// <typeparam name="TSelf">The subclass, which so gets static members of its own.</typeparam>
/// <typeparam name="T">One request to the server.</typeparam>
public abstract class ObserverTask<TSelf, T> : RequestUpdateTask<T> where TSelf : ObserverTask<TSelf, T>, new() where T : RequestTask
{
    private static TSelf? s_task;
    private static bool s_isRefreshing;

    /// <summary>Why a request is to go out at once.</summary>
    private static UpdateCause? s_urgent;

    /// <summary>The seconds by which the clock may be put back without a word.</summary>
    private const int TOLERANCE = 60;

    private UpdateCause m_cause;
    private bool m_cameExpired, m_leftNews;
    private int m_askTime;

    static ObserverTask() => App.reset += () =>
    {
        OnRestart();
        OnRequestStart = null;
        OnRequestComplete = null;
    };

    /// <summary>A request begins. Windows show a spinner until it has finished, if it <see cref="IsAwaited"/>.</summary>
    public static Action<T>? OnRequestStart { get; set; }

    /// <summary>A request has finished, and its answer is in place.</summary>
    public static Action<T>? OnRequestComplete { get; set; }

    public static T? LastRequest { get; private set; }

    /// <summary>
    /// Whether somebody waits for the last request: it was forced, or is the first. All others come by themselves, when an answer has
    /// expired or a request has failed, and whoever looks at a page must not be held up by them.
    /// </summary>
    public static bool IsAwaited { get; private set; }

    public static bool IsRequestActive => LastRequest is { HasFinished: false };

    private protected static Action? ForgetAnswer { get; set; }

    /// <summary>Somebody has forced a request that is still to begin.</summary>
    protected static bool IsUpdateDue => !ServerPolls.AreHeld && s_urgent is not null && s_task is { HasFinished: false };

    /// <summary>The server's time at which the kept answer expires.</summary>
    protected virtual int ExpiryTime => int.MaxValue;

    /// <summary>There is something to tell the server, which it answers with a new state.</summary>
    protected virtual bool HasNews => false;

    /// <summary>Real seconds to the next request after a failure, or an answer that was expired when it came or has left news.</summary>
    protected virtual float FailureDelay => 5;

    protected virtual float RefreshCycle => 60;

    /// <summary>A forced request doesn't wait for the one that is running, whose answer is dropped.</summary>
    protected virtual bool CanBeAbandoned => false;

    protected virtual string FailureText => $"{typeof(TSelf).Name} got no answer that it can use";

    /// <summary>Also what was asked at a time that is still to come, since the clock ran ahead then.</summary>
    private bool HasExpired => TimeManager.CurrentTimeGMT0 >= ExpiryTime || TimeManager.CurrentTimeGMT0 < m_askTime - TOLERANCE;

    /// <summary>Begins anew, with a request as soon as one is wanted, and asks until another account is played.</summary>
    public static void Start()
    {
        AccountScope.OnEnd(OnRestart);
        s_task?.Stop();
        LastRequest = null;
        s_task = new TSelf();
        s_task.Run();
    }

    /// <summary>Stops asking, and forgets what has been learnt. An answer that is still to come is dropped.</summary>
    public static void OnRestart()
    {
        s_task?.Stop();
        s_task = null;
        s_urgent = null;
        s_isRefreshing = false;
        IsAwaited = false;
        LastRequest = null;
        ForgetAnswer?.Invoke();
    }

    /// <summary>
    /// Makes the next request go out at once, or right after the one that is running, unless that <see cref="CanBeAbandoned"/>.
    /// </summary>
    public static void ForceUpdate()
    {
        s_urgent = UpdateCause.Forced;
        if (s_task is { CanBeAbandoned: true })
            LastRequest?.Stop();
    }

    /// <summary>
    /// The same for what others have changed, or the clock: the player may be in the middle of a tap, so nothing covers his page.
    /// </summary>
    public static void HearOfChange() => s_urgent ??= UpdateCause.Refresh;

    /// <summary>Asks every so often from now on, for a window that shows what may change at any time.</summary>
    public static void SetRefreshActive(bool isActive) => s_isRefreshing = isActive;

    protected abstract T CreateRequest(UpdateCause cause);

    /// <summary>Acts on what the request has brought, which after a failure may be nothing.</summary>
    protected virtual void Keep(T request)
    {
    }

    /// <summary>Whether the answer can be used. If not, the next request goes out after the <see cref="FailureDelay"/>.</summary>
    protected virtual bool IsGood(T request) => request.IsSuccess;

    protected sealed override T CreateRequest()
    {
        IsAwaited = s_urgent == UpdateCause.Forced || LastRequest is null;
        s_urgent = null;

        // Not when the answer comes: the clock may be put right in between.
        m_askTime = TimeManager.CurrentTimeGMT0;
        Announce(CreateRequest(m_cause));
        return LastRequest!;
    }

    internal static void Announce(T request)
    {
        LastRequest = request;
        Listeners.Tell(OnRequestStart, request);
    }

    protected override TaskBase? OnFinished(T request)
    {
        if (s_urgent is not null && request.State == TaskState.Stopped)
        {
            Listeners.Tell(OnRequestComplete, request);
            return null;
        }

        using (GameEventManager.Guard())
            Keep(request);
        m_cameExpired = HasExpired;
        m_leftNews = HasNews;
        Listeners.Tell(OnRequestComplete, request);
        if (!IsGood(request))
            KzLog.Warning(FailureText);
        return null;
    }

    protected override bool IsNextDue(T request, double seconds)
    {
        if (s_urgent is { } cause)
            m_cause = cause;
        else if (!IsGood(request))
            return seconds >= FailureDelay;
        else if (seconds >= FailureDelay ? HasNews || HasExpired : (HasNews && !m_leftNews) || (HasExpired && !m_cameExpired))
            m_cause = UpdateCause.Validation;
        else if (s_isRefreshing && seconds > RefreshCycle)
            m_cause = UpdateCause.Refresh;
        else
            return false;
        return true;
    }
}

/// <inheritdoc cref="ObserverTask{TSelf, T}"/>
/// <typeparam name="TAnswer">What is kept of a request.</typeparam>
public abstract class ObserverTask<TSelf, T, TAnswer> : ObserverTask<TSelf, T>
    where TSelf : ObserverTask<TSelf, T, TAnswer>, new() where T : RequestTask where TAnswer : class
{
    static ObserverTask() => ForgetAnswer = static () => Data = null;

    /// <summary>Null until the first answer, and after a request that has failed.</summary>
    public static TAnswer? Data { get; set; }

    public static bool IsValidData => Data is not null;

    protected abstract TAnswer? AnswerOf(T request);

    protected override void Keep(T request) => Data = AnswerOf(request);
}
