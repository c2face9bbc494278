namespace Game.Core;

// Taking the time from the server.
public sealed partial class TimeManager
{
    /// <summary>The seconds between two questions for the server's time.</summary>
    public static float s_timeSyncPeriod = 600;

    private static TaskBase? s_syncing;

    /// <summary>Asks the server once. Without an answer the clock stays as it is.</summary>
    public static IEnumerator SyncTime()
    {
        bool answered = RemoteWebService.instance == null;
        InfoServiceProxy.RemoteInstance.GetServerTime((time, code) =>
        {
            answered = true;
            if (code == ServerResponseCodes.OK)
                SetTime(time);
        });
        while (!answered)
            yield return null;
    }

    /// <summary>Asks at once.</summary>
    public static void ForceSync() => new DelegateTask(SyncTime()).Run();

    /// <summary>Asks again in every period from now on.</summary>
    public static void KeepInSync()
    {
        s_syncing?.Stop();
        s_syncing = new DelegateTask(SyncForEver()).Run();
    }

    private static IEnumerator SyncForEver()
    {
        while (true)
        {
            yield return new WaitForRealTime(s_timeSyncPeriod);
            yield return SyncTime();
        }
    }
}
