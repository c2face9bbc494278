using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>The one who may change everything. He exists only where the server was started with a name and a password for him.</summary>
public sealed class Administrator(ServerState state) : Store(state)
{
    /// <summary>Below the ids of players.</summary>
    public const int ID = 1;

    private const int MAX_FAILURES = 5;
    private const int PAUSE = 60_000;

    private readonly Lock m_gate = new();
    private int m_failures;
    private long m_pauseEnds;

    /// <summary>Null for anybody else, and for him too during the pause that follows several failures.</summary>
    public SessionData? LogIn(string? name, string? password)
    {
        lock (m_gate)
        {
            if (State.Options.Administrator is not { } credentials || Environment.TickCount64 < m_pauseEnds)
                return null;
            if (IsSame(name, credentials.Name) & IsSame(password, credentials.Password))
            {
                m_failures = 0;
                return State.Sessions.Open(ID);
            }

            State.Log.Write("A wrong administrator's name or password");
            if (++m_failures == MAX_FAILURES)
            {
                m_failures = 0;
                m_pauseEnds = Environment.TickCount64 + PAUSE;
            }
            return null;
        }
    }

    /// <summary>Takes equally long wherever the texts differ.</summary>
    private static bool IsSame(string? text, string expected) =>
        CryptographicOperations.FixedTimeEquals(Digest(text ?? ""), Digest(expected));

    private static byte[] Digest(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));
}

/// <summary>
/// Marks a service that only the administrator may call. It also answers during maintenance, which he must be able to end.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ForAdministratorAttribute : Attribute;
