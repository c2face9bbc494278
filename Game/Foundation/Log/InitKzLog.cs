namespace Game.Foundation;

/// <summary>Wires <see cref="KzLog"/> to the loggers at start-up. Nothing is logged until a flag file or a perk enables it.</summary>
public static class InitKzLog
{
    private static readonly Logger s_log = LogManager.GetLogger("ZedivoLog");
    private static Unloadable? s_pump;

    public static string LogsEnableTriggerFilePath => Path.Combine(App.savePath, "logs_enabled.txt");

    public static bool UserLogsEnabled { get; set; }

    public static void OnRuntimeMethodLoad()
    {
        KzLog.Set(KzLog.Type.Error, PrintError);
        if (!s_pump)
        {
            s_pump = Unloadable.CreateHost("_LogPump");
            s_pump.StartRoutine(Pump());
        }

        if (File.Exists(LogsEnableTriggerFilePath))
            EnableLogs(isShown: true);
    }

    /// <param name="isShown">Somebody has asked for them, so that plain messages are worth their place on the console.</param>
    public static void EnableLogs(bool isShown = false)
    {
        UserLogsEnabled = true;
        Log.echoesAll |= isShown;
        KzLog.Set(KzLog.Type.Info, PrintInfo);
        KzLog.Set(KzLog.Type.Warning, PrintWarning);
        KzLog.Set(KzLog.Type.Error, PrintError);
    }

    public static void PrintInfo(object? value) => s_log.Info(value);

    public static void PrintWarning(object? value) => s_log.Warn(value);

    public static void PrintError(object? value) => s_log.Error(value);

    private static IEnumerator Pump()
    {
        while (true)
        {
            try
            {
                KzLog.UpdateMainThread();
            }
            catch (Exception error)
            {
                // An error that left this routine would end it, and with it the log of all other threads.
                Log.Write(error);
            }

            yield return null;
        }
    }
}
