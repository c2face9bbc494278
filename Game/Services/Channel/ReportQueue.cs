using System.Globalization;

namespace Game.Services;

/// <summary>One code on its way to the channel.</summary>
public readonly record struct QueuedEventData(int ID, string EventID);

/// <summary>
/// Codes that have not arrived yet, the oldest first. Each lies in a small file named by its number, so that it outlives the run.
/// Files with other names are none of the queue's business.
/// </summary>
internal sealed class ReportQueue(string path)
{
    public const int MaxQueuedEvents = 1024;

    private const int LAST_ID = int.MaxValue - 1;

    private readonly OrderedDictionary<int, QueuedEventData> m_events = [];
    private int m_nextEventID = 1;

    public int Count => m_events.Count;
    public QueuedEventData First => m_events.GetAt(0).Value;
    public List<int> Ids => [.. m_events.Keys];

    public bool TryGet(int id, out QueuedEventData data) => m_events.TryGetValue(id, out data);

    /// <summary>Takes up what the last run has left.</summary>
    public void InitEventsQueue()
    {
        m_events.Clear();
        m_nextEventID = 1;
        IEnumerable<int> ids = Directory.GetFiles(SafeFile.Folder(path)).Select(Path.GetFileName)
            .Select(name => int.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out int id) && NameOf(id) == name ? id : 0)
            .Where(id => id > 0);
        foreach (int id in ids.Order())
        {
            m_events[id] = new QueuedEventData(id, File.ReadAllText(PathOf(id)));
            m_nextEventID = Next(id);
        }

        SkipTakenIDs();
    }

    /// <returns>The code's number in this queue.</returns>
    public int QueueEvent(string eventID)
    {
        var data = new QueuedEventData(m_nextEventID, eventID);
        m_events[data.ID] = data;
        SkipTakenIDs();
        Attempt("save", data.ID, () => File.WriteAllText(PathOf(data.ID), eventID));
        if (m_events.Count >= MaxQueuedEvents)
            RemoveEventFromQueue(First.ID);
        return data.ID;
    }

    public void RemoveEventFromQueue(int id)
    {
        m_events.Remove(id);
        if (m_events.Count == 0)
            m_nextEventID = 1;
        Attempt("delete", id, () => File.Delete(PathOf(id)));
    }

    private static int Next(int id) => id >= LAST_ID ? 1 : id + 1;

    private static string NameOf(int id) => id.ToString(CultureInfo.InvariantCulture);

    private string PathOf(int id) => Path.Combine(path, NameOf(id));

    /// <summary>Behind the highest number the count begins anew, where older codes may still wait.</summary>
    private void SkipTakenIDs()
    {
        while (m_events.ContainsKey(m_nextEventID))
            m_nextEventID = Next(m_nextEventID);
    }

    /// <summary>A disk that is full costs the file, not the report.</summary>
    private void Attempt(string what, int id, Action action)
    {
        try
        {
            action();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"[Analytics] Failed to {what} event file {PathOf(id)}, error: {error.Message}");
        }
    }
}
