using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Server;

/// <summary>One login of an account.</summary>
/// <param name="IsBound">Nobody knows its key who hasn't the account's.</param>
public sealed record Session(int ClientId, byte[] Key, bool IsBound);

/// <summary>Challenges and sessions. They live in memory: a client whose session is unknown logs in again unnoticed.</summary>
/// <param name="now">The server's clock.</param>
public sealed class SessionTable(Func<int> now)
{
    /// <summary>Several for each second, so that two games that log in at once hardly ever get the same.</summary>
    private const long CHALLENGES_A_SECOND = 4;

    private const int CHALLENGE_SECONDS = 60;

    // Calls that were under way during a new login would otherwise be told to log in once more.
    private const int GRACE_SECONDS = 60;

    private readonly Lock m_gate = new();
    private readonly byte[] m_secret = SecurityUtils.GenerateBytes(SecurityUtils.KEY_SIZE);
    private readonly HashSet<(int ClientId, long Number)> m_answered = [];
    private readonly Dictionary<string, (Session Session, int End)> m_sessions = [];
    private readonly Dictionary<int, (string Current, string? Previous)> m_idsByClient = [];

    /// <summary>
    /// A challenge for one login. Anybody may ask in an account's name, however often, and neither costs room nor spoils its owner's login:
    /// the challenges of each second follow from the secret, and only one that was answered is remembered.
    /// </summary>
    public byte[] Challenge(int clientId)
    {
        long number = now() * CHALLENGES_A_SECOND + Random.Shared.Next((int)CHALLENGES_A_SECOND);
        lock (m_gate)
        {
            while (m_answered.Contains((clientId, number)))
                number++;
        }

        return Derive(clientId, number);
    }

    /// <summary>Whether the response answers a challenge of the last minute. That one is used up; a wrong response uses none.</summary>
    public bool TakeResponse(int clientId, byte[] key, byte[]? response)
    {
        long first = (now() - CHALLENGE_SECONDS) * CHALLENGES_A_SECOND, end = (now() + 1) * CHALLENGES_A_SECOND;
        for (long number = first; number < end || IsAnswered(clientId, number - 1); number++)
        {
            if (SecurityUtils.CmpHash(response, SecurityUtils.CalculateHash(key, Derive(clientId, number))))
                return Use(clientId, number, first);
        }

        return false;
    }

    /// <param name="accountKey">What the session is bound to; null for an open one.</param>
    public SessionData Open(int clientId, byte[]? accountKey = null)
    {
        byte[] key = SecurityUtils.GenerateBytes(SecurityUtils.SESSION_KEY_SIZE),
            id = SecurityUtils.GenerateBytes(SecurityUtils.SESSION_ID_SIZE);
        string text = Convert.ToBase64String(id);
        lock (m_gate)
        {
            if (m_idsByClient.TryGetValue(clientId, out (string Current, string? Previous) earlier))
            {
                m_sessions.Remove(earlier.Previous ?? "");
                m_sessions[earlier.Current] = (m_sessions[earlier.Current].Session, now() + GRACE_SECONDS);
            }

            m_idsByClient[clientId] = (text, earlier.Current);
            byte[] counting = accountKey == null ? key : SecurityUtils.Bind(key, accountKey);
            m_sessions[text] = (new Session(clientId, counting, IsBound: accountKey != null), int.MaxValue);
        }

        return new SessionData { Key = key, Id = id, LoginTime = now(), IsBound = accountKey != null };
    }

    public Session? Find(string id)
    {
        lock (m_gate)
            return m_sessions.TryGetValue(id, out (Session Session, int End) entry) && now() <= entry.End ? entry.Session : null;
    }

    /// <summary>The player's latest login since the server's start; null before that.</summary>
    public Session? FindLatest(int clientId)
    {
        lock (m_gate)
            return m_idsByClient.TryGetValue(clientId, out (string Current, string? Previous) ids) ? m_sessions[ids.Current].Session : null;
    }

    /// <summary>Has a player log in again.</summary>
    public void Forget(int clientId)
    {
        lock (m_gate)
        {
            if (m_idsByClient.Remove(clientId, out (string Current, string? Previous) ids))
            {
                m_sessions.Remove(ids.Current);
                m_sessions.Remove(ids.Previous ?? "");
            }
        }
    }

    public void ForgetAll()
    {
        lock (m_gate)
        {
            m_sessions.Clear();
            m_idsByClient.Clear();
        }
    }

    private byte[] Derive(int clientId, long number)
    {
        Span<byte> text = stackalloc byte[sizeof(int) + sizeof(long)];
        BinaryPrimitives.WriteInt32LittleEndian(text, clientId);
        BinaryPrimitives.WriteInt64LittleEndian(text[sizeof(int)..], number);
        return HMACSHA256.HashData(m_secret, text)[..SecurityUtils.CHALLANGE_SIZE];
    }

    private bool IsAnswered(int clientId, long number)
    {
        lock (m_gate)
            return m_answered.Contains((clientId, number));
    }

    private bool Use(int clientId, long number, long oldest)
    {
        lock (m_gate)
        {
            m_answered.RemoveWhere(answered => answered.Number < oldest);
            return m_answered.Add((clientId, number));
        }
    }
}
