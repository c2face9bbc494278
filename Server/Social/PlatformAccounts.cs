using System.Runtime.CompilerServices;

namespace Server;

/// <summary>Which account outside the game belongs to which player, and the way back to a profile through it.</summary>
public sealed class PlatformAccounts(ServerState state) : Store(state)
{
    // What each session has found taken, which is the only thing that it may restore.
    private readonly ConditionalWeakTable<Session, string> m_conflicts = [];

    /// <summary><c>UsedSocial</c> when another player has it, unless it is to be taken from him.</summary>
    public ServerResponseCodes Attach(Session session, string networkId, string? networkName, bool isForced) => Database.Transaction(() =>
    {
        int? owner = State.Accounts.OwnerOf(networkId);
        if (owner == session.ClientId)
            return ServerResponseCodes.OK;
        if (owner != null && !isForced)
        {
            m_conflicts.AddOrUpdate(session, networkId);
            return ServerResponseCodes.UsedSocial;
        }

        State.Accounts.Attach(session.ClientId, networkId, networkName);
        State.Inbox.Append(InboxStream.Of(session.ClientId), new SocialUpdateEvent());
        if (owner != null)
            State.Inbox.Append(InboxStream.Of(owner.Value), new SocialUpdateEvent());
        return ServerResponseCodes.OK;
    });

    /// <summary>From now on the caller's device registers as the player who has that platform account.</summary>
    public bool Restore(Session session, string? networkId)
    {
        if (!m_conflicts.TryGetValue(session, out string? taken) || taken != networkId
            || State.Accounts.OwnerOf(networkId) is not { } owner
            || (State.IsShared && !State.Accounts.IsNetworkSecret(owner)))
        {
            return false;
        }

        m_conflicts.Remove(session);
        State.Accounts.MoveInstallation(session.ClientId, owner);
        return true;
    }
}
