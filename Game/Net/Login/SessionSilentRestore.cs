/*
 * Restore invalidates the session and starts an AuthRestore login with DataSync off; OnComplete
 * must follow, or DataSync stays off and later calls of Restore return at once.
 */
namespace Game.Net;

/// <summary>Logs in again behind the player's back when the server has forgotten the session.</summary>
public static class SessionSilentRestore
{
    public static bool InProgress { get; private set; }

    public static void Restore()
    {
        if (InProgress || GameCore.Instance?.Session is not { ClientId: not SharedConsts.INVALID_CLIENT_ID } session)
            return;

        InProgress = true;
        DataSync.Enabled = false;
        session.Invalidate();
        KzLog.Info("[SSR] _inProgress = true");
        session.AuthManager.StartAuth(AuthManager.Type.AuthRestore);
    }

    public static void OnComplete()
    {
        // Without a restore under way, DataSync keeps whatever state it has.
        if (InProgress)
        {
            InProgress = false;
            DataSync.Enabled = true;
        }
    }
}
