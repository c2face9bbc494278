using System.Text;

namespace Game.Services;

/// <summary>
/// Tells the channel which milestones the player reaches, each as a short code. A code waits in a queue of files until it has arrived.
/// When the core was started directly there is no channel, and nothing is told.
/// </summary>
public static partial class GatelineReportingAnalyticsController
{
    private const string PATH = "msg/p", DAILY_PREFERENCE = "AET_";

    private static readonly WaitForRealTime s_failedRequestDelay = new(10), s_checkDelay = new(1);

    private static ReportQueue? s_failed, s_pending;

    static GatelineReportingAnalyticsController() => App.reset += () =>
    {
        s_failed = null;
        s_pending = null;
    };

    private static string FailedEventsPath => Path.Combine(GameCore.PersistentDataPath, "FailedEvents");
    private static string PendingEventsPath => Path.Combine(GameCore.PersistentDataPath, "PendingEvents");

    /// <summary>Null while there is nobody to tell.</summary>
    private static string? GatelineReportingURI =>
        ReportConfig.Instance.GetAddress(ReportConfig.Instance.MilestonesAddress) is { } address ? address + PATH : null;

    /// <summary>Sends again what an earlier run could not.</summary>
    public static void Init()
    {
        try
        {
            s_failed = new ReportQueue(FailedEventsPath);
            s_pending = new ReportQueue(PendingEventsPath);
            s_failed.InitEventsQueue();
            s_pending.InitEventsQueue();
            Run(ResendPendingThenFailed(s_pending, s_failed));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"[Analytics] Failed to initialize failed / pending events, error: {error.Message}");
        }
    }

    /// <param name="dailyEventType">Any but <c>None</c> goes out once a day.</param>
    public static void SendEvent(string eventID, GatelineReportingDailyEventTypes dailyEventType)
    {
        if (GatelineController.Instance == null)
            return;

        bool isDaily = dailyEventType != GatelineReportingDailyEventTypes.None;
        string preference = $"{DAILY_PREFERENCE}{(int)dailyEventType}";
        int today = TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDateTime.Date);
        if (isDaily && Prefs.Get(preference, -1) == today)
            return;

        KzLog.Info($"[Analytics] EventID: {eventID}, daily event type: {dailyEventType}");
        Run(Send(eventID));
        if (isDaily)
            Prefs.Set(preference, today);
    }

    private static void Run(IEnumerator routine) => DelegateTask.Run(routine);

    private static IEnumerator Send(string eventID)
    {
        int id = s_pending?.QueueEvent(eventID) ?? -1;
        var post = new Post(eventID);
        yield return post.Routine();
        if (id != -1)
            s_pending?.RemoveEventFromQueue(id);
        if (post.Error == null)
            yield break;

        KzLog.Info($"[Analytics] Failed to send analytics event {eventID}, error: {post.Error}");
        s_failed?.QueueEvent(eventID);
    }

    private static IEnumerator ResendPendingThenFailed(ReportQueue pending, ReportQueue failed)
    {
        foreach (int id in pending.Ids)
        {
            while (pending.TryGet(id, out QueuedEventData data))
            {
                var post = new Post(data.EventID);
                yield return post.Routine();
                if (post.Error == null)
                    pending.RemoveEventFromQueue(id);
                yield return post.Error == null ? null : s_failedRequestDelay;
            }
        }

        // For the rest of the run. One that fails holds up those behind it.
        while (true)
        {
            if (failed.Count == 0)
            {
                yield return s_checkDelay;
                continue;
            }

            QueuedEventData first = failed.First;
            var post = new Post(first.EventID);
            yield return post.Routine();
            if (post.Error == null)
                failed.RemoveEventFromQueue(first.ID);
            yield return post.Error == null ? null : s_failedRequestDelay;
        }
    }

    /// <summary>One attempt. It waits for a service to post to, which costs nothing but time.</summary>
    private sealed class Post(string eventID)
    {
        /// <summary>Null when the code has arrived.</summary>
        public string? Error { get; private set; }

        public IEnumerator Routine()
        {
            yield return Wait.While(() => GatelineReportingURI == null);
            (string, string)[] form =
            [
                ("product_code", GatelineController.ProductCode), ("device_id", Device.id),
                ("channel_code", GatelineController.ChannelType),
                ("eventCode", eventID),
            ];
            string body = string.Join('&', form.Select(field => $"{field.Item1}={Uri.EscapeDataString(field.Item2)}"));
            var request = new TransferRequest(GatelineReportingURI!) { Body = Encoding.ASCII.GetBytes(body) };
            request.Headers.Add(("Content-Type", "application/x-www-form-urlencoded"));
            var answer = new FleetwebResponse(request);
            yield return answer;
            Error = answer.error?.Message ?? (answer.statusCode is >= 200 and < 300 ? null : $"status {answer.statusCode}");
        }
    }
}
