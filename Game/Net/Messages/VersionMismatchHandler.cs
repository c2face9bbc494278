namespace Game.Net;

/// <summary>Owns the window that ends the game when client and server are of different versions.</summary>
public static class VersionMismatchHandler
{
    private static NetWindowTask? s_task;

    public static bool InProgress => s_task is { HasFinished: false };

    public static void Handle()
    {
        // The server answers again, so a maintenance is over, also one that began later and covers this window's button.
        MaintenanceHandler.StopHandle();
        if (InProgress)
            return;

        s_task = NetWindowTask.Show(new NetMessage(NetMessageKind.Important, "version_mismatch_key")
        {
            ButtonKey = "version_mismatch_button_key",
            IsPermanent = true,
            OnClick = LoadNewVersion,
        });
    }

    /// <summary>A page brings the new version when it is loaded again; elsewhere the player has to install it.</summary>
    private static void LoadNewVersion()
    {
        if (OperatingSystem.IsBrowser())
            WebGLHelper.ClearCacheAndDb(reloadAfterClear: true);
        else
            App.Quit();
    }
}
