using System.Diagnostics;
using System.Text;

namespace Game.Services;

/// <summary>
/// The front through which every feature reports what the player does. Events wait in a queue that survives a restart, and leave it one
/// by one for the analytics service. A report never stops the game: whatever goes wrong in one is logged, and the game goes on.
/// </summary>
public sealed partial class EventManager : EventManagerBase
{
    public const string VIP_STORE_PREFIX = "vip_store";

    private const int LAST_NEW_PLAYER_MISSION = 8496;
    private const int MAX_EVENTS = 1000;
    private const int s_maxRequests = 5;

    private static readonly WaitForRealTime s_updateRoutineCycle = new(1);

    private static EventManager? s_instance;

    private readonly Stopwatch m_resourcesTimer = new();
    private PersistentData m_persistentData = new();
    private State m_state;

    static EventManager() => App.reset += () => s_instance = null;

    private enum State { NotInit = 0, Init = 1, Shutdown = 2 }

    public static EventManager Instance => s_instance ??= new EventManager();

    /// <summary>Whether the player has yet to win the mission that ends the first steps. Some events tell of those only.</summary>
    public static bool CheckIfNewPlayer => HasWonLastNewPlayerMission == false;

    public bool IsInit => m_state == State.Init;

    public int EventCount => m_persistentData.Events.Count;

    /// <summary>The login has produced a valid session, so from now on events wait for a connection.</summary>
    public bool ClientAuthDone { get; set; }

    public string DeviceId { get; private set; } = "";
    public string DeviceModel { get; private set; } = "";
    public string OperatingSystem { get; private set; } = "";

    /// <summary>False on the server, in the builder and on worker threads, where items and ships are made too.</summary>
    private static bool IsReporting => GameCore.IsInGame && App.onMainThread;

    /// <summary>Null without a player.</summary>
    private static bool? HasWonLastNewPlayerMission =>
        PlayerData.WorkingCopy?.IsMissionComplete(MissionData.Get(LAST_NEW_PLAYER_MISSION), MissionDifficulty.Normal);

    /// <summary>An unhandled exception ends the game: saves what is queued, and sends nothing but the news of it.</summary>
    public static void ShutdownOnException(string message)
    {
        if (!Instance.IsInit)
            return;

        Instance.Save();
        Instance.RemoveAll();
        SendGameError("exception", message);
        Instance.RoutineStep();
        Instance.m_state = State.Shutdown;
    }

    /// <summary>"SingleRaid" becomes "single_raid".</summary>
    public static string ToLowerCaseWithUnderscores(string text)
    {
        var result = new StringBuilder();
        foreach (char letter in text)
        {
            if (char.IsUpper(letter) && result.Length > 0)
                result.Append('_');
            result.Append(char.ToLowerInvariant(letter));
        }

        return result.ToString();
    }

    /// <summary>Takes up the queue of the last run, which replaces all that was sent until now.</summary>
    public void Init()
    {
        if (m_state != State.NotInit)
            return;

        m_persistentData = LocalData.Load<PersistentData>(LocalData.TAnalyticsDataFile) ?? new PersistentData();
        m_state = State.Init;
        m_resourcesTimer.Start();
        DeviceId = Device.id;
        DeviceModel = Device.model;
        OperatingSystem = Device.os;
        new SendingTask(this).Run();
    }

    public override void Send(Event evt)
    {
        if (m_state == State.Shutdown || !IsReporting)
            return;

        m_persistentData.Events.Add(evt);

        // Without a way to the service the queue would grow for ever.
        if (EventCount > MAX_EVENTS)
        {
            m_persistentData.Events[0].Stop();
            m_persistentData.Events.RemoveAt(0);
        }
    }

    public int GetNextEventId() => m_persistentData.NextId++;

    /// <summary>Holds an event whose outcome is still open, until <see cref="Take"/>.</summary>
    public void Store(Event? evt, int id)
    {
        if (evt != null && id >= 0)
            m_persistentData.EventsById[id] = evt;
    }

    public Event? Take(int id) => m_persistentData.EventsById.Remove(id, out Event? evt) ? evt : null;

    public void RemoveAll()
    {
        foreach (Event evt in m_persistentData.Events.Concat(m_persistentData.EventsById.Values))
            evt.Stop();
        m_persistentData.Events.Clear();
        m_persistentData.EventsById.Clear();
    }

    public void Save()
    {
        if (!IsInit)
            return;

        m_persistentData.Events.RemoveAll(evt => evt.IsDone);
        LocalData.Save(m_persistentData, LocalData.TAnalyticsDataFile);
    }

    public void Shutdown()
    {
        if (!IsInit)
            return;

        Save();
        m_state = State.Shutdown;
    }

    public void RoutineStep()
    {
        if (GameConfig.Current.analyticsResourcesEventTime is > 0 and var seconds &&
            m_resourcesTimer.ElapsedMilliseconds / 1000.0 > seconds)
        {
            m_resourcesTimer.Restart();
            SendResources();
        }

        List<Event> events = m_persistentData.Events;
        for (int i = 0; i < Math.Min(events.Count, s_maxRequests);)
        {
            if (events[i].IsDone)
            {
                events.RemoveAt(i);
                continue;
            }

            if (events[i].IsIdle && TAConfig.Instance.HasKey)
                events[i].Send();
            i++;
        }
    }

    /// <summary>Makes an event and queues it, unless <paramref name="fill"/> answers null.</summary>
    private static void Report(string eventId, Func<EventBuilder, EventBuilder?> fill) => Guard(eventId, () =>
    {
        if (fill(EventBuilder.Create(eventId)) is { } report)
            Instance.Send(report);
    });

    /// <summary>Reports the first steps of a new player.</summary>
    private static void ReportNewPlayer(string eventId, Func<EventBuilder, EventBuilder> fill) =>
        Report(eventId, report => CheckIfNewPlayer ? fill(report) : null);

    /// <summary>Makes an event for a caller who sends it later. After an error it is what was made until then.</summary>
    internal static EventBuilder Build(string eventId, Action<EventBuilder> fill)
    {
        var report = new EventBuilder();
        Guard(eventId, () => fill(report = EventBuilder.Create(eventId)));
        return report;
    }

    private static void Guard(string eventId, Action make)
    {
        if (!IsReporting)
            return;

        try
        {
            make();
        }
        catch (Exception error)
        {
            KzLog.Error($"The event {eventId} can't be made: {error}");
        }
    }

    private sealed class SendingTask(EventManager owner) : WatchTask
    {
        protected override IEnumerator Watch()
        {
            while (owner.IsInit)
            {
                owner.RoutineStep();
                yield return s_updateRoutineCycle;
            }
        }
    }

    /// <summary>What outlives the run.</summary>
    public sealed class PersistentData
    {
        /// <summary>The oldest first.</summary>
        [Member(1)] public List<Event> Events { get; set; } = [];

        [Member(2)] public Dictionary<int, Event> EventsById { get; set; } = [];
        [Member(3)] public int NextId { get; set; }
    }
}
