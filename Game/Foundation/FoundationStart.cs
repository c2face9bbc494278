namespace Game.Foundation;

/// <summary>What must stand before any other game code runs: seeds, the log, the way onto the main thread, error capture.</summary>
public static class FoundationStart
{
    public static void Begin()
    {
        if (Switches.Has("seed"))
            SeededRandom.SeedAll(Switches.Number("seed", 0));

        // A scratch profile can't hold the flag file, and an unattended run without its errors would tell nothing.
        bool isVerbose = Switches.Has("verbose");
        if (isVerbose || (App.automated && !Switches.Has("profile") && !Switches.Has("home")))
            InitKzLog.EnableLogs(isShown: isVerbose);
        InitKzLog.OnRuntimeMethodLoad();

        // They are for whoever works on the game. A script is played to find its faults, and some of these are logged as warnings.
        Log.echoesWarnings = Switches.Has("play");
        LogManager.Init();
        _ = ActionsForMainThread.Instance;

        Component host = Unloadable.CreateHost("Diagnostics");
        host.Add<ErrorReporter>().KeepsGoing = Switches.Has("keep-going") || Switches.Has("screenshot") || Switches.Has("watch");
        host.Add<FPSCounter>().enabled = false;
        host.Add<AndroidThermometer>();
    }

    /// <summary>Switches the diagnostics that an account may see; for the session, when the login has answered.</summary>
    public static void ApplyPerks(GameMasterPerks perks)
    {
        FPSCounter.Instance.Alive()?.enabled = perks.HasFlag(GameMasterPerks.FpsVisible);
        AndroidThermometer.Instance.Alive()?.GuiEnabled = perks.HasFlag(GameMasterPerks.TemperatureVisible);
        if (perks.HasFlag(GameMasterPerks.LogsEnabled))
            InitKzLog.EnableLogs(isShown: true);
    }
}
