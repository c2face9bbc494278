using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// Makes what players get out of the sources, the changes of administrators and the date: at the start, at each midnight (UTC),
/// and whenever clock or sections have changed. A faulty configuration is reported, and the last good one stays in service.
/// </summary>
public sealed class Publisher : IDisposable
{
    private const int A_DAY = 24 * 3600;

    private static readonly ClientConfig s_unset = new();

    private readonly ServerState m_state;
    private readonly Lock m_gate = new();
    private readonly TaskCompletionSource m_tried = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly Lazy<ClientConfig> m_firstClient;
    private volatile Publication? m_current;
    private bool m_isClosed;

    public Publisher(ServerState state)
    {
        m_state = state;
        state.Database.Migrate("sections", "CREATE TABLE sections (name TEXT PRIMARY KEY, json TEXT NOT NULL)");
        m_firstClient = new Lazy<ClientConfig>(() =>
            GetChanges().ContainsKey(nameof(ClientConfig)) ? Read().Client : state.Options.Content.Result.Client);
    }

    private RevisionStore Revisions => m_state.Get<RevisionStore>();

    /// <summary>Ends when the first publication has been tried.</summary>
    public Task Ready => m_tried.Task;

    public bool IsReady => Ready.IsCompleted;

    /// <summary>For which day it was last tried, counted from 1970.</summary>
    public int Day { get; private set; }

    /// <summary>Waits for the first publication.</summary>
    public Publication Current
    {
        get
        {
            // That one needs the database, so whoever kept it meanwhile would wait for ever.
            if (!IsReady && m_state.Database.IsInTransaction)
                throw new NotReadyException(m_tried.Task);

            m_tried.Task.Wait();
            return m_current ?? throw new InvalidOperationException("There is no sound configuration to hand out");
        }
    }

    /// <summary>What a login brings. It needs no design tables, so the first players don't wait for them.</summary>
    public ClientConfig Client => m_current?.Content.Client ?? m_firstClient.Value;

    /// <summary>
    /// In letters. Names are read by whoever keeps the database too, and must not wait for the first configuration, which needs it.
    /// </summary>
    public int LongestName => (m_current?.Content.Client ?? s_unset).NameMaxLength;

    /// <returns>Null, or what is wrong with the configuration.</returns>
    public string? Publish() => Publish([]);

    /// <summary>Replaces what the sources say about a section, if the result is sound.</summary>
    /// <param name="json">As <see cref="GetSection"/> answers it. What it leaves out stays as in the sources.</param>
    /// <returns>Null, or what is wrong with it.</returns>
    public string? SetSection(string name, string json) => Publish((name, json));

    /// <summary>Does the same with several sections, all or none of them.</summary>
    public string? SetSections(IReadOnlyDictionary<string, string> texts) => Publish([.. texts.Select(text => (text.Key, text.Value))]);

    /// <summary>What administrators have changed so far, by section.</summary>
    public Dictionary<string, string> GetChanges() =>
        m_state.Database.Query("SELECT name, json FROM sections ORDER BY name", ReadRow).ToDictionary(row => row.Name, row => row.Json);

    /// <summary>A section as text, before the calendar has dated it; null when there is none of that name.</summary>
    public string? GetSection(string name) =>
        Read().Sections.FirstOrDefault(section => section.Name == name).Record is { } record ? SectionText.Write(record) : null;

    /// <summary>Waits for a publication that is running.</summary>
    public void Dispose()
    {
        lock (m_gate)
            m_isClosed = true;
    }

    private string? Publish(params (string Name, string Json)[] changes)
    {
        lock (m_gate)
        {
            if (m_isClosed)
                return "The server is closing";

            int now = m_state.Now;
            Day = now / A_DAY;
            try
            {
                Publication next = Make(Read(changes).Date(now));
                m_state.Database.Transaction(() => changes.Sum(change =>
                    m_state.Database.Execute("INSERT OR REPLACE INTO sections VALUES ($1, $2)", change.Name, change.Json)));
                Announce(m_current, m_current = next);
                return null;
            }
            catch (Exception error)
            {
                m_state.Log.Write($"The configuration is not published: {error}");
                return error.Message;
            }
            finally
            {
                m_tried.TrySetResult();
            }
        }
    }

    /// <summary>The sources, then what administrators have changed before, then the new changes.</summary>
    private RemoteContent Read(params (string Name, string Json)[] changes)
    {
        RemoteContent content = m_state.Options.Content.Result.ReadAgain();
        foreach ((string name, string json) in m_state.Database.Query("SELECT name, json FROM sections ORDER BY name", ReadRow))
        {
            // A later build may have renamed what an administrator once wrote. Its players do better without.
            if (Array.Exists(changes, change => change.Name == name))
                continue;
            if (FindFault(new RemoteContent(), name, json) is { } fault)
                m_state.Log.Write($"A changed section is left out: {fault}");
            else
                FindFault(content, name, json);
        }

        foreach ((string name, string json) in changes)
        {
            if (FindFault(content, name, json) is { } mistake)
                throw new FormatException(mistake);
        }

        return content;
    }

    private static (string Name, string Json) ReadRow(SqliteDataReader row) => (row.GetString(0), row.GetString(1));

    /// <summary>Lays the text over the section.</summary>
    private static string? FindFault(RemoteContent content, string name, string json)
    {
        var records = content.Sections.ToDictionary(section => section.Name, section => section.Record);
        if (!records.TryGetValue(name, out object? record))
            return $"There is no section \"{name}\"{ContentReport.Suggest(name, records.Keys)}";

        try
        {
            var report = new ContentReport();
            new DataReader(new Place(name), report).Fill(record, DataReader.ParseJson(Encoding.UTF8.GetBytes(json)));
            SectionText.Write(record);
            return report.errorCount == 0 ? null : string.Join('\n', report.lines);
        }
        catch (Exception error) when (error is JsonException or FormatException or InvalidOperationException)
        {
            return $"{name}: {error.Message}";
        }
    }

    private Publication Make(RemoteContent content)
    {
        content.General.NullCheck();
        content.Arena.NullCheck();
        return new Publication(
            content, Revisions.Publish(content.General), Revisions.Publish(content.Arena), Revisions.Publish(content.Titan));
    }

    private void Announce(Publication? last, Publication next)
    {
        if (last == null)
            return;
        if (!last.General.Bytes.AsSpan().SequenceEqual(next.General.Bytes))
            m_state.Inbox.Append(InboxStream.Common, new GeneralDataUpdateEvent());
        if (!last.Arena.Bytes.AsSpan().SequenceEqual(next.Arena.Bytes))
            m_state.Inbox.Append(InboxStream.Common, new ArenaConfigUpdateEvent());
    }
}
