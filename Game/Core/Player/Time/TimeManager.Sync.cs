namespace Game.Core;

// Taking the time from the server.
public sealed partial class TimeManager
{
    /// <summary>A stopped server refuses at once: without a pause there would be a request in every frame.</summary>
    private const double SECONDS_AFTER_FAILURE = 1;

    /// <summary>The seconds between two questions for the server's time.</summary>
    public static float s_timeSyncPeriod = 600;

    private static TimeManager? s_instance;
    private static bool s_isForced;
    private static double s_nextRequest;

    /// <summary>A request for the time is on its way.</summary>
    public static bool IsProcessing { get; private set; }

    private static bool IsSyncDue => Time.real >= s_nextRequest && (s_isForced || Time.real - (s_mark?.RealTime ?? 0) > s_timeSyncPeriod);

    /// <summary>From now on the time is asked for whenever it is due.</summary>
    public static void Init()
    {
        if (s_instance == null)
            s_instance = new SceneObject(nameof(TimeManager)) { keep = true }.Add<TimeManager>();
        s_instance.enabled = true;
    }

    /// <summary>Asks at once, and then not again until <see cref="Init"/>: before the login nobody waits for a better time.</summary>
    public static void SyncOnce()
    {
        Init();
        ForceSync();
        SyncTime();
        s_instance!.enabled = false;
    }

    /// <summary>Has the next frame ask for the time, and every later one until there is an answer.</summary>
    public static void ForceSync() => s_isForced = true;

    /// <summary>Asks, unless a request is on its way. Without an answer the clock goes on as it does.</summary>
    public static void SyncTime()
    {
        if (IsProcessing || RemoteWebService.instance == null)
            return;

        IsProcessing = true;
        InfoServiceProxy.RemoteInstance.GetServerTime((time, code) =>
        {
            IsProcessing = false;
            if (code == ServerResponseCodes.OK)
                SetTime(time);
            else
                s_nextRequest = Time.real + SECONDS_AFTER_FAILURE;
        });
    }

    protected override void OnFrame()
    {
        // A game without a server keeps the time that it began with.
        if (RemoteWebService.instance != null && IsSyncDue)
            SyncTime();
        else if (IsCorrect && DataSync.IsInit && PlayerData.WorkingCopy is { } player)
            player.MaxTimeGMT0 = Math.Max(player.MaxTimeGMT0, CurrentTimeGMT0);
    }
}
