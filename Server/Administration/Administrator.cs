using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>The one who may change everything. He exists only where the server was started with a name and a password for him.</summary>
public sealed class Administrator(ServerState state) : Store(state)
{
    /// <summary>Below the ids of players.</summary>
    public const int ID = 1;

    private readonly Lock m_gate = new();

    /// <summary>Each address has its own failures: whoever guesses must not shut out the one who could ban him.</summary>
    private readonly Allowance<IPAddress> m_failures = new(atOnce: 5, seconds: 12);

    /// <summary>Null for anybody else, and for him too where several failures have come from his address.</summary>
    public SessionData? LogIn(string? name, string? password, IPAddress from)
    {
        lock (m_gate)
        {
            if (State.Options.Administrator is not { } credentials || !m_failures.Allows(from))
                return null;
            if (IsSame(name, credentials.Name) & IsSame(password, credentials.Password))
                return State.Sessions.Open(ID);

            m_failures.TryTake(from);
            State.Log.Write($"A wrong administrator's name or password from {from}");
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
