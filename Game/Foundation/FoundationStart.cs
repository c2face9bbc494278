namespace Game.Foundation;

/// <summary>What must stand before any other game code runs: seeds, the log and the way onto the main thread.</summary>
public static class FoundationStart
{
    public static void Begin()
    {
        if (Switches.Has("seed"))
            SeededRandom.SeedAll(Switches.Number("seed", 0));

        // A scratch profile can't hold the flag file, and an unattended run without its errors would tell nothing.
        if (App.automated && !Switches.Has("profile"))
            InitKzLog.EnableLogs();
        InitKzLog.OnRuntimeMethodLoad();
        LogManager.Init();
        _ = ActionsForMainThread.Instance;
    }
}
