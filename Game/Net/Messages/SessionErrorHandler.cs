namespace Game.Net;

/// <summary>Owns the window that asks for a new login when the session is beyond a silent restore.</summary>
public static class SessionErrorHandler
{
    private static NetWindowTask? s_task;

    public static bool InProgress => s_task is { HasFinished: false };

    public static void Handle()
    {
        if (InProgress)
            return;

        KzLog.Info("SessionErrorHandler inProgress = true;");
        s_task = NetWindowTask.Show(
            new NetMessage(NetMessageKind.Important, "restart_window_key")
                { ButtonKey = "Button_Reconnect", OnClick = () => GameCore.Instance?.RestoreSession() });
    }
}
