namespace Game.Net;

/// <summary>
/// The game's mailbox with the server: every few seconds it fetches what the server has for the player, and posts what the player has
/// for the server. What waits to be posted, and how far each stream has been read, stand in the player's record.
/// </summary>
public sealed partial class InboxManager
{
    public static float s_defaultCheckCycle = 10;

    private const float EXPECTING_CHECK_CYCLE = 0.5f;

    private readonly List<EventDataBase> m_eventsBeingHandled = [];
    private float m_checkCycle = s_defaultCheckCycle;
    private float m_countToResetCheckCycle;
    private float m_checkCycleResetCounter;
    private float m_timeLeft;
    private bool m_syncNeeded, m_syncLock, m_getLock, m_postLock;

    /// <summary>How often the server has told what it has for the player.</summary>
    public int AnswerCount { get; private set; }

    /// <summary>The records that the server has not taken yet, in the order in which they were added.</summary>
    public static List<EventDataBase> buffer
    {
        get
        {
            if (!DataSync.IsInit || PlayerData.WorkingCopy is not { } player)
                return [];
            if (player.EventBuffer is { } waiting)
                return waiting;

            EventManager.SendGameError("WorkingCopyError", "workingCopy.EventBuffer is null!");
            return [];
        }
    }

    /// <summary>Keeps a record of the client until the server has taken it, and answers its id.</summary>
    public static string AddEvent(EventDataBase evt)
    {
        evt.SenderId = PlayerSession.ClientId;
        evt.PostTime = TimeManager.CurrentTimeGMT0;
        PlayerData.Current.EventBuffer.Add(evt);
        string id = evt.GenerateId();
        DataSync.CommitAll();
        return id;
    }

    /// <summary>Sends a letter to another player, and keeps it with the player's own mail.</summary>
    public static void SendMessage(PlayerMessage message)
    {
        AddEvent(message);
        PlayerData.Current.AddToMail(message);
        PlayerData.Current.BackupMailToLocal();
    }

    /// <summary>Whether a record of just this type, not of one derived from it, waits to be posted.</summary>
    public static bool HasEvent(Type type) => buffer.Exists(evt => evt.GetType() == type);

    /// <summary>
    /// Ends when the server has told all that it has for the player now. While there is no connection it waits for one, and without a
    /// session there is nothing to wait for.
    /// </summary>
    public static IEnumerator CatchUp()
    {
        InboxManager? asked = null;
        for (int due = 0; GameCore.Instance?.Session?.InboxManager is { } inbox && (inbox != asked || inbox.AnswerCount < due);)
        {
            if (inbox != asked)
            {
                // An answer that is on its way already may lack the latest.
                due = inbox.AnswerCount + (inbox.m_getLock ? 2 : 1);
                inbox.SetCheckCycle(EXPECTING_CHECK_CYCLE, 20);
                inbox.ForceSync();
                asked = inbox;
            }

            yield return null;
        }
    }

    /// <summary>Asks the server at the next step, instead of when it is time.</summary>
    public void ForceSync() => m_timeLeft = 0;

    /// <summary>Asks more often, because an answer is expected: at the latest in that many seconds, and then so many times.</summary>
    public void SetCheckCycle(float time, float times)
    {
        m_checkCycle = time;
        m_countToResetCheckCycle = times;
        m_timeLeft = Math.Min(m_timeLeft, time);
    }

    public void ResetCheckCycle() => m_checkCycle = s_defaultCheckCycle;

    /// <summary>Forgets what is under way, so that it is asked and posted again.</summary>
    public void Clear()
    {
        m_getLock = m_postLock = false;
        m_eventsBeingHandled.Clear();
    }

    public void Update(float deltaTime)
    {
        m_timeLeft -= deltaTime;
        if (m_timeLeft > 0 || !GameCore.IsOnline || PlayerData.WorkingCopy == null || DataSync.IsAnyLock)
            return;

        if (m_checkCycle != s_defaultCheckCycle && ++m_checkCycleResetCounter > m_countToResetCheckCycle)
        {
            m_checkCycle = s_defaultCheckCycle;
            m_checkCycleResetCounter = 0;
        }
        m_timeLeft = m_checkCycle;

        if (m_syncNeeded)
        {
            SyncInbox();
            return;
        }

        GetEvents();
        PostEvents();
    }

