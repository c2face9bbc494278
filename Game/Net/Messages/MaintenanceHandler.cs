namespace Game.Net;

/// <summary>Owns the maintenance window, which stays until the server names its address again.</summary>
public static class MaintenanceHandler
{
    private const float ASK_SECONDS = 20;

    private static PollingWindowTask? s_task;

    public static bool InProgress => s_task is { HasFinished: false };

    /// <summary>The task of the one window, which ends with the maintenance.</summary>
    public static TaskBase Handle()
    {
        if (InProgress)
            return s_task!;

        KzLog.Info("MaintenanceHandler inProgress = true;");

        // The two windows would say different things about the same server.
        HostUnreachableResponseHandler.StopHandle();
        RemoteWebServerConfig.ResetBaseUrl();
        RemoteWebServerConfig.ResetRedirects();
        var message = new NetMessage(NetMessageKind.Maintenance, "error_maintainance")
            { IsPermanent = true, OnClick = () => s_task?.Poll() };
        s_task = new PollingWindowTask(message, ASK_SECONDS, Ask);
        return s_task.Run();
    }

    public static void StopHandle() => s_task?.Stop();

    private static void Ask(Action done) => AuthServiceProxy.RemoteInstance.GetServerAddress((address, code) =>
    {
        done();
        if (code != ServerResponseCodes.OK || address == null)
            return;

        RemoteWebServerConfig.TrySetBaseUrl(address);
        StopHandle();
    });
}
