using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>
/// Who may come in, and who stays. Each connection takes one of the files that the system allows to a process, so when there are many, one
/// makes room for the next: first one of somebody who has far too many, and then one of somebody who was never invited.
/// </summary>
/// <param name="word">All paths begin with it. Null where nobody else can reach the server.</param>
public sealed class Door(string? word = null)
{
    /// <summary>
    /// Some systems allow a thousand files, and the server itself has two hundred open. The rest is for <see cref="ContentFiles"/>.
    /// </summary>
    public const int MOST_VISITORS = 500;

    /// <summary>More than a household of friends ever needs behind one address. A game has some ten connections at its busiest.</summary>
    private const int MOST_OF_HOUSEHOLD = 100;

    private readonly Lock m_gate = new();

    /// <summary>Whoever came first stands first.</summary>
    private readonly List<Visitor> m_visitors = [];

    private readonly HashSet<IPAddress> m_knownAddresses = [];

    /// <summary>False for a request without the word. Who handles any other sees its path without it.</summary>
    public bool Admits(HttpContext http)
    {
        if (word != null)
        {
            // Older games show the other signs of a host's own word, too. They shall hear that they are old, not that the word is wrong.
            if (http.Request.Path.Value?.Split('/', 3) is not ["", var shown, var rest]
                || !CryptographicOperations.FixedTimeEquals(
                    Encoding.UTF8.GetBytes(Invitation.Simplify(shown)), Encoding.UTF8.GetBytes(word)))
            {
                return false;
            }

            http.Request.Path = $"/{rest}";
        }

        http.Features.Get<Visitor>()!.Welcome();
        return true;
    }

    /// <param name="sendAway">Ends his connection.</param>
    public Visitor Enter(IPAddress address, Action sendAway)
    {
        var visitor = new Visitor(this, address, sendAway);
        Visitor? leaving = null;
        lock (m_gate)
        {
            if (m_visitors.Count >= MOST_VISITORS)
                m_visitors.Remove(leaving = ChooseWhoLeaves());
            m_visitors.Add(visitor);
        }

        leaving?.SendAway();
        return visitor;
    }

    internal void Welcome(Visitor visitor)
    {
        lock (m_gate)
        {
            visitor.IsWelcome = true;
            m_knownAddresses.Add(visitor.Address);
        }
    }

    internal void Leave(Visitor visitor)
    {
        lock (m_gate)
            m_visitors.Remove(visitor);
    }

    /// <summary>
    /// The oldest of an address that has too many, whoever that is: a newcomer is a stranger, too, until he has spoken. Where nobody has
    /// too many, the oldest from whose address nobody was ever welcome.
    /// </summary>
    private Visitor ChooseWhoLeaves()
    {
        Visitor[] largest = [.. m_visitors.GroupBy(visitor => visitor.Address).MaxBy(group => group.Count())!];
        Visitor? stranger = largest.Length > MOST_OF_HOUSEHOLD ? null
            : m_visitors.Find(visitor => !visitor.IsWelcome && !m_knownAddresses.Contains(visitor.Address));
        return stranger ?? largest.MinBy(visitor => visitor.IsWelcome)!;
    }
}

/// <summary>A connection, for as long as it lasts.</summary>
public sealed class Visitor(Door door, IPAddress address, Action sendAway) : IDisposable
{
    internal IPAddress Address => address;
    internal bool IsWelcome { get; set; }

    /// <summary>He has shown the word, or proven an account.</summary>
    public void Welcome() => door.Welcome(this);

    public void Dispose() => door.Leave(this);

    internal void SendAway() => sendAway();
}