    private void GetEvents()
    {
        if (m_getLock)
            return;

        m_getLock = true;
        PlayerData reader = PlayerData.Current;
        int own = reader.InboxCounter;
        int common = reader.CommonInboxCounter;
        int platform = reader.PlatformInboxCounter;
        InboxServiceProxy.RemoteInstance.GetEvents(own, common, platform, (pack, status) =>
        {
            // Another copy of the record may have read less, and would miss what lies between.
            if (PlayerData.WorkingCopy == reader)
                GetEventsCallback(pack, status);
            else
                m_getLock = false;
        });
    }

    private void GetEventsCallback(EventsPack? pack, ServerResponseCodes status)
    {
        m_getLock = false;
        if (status is ServerResponseCodes.OK or ServerResponseCodes.NoData)
            AnswerCount++;
        if (!DataSync.IsInit || PlayerData.WorkingCopy is not { } player || status == ServerResponseCodes.NoData)
            return;

        if (status == ServerResponseCodes.LogicError)
        {
            KzLog.Error("Get stored events error: client thinks he's got more msgs than he actually does");
            m_syncNeeded = true;
        }
        else if (status != ServerResponseCodes.OK)
        {
            KzLog.Warning($"Get stored events status: {status}");
        }
        else if (pack != null)
        {
            HandleEvents(pack.CommonEvents, player.CommonInboxCounter, id => player.CommonInboxCounter = id);
            HandleEvents(pack.PrivateEvents, player.InboxCounter, id => player.InboxCounter = id);
            HandleEvents(pack.PlatformEvents, player.PlatformInboxCounter, id => player.PlatformInboxCounter = id);
        }
    }

    /// <summary>
    /// Hands on what the stream's counter has not passed yet. It moves before each record takes effect, so that whatever saves the player's
    /// record meanwhile saves both, and a record that fails is not fetched for ever.
    /// </summary>
    private static void HandleEvents(List<EventDataBase>? events, int counter, Action<int> setCounter)
    {
        List<EventDataBase> news = [.. (events ?? []).OfType<EventDataBase>().Where(evt => evt.InboxId > counter)];
        OnPopStoredEvents(news, evt => setCounter(counter = Math.Max(counter, evt.InboxId)));
    }

    private void PostEvents()
    {
        if (m_postLock)
            return;

        // By id: after the record has been read again, the buffer holds other objects.
        List<EventDataBase> posted = buffer.FindAll(evt => !m_eventsBeingHandled.Exists(handled => handled.Id == evt.Id));
        if (posted.Count == 0)
            return;

        m_postLock = true;
        m_eventsBeingHandled.AddRange(posted);
        posted.ForEach(evt => KzLog.Info($"Event sent to server: {evt.GetType().Name}"));
        InboxServiceProxy.RemoteInstance.PostEvents(posted, status =>
        {
            m_postLock = false;
            posted.ForEach(evt => FinishPost(evt, status));
        });
    }

    private void FinishPost(EventDataBase evt, ServerResponseCodes status)
    {
        m_eventsBeingHandled.Remove(evt);
        switch (status)
        {
            case ServerResponseCodes.OK:
                buffer.RemoveAll(waiting => waiting.Id == evt.Id);
                KzLog.Info($"Event handled OK: {evt.GetType().Name}");
                if (evt is ClanBossBuffMessage)
                    ClanBossStateObserverTask.ForceUpdate();
                else if (evt is ClanWarAddSupplyMessage or ClanWarKillMessage)
                    ClanWarStateObserverTask.HearOfChange();
                break;
            case ServerResponseCodes.LogicError:
                KzLog.Error("Post events error: client thinks he's better sender than he actually is");
                m_syncNeeded = true;
                break;
            default:
                KzLog.Warning($"Post events status: {status}");
                break;
        }
    }

    /// <summary>Learns from the server how far the private stream has been read. The other two can't be repaired.</summary>
    private void SyncInbox()
    {
        if (m_syncLock)
            return;

        m_syncLock = true;
        InboxServiceProxy.RemoteInstance.GetReceivedIndex((index, status) =>
        {
            m_syncLock = false;
            if (status != ServerResponseCodes.OK || PlayerData.WorkingCopy is not { } player)
                return;

            player.InboxCounter = index;
            m_syncNeeded = false;
        });
    }
}
