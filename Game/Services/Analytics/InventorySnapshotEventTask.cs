/*
 * Sends both snapshots as soon as it runs, then checks at short intervals whether the period is
 * over or the session is a new one.
 */
namespace Game.Services;

/// <summary>Reports the player's ships and items now and then, and at the beginning of each session.</summary>
public sealed class InventorySnapshotEventTask : WatchTask
{
    private static readonly WaitForRealTime s_checkDelay = new(5);

    private static TaskBase? m_task;

    static InventorySnapshotEventTask() => App.reset += () => m_task = null;

    public static void Start()
    {
        AccountScope.OnEnd(static () => m_task?.Stop());
        // Stopping the former task first keeps a second Start from doubling the reports.
        m_task?.Stop();
        m_task = new InventorySnapshotEventTask().Run();
    }

    protected override IEnumerator Watch()
    {
        // A negative period counts as 0, which makes a snapshot due as soon as the clock has moved
        // on.
        int period = Math.Max(GeneralData.Current.RemoteConfig.TA_ShipSnapshotEventPeriod, 0);
        while (true)
        {
            EventManager.SendShipsSnapshot();
            EventManager.SendInventorySnapshot();
            int time = TimeManager.CurrentTimeGMT0;
            string session = SessionId;
            // With a period of 60 and a snapshot at 1000, the wait lasts through 1060 and ends at
            // the first check from 1061 on. A lost session, with its empty id, doesn't cut it
            // short, but a different id does, even if there was none before.
            do
            {
                yield return s_checkDelay;
            }
            while (TimeManager.CurrentTimeGMT0 <= time + period && (SessionId.Length == 0 || SessionId == session));
        }
    }

    private static string SessionId => GameCore.Instance?.Session?.SessionId ?? "";
}
