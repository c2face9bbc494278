namespace Game.Net;

/// <summary>Keeps the list of friends up to date: asks once, and again whenever something may have changed it.</summary>
public sealed class FriendListObserverTask : TaskBase
{
    public static float s_failureDelay = 5;

    private static FriendListObserverTask? m_task;
    private static GetFriendListRequest? m_request;
    private static bool m_forcedUpdate;

    static FriendListObserverTask() => App.reset += () =>
        (m_task, m_request, m_forcedUpdate, Data, OnRequestStart, OnRequestFinished) = (null, null, false, null, null, null);

    public static Action<GetFriendListRequest>? OnRequestStart { get; set; }

    /// <summary>A list has arrived.</summary>
    public static Action<GetFriendListRequest>? OnRequestFinished { get; set; }

    /// <summary>Null until the list has been received, and after a request that has failed.</summary>
    public static ClientFriendList? Data { get; set; }

    public static GetFriendListRequest? LastRequest => m_request;
    public static bool IsValidData => Data is not null;
    public static bool IsRequestActive => m_request is { HasFinished: false };

    public static void Start()
    {
        m_task?.Stop();
        m_task = new FriendListObserverTask();
        m_task.Run();
    }

    public static void OnRestart() => m_task?.Stop();

    public static void ForceUpdate() => m_forcedUpdate = true;

    /// <summary>Begins to count gifts anew when the player's day is over. To be called before anything that depends on the limit.</summary>
    public static void UpdateGiftTs()
    {
        if (Data is not { } friends || TimeManager.CurrentTime < friends.GiftResetTs)
            return;

        friends.GiftResetTs = TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDateTime.Date.AddDays(1));
        friends.GiftsSent.Clear();
    }

    protected override IEnumerator Routine()
    {
        while (true)
        {
            m_forcedUpdate = false;
            GetFriendListRequest request = m_request = new GetFriendListRequest();
            request.OnCompletedCallback = _ => Data = request.Data;
            OnRequestStart?.Invoke(request);
            yield return request;
            if (request is not { IsSuccess: true, Data: not null })
            {
                yield return new WaitForRealTime(s_failureDelay);
                continue;
            }

            OnRequestFinished?.Invoke(request);
            while (!m_forcedUpdate)
                yield return null;
        }
    }
}
