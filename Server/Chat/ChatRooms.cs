using System.Collections.Concurrent;

namespace Server;

/// <summary>
/// The common room and those of the clans: who is in them, and what was said last. Time stamps rise strictly within a room, also over a
/// restart of the server, because by them a game tells what it has shown already.
/// </summary>
public sealed class ChatRooms : Store
{
    public const string COMMON = "common";

    /// <summary>The one common room, as the protocol names it.</summary>
    public const int COMMON_ID = 1;

    /// <summary>More than an hour of talk, so that nobody simulated says the same thing twice in one.</summary>
    private const int KEPT_LINES = 60;

    private const int LINES_FOR_JOINER = 30, AN_HOUR = 3600;

    /// <summary>So many connections may belong to one account. The oldest makes room for the next.</summary>
    private const int MOST_OF_ONE = 3;

    private readonly ConcurrentDictionary<ChatConnection, bool> m_present = new();
    private readonly List<ChatConnection> m_awaited = [], m_admitted = [];

    public ChatRooms(ServerState state) : base(state) => Database.Migrate("chat", """
        CREATE TABLE chat_lines (
            room TEXT NOT NULL, stamp INTEGER NOT NULL, sender INTEGER NOT NULL, name TEXT NOT NULL, title INTEGER NOT NULL,
            prefix TEXT NOT NULL, text TEXT NOT NULL, PRIMARY KEY (room, stamp)) WITHOUT ROWID
        """,

        // Once a name could hold a tag that no game shows, and look like another player's.
        "UPDATE chat_lines SET name = sender WHERE instr(name, '[/sen]')");

    /// <summary>Some lines at once, and then one a second.</summary>
    public Allowance<int> Allowance { get; } = new(atOnce: 5, seconds: 1);

    /// <summary>The same of all else that one may ask for: a few bytes have the server search its tables, or tell everybody.</summary>
    public Allowance<int> Errands { get; } = new(atOnce: 10, seconds: 1);

    public override void ForgetFuture() => Database.Execute("DELETE FROM chat_lines WHERE stamp > $1", State.Now + AN_HOUR);

    /// <summary>The rooms in which somebody would hear a line.</summary>
    public IEnumerable<string> Attended => m_present.Keys.SelectMany(member => member.Rooms).Distinct();

    public static string OfClan(int clanId) => $"clan {clanId}";

    public int CountIn(string room) => m_present.Keys.Count(member => member.Rooms.Contains(room));

    /// <summary>Sends him the room's last lines, and from then on each new one.</summary>
    public void Enter(ChatConnection member, string room) => Database.Transaction(() =>
    {
        foreach (ChatLine line in Latest(room).TakeLast(LINES_FOR_JOINER))
            member.Show(line, room);
        member.Rooms = [.. member.Rooms, room];
        m_present[member] = true;
        return 0;
    });

    /// <summary>Puts a player out of his clan's room.</summary>
    public void LeaveClan(int clientId)
    {
        foreach (ChatConnection member in m_present.Keys.Where(member => member.IsOf(clientId)))
            member.Rooms = [COMMON];
    }

    /// <summary>Ends all connections of a player who may no longer be here.</summary>
    public void SendAway(int clientId)
    {
        foreach (List<ChatConnection> list in (List<ChatConnection>[])[m_awaited, m_admitted])
        {
            List<ChatConnection> own;
            lock (list)
                own = list.FindAll(member => member.IsOf(clientId));
            own.ForEach(member => member.End());
        }
    }

    /// <summary>Somebody has named an account, and is to prove that it is his.</summary>
    public void Await(ChatConnection stranger)
    {
        lock (m_awaited)
            m_awaited.Add(stranger);
    }

    /// <summary>He has proven it.</summary>
    public void Admit(ChatConnection member, int clientId)
    {
        Remove(m_awaited, member);
        ChatConnection? oldest;
        lock (m_admitted)
        {
            m_admitted.Add(member);
            List<ChatConnection> own = m_admitted.FindAll(other => other.IsOf(clientId));
            oldest = own.Count > MOST_OF_ONE ? own[0] : null;
        }

        oldest?.End();
    }

    public void Leave(ChatConnection member)
    {
        m_present.TryRemove(member, out _);
        Remove(m_awaited, member);
        Remove(m_admitted, member);
    }

    /// <summary>The lines that are kept, oldest first.</summary>
    public List<ChatLine> Latest(string room) => Database.Query(
        "SELECT sender, name, title, prefix, text, stamp FROM chat_lines WHERE room = $1 ORDER BY stamp",
        row => new ChatLine(row.GetInt32(0), row.GetString(1), row.GetInt32(2), row.GetString(3), row.GetString(4), row.GetInt32(5)), room);

    /// <param name="time">When it was said. A line never comes before an earlier one.</param>
    public void Say(string room, KnownPlayer? sender, int senderId, string text, int time) => Database.Transaction(() =>
    {
        int stamp = Math.Max(time, Database.Number("SELECT stamp FROM chat_lines WHERE room = $1 ORDER BY stamp DESC LIMIT 1", room) + 1);
        PlayerInfo? card = sender?.Card;
        var line = new ChatLine(senderId, sender?.Name ?? $"{senderId}", card?.TitleId ?? -1, card?.NamePrefix ?? "", text, stamp);
        Database.Execute("INSERT INTO chat_lines VALUES ($1, $2, $3, $4, $5, $6, $7)",
            room, stamp, line.SenderId, line.SenderName, line.SenderTitleId, line.SenderPrefix, text);
        Database.Execute("""
            DELETE FROM chat_lines WHERE room = $1 AND stamp <=
                (SELECT stamp FROM chat_lines WHERE room = $1 ORDER BY stamp DESC LIMIT 1 OFFSET $2)
            """, room, KEPT_LINES);
        foreach (ChatConnection member in m_present.Keys.Where(member => member.Rooms.Contains(room)))
            member.Show(line, room);
        return 0;
    });

    /// <summary>Covers all that a player has said, on every screen.</summary>
    public void Blank(int clientId) => Database.Transaction(() =>
    {
        Database.Execute("UPDATE chat_lines SET text = $2 WHERE sender = $1", clientId, ChatClient.MutedPlayerStringReplace);
        Tell(ChatCommand.CL_CLEAR_MUTED_PLAYER_MESSAGES, fields => fields.Write(clientId));
        return 0;
    });

    /// <summary>Puts a player's new name over his old lines.</summary>
    public void Rename(int clientId, string name) => Database.Transaction(() =>
    {
        Database.Execute("UPDATE chat_lines SET name = $2 WHERE sender = $1", clientId, name);
        Tell(ChatCommand.CL_UPDATE_CHANGED_PLAYER_NAME, fields =>
        {
            fields.Write(clientId);
            fields.Write(name);
        });
        return 0;
    });

    private void Tell(ChatCommand command, Action<BinaryWriter> writeFields)
    {
        foreach (ChatConnection member in m_present.Keys)
            member.Send(command, writeFields);
    }

    private static void Remove(List<ChatConnection> list, ChatConnection member)
    {
        lock (list)
            list.Remove(member);
    }
}
