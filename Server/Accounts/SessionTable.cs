namespace Server;

/// <summary>One login of an account.</summary>
public sealed record Session(int ClientId, byte[] Key);

/// <summary>The open challenges and the sessions. They live in memory: a client whose session is unknown logs in again unnoticed.</summary>
/// <param name="now">The server's clock.</param>
public sealed class SessionTable(Func<int> now)
{
    private const int CHALLENGE_SECONDS = 60, OPEN_CHALLENGES = 50;

    // Calls that were under way during a new login would otherwise be told to log in once more.
    private const int GRACE_SECONDS = 60;

    private readonly Lock m_gate = new();
    private readonly Dictionary<int, Queue<(byte[] Bytes, int End)>> m_challenges = [];
    private readonly Dictionary<string, (Session Session, int End)> m_sessions = [];
    private readonly Dictionary<int, (string Current, string? Previous)> m_idsByClient = [];

    /// <summary>
    /// Draws a challenge. Those before it stay open for a while: anybody may ask in an account's name, and must not spoil its owner's
    /// login.
    /// </summary>
    public byte[] Challenge(int clientId)
    {
        byte[] challenge = SecurityUtils.GenerateBytes(SecurityUtils.CHALLANGE_SIZE);
        lock (m_gate)
        {
            if (!m_challenges.TryGetValue(clientId, out Queue<(byte[], int)>? open))
                m_challenges[clientId] = open = new();
            if (open.Count == OPEN_CHALLENGES)
                open.Dequeue();
            open.Enqueue((challenge, now() + CHALLENGE_SECONDS));
        }

        return challenge;
    }

    /// <summary>Whether the response answers an open challenge. That one is used up; a wrong response uses none.</summary>
    public bool TakeResponse(int clientId, byte[] key, byte[]? response)
    {
        lock (m_gate)
        {
            if (!m_challenges.TryGetValue(clientId, out Queue<(byte[] Bytes, int End)>? open))
                return false;

            byte[]? answered = open.FirstOrDefault(
                challenge => now() <= challenge.End
                    && SecurityUtils.CmpHash(response, SecurityUtils.CalculateHash(key, challenge.Bytes))).Bytes;
            if (answered == null)
                return false;

            m_challenges[clientId] = new(open.Where(challenge => challenge.Bytes != answered));
            return true;
        }
    }

    public SessionData Open(int clientId)
    {
        byte[] key = SecurityUtils.GenerateBytes(SecurityUtils.SESSION_KEY_SIZE),
            id = SecurityUtils.GenerateBytes(SecurityUtils.SESSION_ID_SIZE);
        string text = Convert.ToBase64String(id);
        lock (m_gate)
        {
            if (m_idsByClient.TryGetValue(clientId, out var earlier))
            {
                m_sessions.Remove(earlier.Previous ?? "");
                m_sessions[earlier.Current] = (m_sessions[earlier.Current].Session, now() + GRACE_SECONDS);
            }

            m_idsByClient[clientId] = (text, earlier.Current);
            m_sessions[text] = (new Session(clientId, key), int.MaxValue);
        }

        return new SessionData { Key = key, Id = id, LoginTime = now() };
    }

    public Session? Find(string id)
    {
        lock (m_gate)
            return m_sessions.TryGetValue(id, out var entry) && now() <= entry.End ? entry.Session : null;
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
}
