namespace Game.Net;

/// <summary>Owns the offline window. Any answer that comes through closes it, so it keeps asking for one.</summary>
public static class HostUnreachableResponseHandler
{
    private const float PROBE_SECONDS = 5;

    private static PollingWindowTask? s_task;

    public static bool InProgress => s_task is { HasFinished: false };

    /// <summary>Opens the window; one that is open gets its button back.</summary>
    /// <param name="isUninvited">The server does answer, but has a new word. To try again would not help.</param>
    public static void Handle(bool isUninvited)
    {
        NetMessage message = isUninvited ? NetMessage.BeforeTheEnd("error_uninvited")
            : new NetMessage(NetMessageKind.Offline, "error_host_unreachable") { OnClick = Retry };
        if (InProgress && s_task!.Message.Key == message.Key)
        {
            s_task.Message.IsWaiting = false;
            return;
        }

        StopHandle();
        s_task = new PollingWindowTask(message, PROBE_SECONDS, Probe);
        s_task.Run();
    }

    public static void StopHandle() => s_task?.Stop();

    private static void Retry()
    {
        s_task?.Message.IsWaiting = true;
        s_task?.Poll();
    }

    private static void Probe(Action done) => InfoServiceProxy.RemoteInstance.GetServerInfo((_, _) => done());
}
